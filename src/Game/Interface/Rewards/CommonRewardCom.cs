using Gemvault.Events;
using Gemvault.Foundation;

namespace Gemvault.Interface;

/// <summary>
/// Shows one reward: its picture with its amount, or a box. It is 270 x 270 large; bring it to the size of its place with Zoom
/// (0.35 to 0.5 in lists, 0.8 alone in a celebration).
/// </summary>
public class CommonRewardCom : Node
{
    protected static readonly Vector2 IconSize = new(270, 270), CardPackSize = new(221, 255);

    public CommonRewardCom()
    {
        Size = IconSize;
        Children.Add([rewardIcon, rewardNumType1, rewardNumType2]);
    }

    public CommonRewardCom(CommonReward reward, bool noNum = false) : this() => SetRewardData(reward, noNum);

    public Sprite rewardIcon { get; } = new();

    /// <summary>The amount of coins, lives and times.</summary>
    public Label rewardNumType1 { get; } = new LightText(76) { MaxWidth = 270 };

    /// <summary>The amount of things that are counted.</summary>
    public Label rewardNumType2 { get; } = new LightText(76) { MaxWidth = 200 };

    /// <summary>Shows the amount below the picture instead of on its lower edge, as celebrations do.</summary>
    public bool HasAmountBelow { get; init; }

    /// <summary>Shows a reward, with or without its amount.</summary>
    public virtual void SetRewardData(CommonReward reward, bool noNum = false)
    {
        ShowIcon(CollectEvent.EventConfigSO.FindHomeSpriteByID(reward.type), IsCardPack(reward.type) ? CardPackSize : IconSize);
        ShowAmount(reward, !noNum && !IsCardPack(reward.type));
    }

    /// <summary>Shows a box in place of a picture and an amount.</summary>
    public void SetBoxReward(string boxIcon)
    {
        ShowIcon(boxIcon, IconSize);
        rewardNumType1.IsActive = rewardNumType2.IsActive = false;
    }

    protected void ShowIcon(string? picture, Vector2 size)
    {
        rewardIcon.Picture = picture;
        rewardIcon.FitInto(size.X, size.Y);
    }

    protected void ShowAmount(CommonReward reward, bool isShown)
    {
        bool isCounted = reward.type is RewardType.rocket or RewardType.bomb or RewardType.lightball or (>= RewardType.hammer and <= RewardType.bundle);
        (rewardNumType1.IsActive, rewardNumType2.IsActive) = (isShown && !isCounted, isShown && isCounted);
        var label = isCounted ? rewardNumType2 : rewardNumType1;
        label.Text = reward.type == RewardType.coin ? $"{reward.value:N0}" : Util.GetRewardNumShowStr(reward.type, reward.value);
        label.Position = HasAmountBelow ? new(0, -165) : new(reward.type == RewardType.coin ? 0 : 70, -92);
    }

    protected static bool IsCardPack(RewardType type) => type is >= RewardType.cardPack_1star and <= RewardType.cardPack_5star;
}

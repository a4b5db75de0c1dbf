using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>
/// Shows one reward: its icon and amount, or a box. It is 270 x 270; size it with <see cref="Node.UniformScale"/>
/// (0.35 to 0.5 in lists, 0.8 alone in a celebration).
/// </summary>
public class CommonRewardCom : Node
{
    private static readonly Vector2 IconSize = new(270, 270);
    private static readonly Vector2 CardPackSize = new(221, 255);

    private readonly Puppet box = new() { IsActive = false };

    public CommonRewardCom()
    {
        Size = IconSize;
        Children.Add([rewardIcon, box, rewardNumType1, rewardNumType2]);
    }

    public CommonRewardCom(CommonReward reward, bool noNum = false)
        : this() => SetRewardData(reward, noNum);

    /// <summary>The reward that it was last given to show.</summary>
    public CommonReward? Reward { get; private set; }

    public Sprite rewardIcon { get; } = new();

    /// <summary>The amount of coins, lives and times.</summary>
    public Label rewardNumType1 { get; } = new LightText(76) { MaxWidth = 270 };

    /// <summary>The amount of things that are counted.</summary>
    public Label rewardNumType2 { get; } = new LightText(76) { MaxWidth = 240 };

    /// <summary>Shows the amount below the picture instead of on its lower edge, as celebrations do.</summary>
    public bool HasAmountBelow { get; init; }

    /// <summary>The icons of the daily bonus and of the single endless offer.</summary>
    public PropSpritesConfigSO spritesConfigSO { get; init; } = Configs.Get<PropSpritesConfigSO>();

    /// <summary>Shows a reward, with or without its amount.</summary>
    public virtual void SetRewardData(CommonReward reward, bool noNum = false)
    {
        ShowIcon(CollectDataMgr.EventConfigSO.FindHomeSpriteByID(reward.type), reward.IsCardPack ? CardPackSize : IconSize);
        ShowAmount(reward, noNum || reward.IsCardPack ? null : LabelFor(reward.type));
    }

    /// <summary>Shows a box, animated or still, instead of the icon and the amount.</summary>
    public void SetBoxReward(string? boxAsset)
    {
        box.File = boxAsset;
        box.UniformScale = IconSize.X / MathF.Max(1, MathF.Max(box.Width, box.Height));
        box.IsActive = true;
        rewardIcon.IsActive = false;
        rewardNumType1.IsActive = rewardNumType2.IsActive = false;
    }

    /// <summary>Fades out the amount, for a flight.</summary>
    public void FadeAmount()
    {
        foreach (var label in new[] { rewardNumType1, rewardNumType2 })
            label.FadeTo(0, 0.2f);
    }

    /// <summary>The box's node, for animations.</summary>
    public Puppet GetSkeletonGraphic() => box;

    protected void ShowIcon(string? picture, Vector2 size)
    {
        box.IsActive = false;
        rewardIcon.IsActive = true;
        rewardIcon.Picture = picture;
        rewardIcon.FitInto(size.X, size.Y);
    }

    protected Label LabelFor(RewardType type) =>
        type is RewardType.rocket or RewardType.bomb or RewardType.lightball or (>= RewardType.hammer and <= RewardType.bundle)
            ? rewardNumType2
            : rewardNumType1;

    /// <summary>Writes the amount on one label, or on none, and hides the others.</summary>
    protected void ShowAmount(CommonReward reward, Label? label)
    {
        Reward = reward;
        rewardNumType1.IsActive = false;
        rewardNumType2.IsActive = false;
        if (label is null)
            return;
        label.IsActive = true;
        if (reward.type == RewardType.coin)
            label.SetKey("Number", reward.value);
        else
            label.Text = Util.GetRewardNumShowStr(reward.type, reward.value);
        label.Position = HasAmountBelow ? new(0, -165) : new(AmountX(reward.type), -92);
    }

    /// <summary>A duration keeps to the left, clear of the clock in its picture's corner.</summary>
    private float AmountX(RewardType type) =>
        type == RewardType.coin ? 0
        : type == RewardType.life || LabelFor(type) == rewardNumType2 ? 70
        : -62;
}

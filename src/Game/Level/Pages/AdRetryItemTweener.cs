using Gemvault.Kit;

namespace Gemvault.Level;

/// <summary>The icon of the booster that a rewarded video gives. It pulses and cycles through the boosters.</summary>
public sealed class AdRetryItemTweener : Node
{
    private const float PulseScale = 1.1f;
    private const float PulseSeconds = 0.6f;
    private const float FadeSeconds = 0.2f;
    private const float StaySeconds = 0.8f;
    private static readonly string[] itemSprites = ["rewards/reward_rocket", "rewards/reward_bomb", "rewards/reward_lightball"];
    private static readonly string[] analyticsNames = ["rocket", "bomb", "rainbowball"];

    private readonly Sprite itemImage = new();
    private Sequence? itemSequence;
    private Tween? pulse;

    public AdRetryItemTweener()
    {
        Size = new(92, 92);
        Children.Add(itemImage);
    }

    /// <summary>The booster that is shown: 0 rocket, 1 bomb, 2 rainbow.</summary>
    public int ItemID { get; private set; }

    /// <summary>The booster's name in analytics events.</summary>
    public string AnalyticsName => analyticsNames[ItemID];

    public void ShowMe()
    {
        HideMe();
        IsActive = true;
        UniformScale = 1;
        pulse = this.ScaleTo(PulseScale, PulseSeconds).Oscillate();
        ItemID = Stage.Current.Random.Int(itemSprites.Length);
        itemSequence = new Sequence(itemImage);
        itemSequence
            .Append(itemImage.FadeTo(1, FadeSeconds))
            .Append(itemImage.FadeTo(0, FadeSeconds).Delay(StaySeconds))
            .OnEnd(ItemLoop)
            .Pause();
        ItemLoop();
    }

    public void HideMe()
    {
        pulse?.Kill();
        itemSequence?.Kill();
    }

    private void ItemLoop()
    {
        if (!IsActive)
            return;
        // The booster that was clicked stays until its video is over.
        if (!GameSDK_Utils.instance.bIsShowingAD)
            ItemID = (ItemID + 1) % itemSprites.Length;
        itemImage.Picture = itemSprites[ItemID];
        itemImage.FitInto(Width);
        itemImage.Alpha = 0;
        itemSequence!.Restart();
    }
}

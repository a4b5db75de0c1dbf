namespace Gemvault.Level;

/// <summary>The booster that a video brings: it beats, and becomes another one every now and then.</summary>
public sealed class AdRetryItemTweener : Node
{
    private const float Beat = 1.1f,
        BeatSeconds = 0.6f,
        FadeSeconds = 0.2f,
        StaySeconds = 0.8f;
    private static readonly string[] itemSprites = ["rewards/reward_rocket", "rewards/reward_bomb", "rewards/reward_lightball"];
    private static readonly string[] reportNames = ["rocket", "bomb", "rainbowball"];

    private readonly Sprite itemImage = new();
    private Sequence? itemSequence;
    private Tween? beat;

    public AdRetryItemTweener()
    {
        Size = new(120, 120);
        Children.Add(itemImage);
    }

    /// <summary>The booster that is shown: 0 rocket, 1 bomb, 2 rainbow.</summary>
    public int ItemID { get; private set; }

    /// <summary>What reports call it.</summary>
    public string ReportName => reportNames[ItemID];

    public void ShowMe()
    {
        HideMe();
        (IsActive, UniformScale) = (true, 1);
        beat = this.ScaleTo(Beat, BeatSeconds).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);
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
        beat?.Kill();
        itemSequence?.Kill();
    }

    private void ItemLoop()
    {
        if (!IsActive)
            return;
        ItemID = (ItemID + 1) % itemSprites.Length;
        itemImage.Picture = itemSprites[ItemID];
        itemImage.FitInto(Width);
        itemImage.Alpha = 0;
        itemSequence!.Restart();
    }
}

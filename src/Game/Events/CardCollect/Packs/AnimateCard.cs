using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Events;

/// <summary>A card on the pack's page: it rises from the pack, flies to its place and turns over.</summary>
public sealed class AnimateCard : Node
{
    private const float PackScale = 0.8f;
    private const float TableScale = 0.55f;
    private const float FlySeconds = 0.5f;

    /// <summary>The size of its picture on the table, and while it is still in the fan above the pack.</summary>
    private const float PictureScale = 1.38f / TableScale;
    private const float FanPictureScale = 1.3f / PackScale;
    private const float FanRadius = 620;
    private const float FanDegrees = 10;

    private readonly Puppet cardSkeleton = new("cards/card") { UniformScale = FanPictureScale };
    private readonly CardViewUnit card = new() { IsActive = false };
    private readonly Vector2 targetPosition;

    /// <param name="cardInfo">The card.</param>
    /// <param name="isNewCard">False for a duplicate.</param>
    /// <param name="targetPosition">Its place on the table.</param>
    public AnimateCard(CardInfo cardInfo, bool isNewCard, Vector2 targetPosition)
    {
        Card = cardInfo;
        this.isNewCard = isNewCard;
        this.targetPosition = targetPosition;
        UniformScale = PackScale;
        particle = Shine(targetPosition, cardInfo.IsGolden);
        card.ShowMe(cardInfo, isNewCard ? CardShowMode.NewInPack : CardShowMode.DuplicateInPack);
        cardSkeleton.Part("face").Children.Add(card);
        cardSkeleton.SetPartPicture("back", $"cards/back_{cardInfo.Stars}");
        cardSkeleton.Play($"{ClipPrefix}_2", loop: true);
        Children.Add(cardSkeleton);
    }

    public CardInfo Card { get; }
    public bool isNewCard { get; }

    /// <summary>The light behind a new card. The page puts it behind all cards.</summary>
    public Node particle { get; }

    private string ClipPrefix => Card.IsGolden ? "02" : "01";

    /// <summary>Spreads out while the cards rise. <paramref name="place"/> counts from the middle of the fan.</summary>
    public void FanOut(float place)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(place * FanDegrees));
        cardSkeleton.MoveTo(new Vector2(sine, cosine - 1) * FanRadius / PackScale, 0.45f).Ease(Ease.OutBack).Delay(0.22f);
        cardSkeleton.RotateTo(-place * FanDegrees, 0.45f).Ease(Ease.OutBack).Delay(0.22f);
    }

    /// <summary>Flies to its place on the table. A duplicate turns over as soon as it is there.</summary>
    public void FlyTo(Node table, Action arriveCallback)
    {
        Stage!.Log.Info("FlyTo");
        Reparent(table);
        Stage.Tweens.Kill(cardSkeleton);
        cardSkeleton.MoveTo(Vector2.Zero, FlySeconds).Ease(Ease.InSine);
        cardSkeleton.RotateTo(0, FlySeconds).Ease(Ease.OutBack);
        cardSkeleton.ScaleTo(PictureScale, FlySeconds).Ease(Ease.InQuad);
        this.ScaleTo(TableScale, FlySeconds).Ease(Ease.InBack);
        this.MoveXTo(targetPosition.X, FlySeconds).Ease(Ease.InSine);
        this.MoveYTo(targetPosition.Y, FlySeconds).Ease(Ease.OutBack).OnEnd(() => OnArrive(arriveCallback));
    }

    public void Flip()
    {
        cardSkeleton.Play($"{ClipPrefix}_1").OnEvent(CardFlipEventCheck);
        if (isNewCard)
            cardSkeleton.Queue("hover", loop: true);
    }

    /// <summary>Lies on the table at once, face up.</summary>
    public void OnSkip(Node table)
    {
        foreach (var node in (Node[])[this, cardSkeleton, .. card.Stars])
            Stage!.Tweens.Kill(node);
        Reparent(table);
        Position = targetPosition;
        UniformScale = TableScale;
        cardSkeleton.Position = Vector2.Zero;
        cardSkeleton.Rotation = 0;
        cardSkeleton.UniformScale = PictureScale;
        cardSkeleton.Play(isNewCard ? "hover" : "faceUp", loop: true);
        foreach (var star in card.Stars)
            star.UniformScale = 1;
        ShowFace();
        particle.IsActive = isNewCard;
    }

    private static Node Shine(Vector2 position, bool isGolden) =>
        new()
        {
            Position = position,
            IsActive = false,
            Children =
            {
                new Rays(12, isGolden ? 440 : 350, Color.Hex(isGolden ? "#ffd84a" : "#fff2c0", 0.9f)),
                new Sprite("fx/glow")
                {
                    Size = new(620, 680),
                    Tint = Theme.GlowGold,
                    Blend = Blend.Screen,
                },
                new Particles("newCardTwinkle"),
            },
        };

    private void OnArrive(Action arriveCallback)
    {
        arriveCallback();
        if (isNewCard)
            return;
        Flip();
        AudioManager.PlayAudio("e_card_flip");
    }

    private void CardFlipEventCheck(string clipEvent)
    {
        if (clipEvent == "f")
            ShowFace();
        else if (isNewCard)
            Celebrate();
    }

    private void ShowFace()
    {
        card.IsActive = true;
        card.newCardLabel.IsActive = isNewCard;
    }

    private void Celebrate()
    {
        particle.IsActive = true;
        particle.UniformScale = 0.3f;
        particle.ScaleTo(1, 0.4f).Ease(Ease.OutBack, 3);
        card.Children.Add(new Particles(Card.IsGolden ? "goldenCard" : "newCard") { DestroysWhenDone = true });
        foreach (var (index, star) in card.Stars.Index())
            star.ScaleTo(1, 0.25f).Ease(Ease.OutBack, 5).Delay(index * 0.06f);
        AudioManager.PlayAudio("e_pass_bonusPlus");
        Vibration.SimpleVibrate(false);
    }
}

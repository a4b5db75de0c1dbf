using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The star that a duplicate turns into, with the number of stars that it is worth.</summary>
public sealed class CardCollectStar : Node
{
    private const float FlySeconds = 0.5f;

    private readonly Node starRoot = new() { Children = { new Sprite("events/token_card_star").FitInto(190) } };
    private readonly LightText starCountText = new(76) { Y = -130 };

    public CardCollectStar() => Children.Add([starRoot, starCountText]);

    public void Init(int starCount)
    {
        starCountText.Text = $"+{starCount}";
        UniformScale = 0;
        this.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
    }

    /// <summary>Flies to a world position and vanishes there. Destroying it ends the flight without an arrival.</summary>
    public async Flow FlyTo(Vector2 position, Action onArrive)
    {
        await starCountText.ScaleTo(0, 0.2f);
        if (IsDestroyed)
            return;
        Children.Insert(0, new Particles("sparkTrail") { UniformScale = 1.8f });
        _ = starRoot.RotateTo(-120, FlySeconds).Ease(Ease.InSine);
        _ = starRoot.ScaleTo(0.6f, FlySeconds).Ease(Ease.InSine);
        await this.MoveWorldTo(position, FlySeconds).Ease(Ease.InBack);
        if (IsDestroyed)
            return;
        onArrive();
        AudioManager.PlayAudio("g_reward_add");
        Destroy();
    }
}

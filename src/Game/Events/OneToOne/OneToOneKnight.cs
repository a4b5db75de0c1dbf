/*
 * Shows one knight whose animation, tint and size follow the state of a duel. The puppet is scaled
 * once to the requested width, while the tweens act on the figure node around it, so the scaling
 * of a result leaves that base size alone. Stand resets what Win, Lose or StepIntoLight left
 * behind.
 */
namespace Gemvault.Events;

/// <summary>A duellist on a podium. Its position is that of its feet.</summary>
public sealed class OneToOneKnight : Node
{
    private const float PictureWidth = 360;
    private const float ResultSeconds = 0.4f;

    private static readonly Color Unknown = Color.Hex("#1a0622");
    private static readonly Color Dimmed = Color.Hex("#999999");

    private readonly Node figure = new();
    private readonly Puppet puppet;

    /// <param name="color">"blue" or "red".</param>
    /// <param name="width">The width of the figure.</param>
    public OneToOneKnight(string color, float width)
    {
        puppet = new Puppet($"duel/knight_{color}") { UniformScale = width / PictureWidth };
        figure.Children.Add(puppet);
        Children.Add([new Sprite($"duel/podium_{color}") { Y = -25 }.FitInto(width * 0.8f), figure]);
        Stand();
    }

    /// <summary>Stands ready, or waits in the dark.</summary>
    public void Stand(bool isKnown = true)
    {
        // A result or fade that is still running has to stop first, or it would go on overwriting
        // the scale and tint set below.
        Stage.Current.Tweens.Kill(figure);
        figure.UniformScale = 1;
        SetTint(isKnown ? Color.White : Unknown);
        puppet.Play("idle", loop: true);
    }

    public void StepIntoLight() => FadeTint(Unknown, Color.White);

    public void Strike()
    {
        puppet.Play("strike");
        puppet.Queue("idle", loop: true);
    }

    public void Win()
    {
        figure.ScaleTo(1.07f, ResultSeconds);
        puppet.Play("win", loop: true);
    }

    public void Lose()
    {
        figure.ScaleTo(0.8f, ResultSeconds);
        // The fade jumps to white at its start, so it expects a knight who already stands in the
        // light.
        FadeTint(Color.White, Dimmed);
        puppet.Play("lose", loop: true);
    }

    private void FadeTint(Color from, Color to) => figure.TweenValue(0, 1, ResultSeconds, t => SetTint(Color.Lerp(from, to, t)));

    private void SetTint(Color tint)
    {
        // The podium is not part of the puppet and keeps its own colours.
        foreach (var part in puppet.SelfAndDescendants().OfType<Sprite>())
            part.Tint = tint;
    }
}

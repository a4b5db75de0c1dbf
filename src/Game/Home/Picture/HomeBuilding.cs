using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>A building of the home picture. It pulses slightly, and bounces when tapped.</summary>
public sealed class HomeBuilding : TouchArea
{
    private static readonly Vector2 size = new(420, 380);
    private static readonly Vector2 foot = FromTopLeft.Of(size, 210, 320);

    /// <summary>The idle pulse scales this node and a tap animates <see cref="body"/>, so that the tweens don't conflict.</summary>
    private readonly Node pulse = new() { Position = foot };
    private readonly Sprite body = new() { Pivot = new(0.5f, 60f / 380) };

    public HomeBuilding()
    {
        Size = new(330, 270);
        pulse.Children.Add(body);
        Children.Add(pulse);
        Click += _ => OnTap();
    }

    /// <summary>Shows the picture of a build stage and removes all emitters.</summary>
    public void Show(string picture)
    {
        body.Children.Clear();
        body.Picture = picture;
    }

    /// <summary>Adds a smoke or glitter emitter.</summary>
    public void AddEmitter(AreaLife.Emitter emitter) =>
        body.Children.Add(new Particles(emitter.style) { Position = FromTopLeft.Of(size, emitter.at.X, emitter.at.Y) - foot });

    protected override void OnShown()
    {
        Stage!.Tweens.Kill(pulse);
        pulse.Scale = Vector2.One;
        pulse.ScaleTo(new Vector2(0.994f, 1.014f), Stage.VisualRandom.Float(1.7f, 2.3f)).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);
    }

    private void OnTap()
    {
        AudioManager.PlayAudio("c_button_click");
        body.PlayMotion(Motion.Land);
        Particles.Play("dust", this, new(0, -110));
    }
}

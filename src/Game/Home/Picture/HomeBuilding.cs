using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>A building of the home picture. It breathes a little, and answers a tap.</summary>
public sealed class HomeBuilding : TouchArea
{
    private static readonly Vector2 size = new(420, 380),
        foot = Place.On(size, 210, 320);

    /// <summary>One breathes, the other answers, so that neither disturbs the other.</summary>
    private readonly Node breath = new() { Position = foot };
    private readonly Sprite body = new() { Pivot = new(0.5f, 60f / 380) };

    public HomeBuilding()
    {
        Size = new(330, 270);
        breath.Children.Add(body);
        Children.Add(breath);
        Click += _ => Answer();
    }

    /// <summary>Shows it as far as it is restored, with nothing on it.</summary>
    public void Show(string picture)
    {
        body.Children.Clear();
        body.Picture = picture;
    }

    /// <summary>Lets it smoke or glitter.</summary>
    public void Carry(AreaLife.Cloud cloud) =>
        body.Children.Add(new Particles(cloud.style) { Position = Place.On(size, cloud.at.X, cloud.at.Y) - foot });

    protected override void OnShown()
    {
        Stage!.Tweens.Kill(breath);
        breath.Scale = Vector2.One;
        breath.ScaleTo(new Vector2(0.994f, 1.014f), Stage.ShowRandom.Float(1.7f, 2.3f)).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);
    }

    private void Answer()
    {
        AudioManager.PlayAudio("c_button_click");
        body.PlayMotion(Motion.Land);
        Particles.Play("dust", this, new(0, -110));
    }
}

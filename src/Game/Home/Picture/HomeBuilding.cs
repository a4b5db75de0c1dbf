using Gemvault.Foundation;

namespace Gemvault.Home;

/// <summary>A building of the home picture. It breathes, and answers a tap.</summary>
public sealed class HomeBuilding : TouchArea
{
    /// <summary>Where it stands on the ground, in its picture.</summary>
    private static readonly Vector2 foot = new(0.5f, 1 - 320f / 380);

    private readonly Sprite body = new() { Pivot = foot };

    public HomeBuilding()
    {
        Size = new(420, 380);
        Children.Add(new Node { Pivot = foot, Position = (foot - new Vector2(0.5f)) * Size, Children = { body } });
        Click += _ => Answer();
    }

    public string? Picture
    {
        set => body.Picture = value;
    }

    private void Answer()
    {
        body.PlayMotion(Motion.Wobble, 0.35f);
        Particles.Play("twinkle", this);
        AudioManager.PlayAudio("c_button_click");
    }
}

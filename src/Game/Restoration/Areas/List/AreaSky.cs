using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>The sky behind the area list, with a balloon that drifts in it.</summary>
public sealed class AreaSky : Backdrop, IStep
{
    private readonly Sprite balloon = new("areas/list_balloon") { UniformScale = 0.72f };

    public AreaSky()
        : base("areas/list_back") => Children.Add(balloon);

    public void Step()
    {
        double time = Stage!.Clock.Time;
        balloon.Position = new(410 + 30 * (float)Math.Sin(time * 0.23), 80 + 90 * (float)Math.Sin(time * 0.17));
        balloon.Rotation = 3 * (float)Math.Sin(time * 0.9);
    }
}

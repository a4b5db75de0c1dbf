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
        float time = (float)Stage!.Clock.Time;
        balloon.Position = new(410 + 30 * MathF.Sin(time * 0.23f), 80 + 90 * MathF.Sin(time * 0.17f));
        balloon.Rotation = 3 * MathF.Sin(time * 0.9f);
    }
}

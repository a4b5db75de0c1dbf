namespace Gemvault.Interface;

/// <summary>An icon that turns while something loads.</summary>
public sealed class Spinner() : Sprite("ui/icon_retry"), IStep
{
    private const float DegreesPerSecond = 300;

    public void Step() => Rotation = (Rotation - DegreesPerSecond * Stage!.Clock.Delta) % 360;
}

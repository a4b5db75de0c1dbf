using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>A stone of the track, with the places on it and in the lava beside it. Places are in its parent's coordinates.</summary>
public sealed class CaveVentureLevelItem : SimpleButton
{
    public const int RobotPlaces = 11;

    private const float PictureWidth = 200;
    private const float FullWidth = 400;

    /// <summary>On a stone of the full width: the player's place, then the robots' from front to back.</summary>
    private static readonly Vector2[] positionSet =
    [
        new(0, 0),
        new(-92, -2),
        new(92, -2),
        new(-144, 50),
        new(144, 50),
        new(-72, 60),
        new(72, 60),
        new(0, 68),
        new(-108, 108),
        new(108, 108),
        new(-36, 118),
        new(36, 118),
    ];

    /// <summary>In widths of the stone, on its right: where the player sinks, then the robots.</summary>
    private static readonly Vector2[] failPosSet = [new(0.58f, -0.2f), new(0.42f, -0.38f), new(0.27f, -0.45f), new(0.08f, -0.48f)];

    private readonly Puppet stone = new("cave/step");

    public CaveVentureLevelItem(int levelIndex, Vector2 position, float width)
    {
        this.levelIndex = levelIndex;
        Name = $"Stone{levelIndex}";
        Position = position;
        Size = new(width, width * 0.5f);
        SimpleZoomIn = false;
        stone.UniformScale = width / PictureWidth;
        stone.SetPartPicture("stone", $"cave/cave_step_{levelIndex}");
        Children.Add(stone);
    }

    public int levelIndex { get; }

    /// <summary>The scale of whoever stands on it; far stones are smaller.</summary>
    public float Zoom => Math.Min(1.05f, Width / FullWidth);

    public Vector2 Pos(int place) => Position + positionSet[place] * Zoom;

    public Vector2 FailPosL(int place) => OnScreen(Position + failPosSet[place] * new Vector2(-Width, Width));

    public Vector2 FailPosR(int place) => OnScreen(Position + failPosSet[place] * Width);

    /// <summary>Breaks and sinks.</summary>
    public void LevelSuccess()
    {
        AudioManager.PlayAudio("e_lava_bucketSink");
        stone.Play("ani_boom").OnEnd(BoomComplete);
    }

    /// <summary>Bobs, out of step with the others.</summary>
    public void SetIdle2() => stone.Play("ani_idle2", loop: true, start: Stage.Current.VisualRandom.IntInclusive(50, 599) / 1000f);

    public void Reset() => stone.Stop();

    /// <summary>A tall screen cuts off the sides of the lake.</summary>
    private static Vector2 OnScreen(Vector2 place) => place with { X = Math.Clamp(place.X, -410, 410) };

    private void BoomComplete() => IsActive = false;
}

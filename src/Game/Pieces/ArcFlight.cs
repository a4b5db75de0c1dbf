using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>The settings of an <see cref="ArcFlight"/>. The curves run over the flight's time from 0 to 1.</summary>
public sealed class ArcFlightSetting
{
    public float durationTime { get; init; } = 0.8f;

    /// <summary>The arc's height above its higher end, in world units: for targets above the start, and for all others.</summary>
    public float[] deltaHeightRange_High { get; init; } = [0.6f, 1.2f];
    public float[] deltaHeightRange_Low { get; init; } = [1.2f, 2.2f];
    public float startScale { get; init; } = 0.2f;
    public Curve scaleCurve { get; init; } = new(new CurveKey(0, 1));

    /// <summary>Progress along the arc; without keys <see cref="easingMode"/> is used.</summary>
    public Curve speedCurve { get; init; } = new();
    public Ease easingMode { get; init; } = Ease.Linear;
}

/// <summary>An effect that flies in an arc into a cell.</summary>
public abstract class ArcFlight(string file, ArcFlightSetting setting) : BoardEffect(file)
{
    private KnotPath path = null!;
    private float updateTime;

    /// <summary>The target cell. The caller takes its enter and leave locks; <see cref="Finish"/> releases them.</summary>
    protected Slot LockSlot { get; private set; } = null!;

    public void Initialize(GridPosition targetPos)
    {
        LockSlot = Board.slotGrid[targetPos];
        path = Arc(Position, Board.GetGridPositionLocalPosition(targetPos));
        UniformScale = setting.startScale;
        Play("fly", loop: true);
    }

    /// <summary>True if the scale curve runs over the progress along the arc instead of the time.</summary>
    protected virtual bool ScalesByProgress => false;

    /// <summary>Moves on by one frame; false once it may land.</summary>
    protected bool Fly()
    {
        updateTime += Stage!.Clock.Delta;
        float time = updateTime / setting.durationTime;
        if (time >= 1)
            // A swap may just have matched the piece there, which must first leave with its match.
            return LockSlot.nextPiece is { CurrentMatch: not null };
        float progress = setting.speedCurve.Keys.Count > 0 ? setting.speedCurve.At(time) : setting.easingMode.At(time);
        Position = path.At(progress);
        UniformScale = setting.scaleCurve.At(ScalesByProgress ? progress : time);
        return true;
    }

    protected void Finish()
    {
        LockSlot.DecreaseEnterAndLeaveLock();
        Destroy();
    }

    /// <summary>A parabola through both ends, given by its top.</summary>
    private KnotPath Arc(Vector2 from, Vector2 to)
    {
        var offset = to - from;
        var heights = offset.Y > 0 ? setting.deltaHeightRange_High : setting.deltaHeightRange_Low;
        float top = MathF.Max(offset.Y, 0) + GameBoardManager.WorldUnit * Stage!.Random.Float(heights[0], heights[1]);
        return new KnotPath(from, from + new Vector2(offset.X / (MathF.Sqrt((top - offset.Y) / top) + 1), top), to);
    }
}

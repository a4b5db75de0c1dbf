using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>
/// A fly-bomb in the air: it hops up, hits what lies around it, looks for a target and follows it, looks for another one when that is gone,
/// and lands with whatever it carries.
/// </summary>
public sealed class FlybombAction() : BoardEffect("fx/flybomb")
{
    public enum FlyBombState
    {
        TakingOff,
        Redirecting,
        Flying,
        Completed,
    }

    private const string FlySound = "g_FIRECRACKER_fly";

    private const int OverBlasts = 70;

    /// <summary>Seconds that it waits for a target.</summary>
    private const float LongestSearch = 5;

    private const float Unit = GameBoardManager.WorldUnit,
        HopSpeedPart = 0.25f,
        HopLean = 25,
        HopScatter = 0.6f,
        MostLean = 24,
        LeanPart = 0.2f;

    private readonly FlyBombCurveSetting curveSetting = BoardSettings.Current.FlyBombCurveSetting;

    private GridPosition takeOffPosition;
    private int carryPowerupId,
        flybombDamageLevel;
    private Action? destroyCallback;
    private float? forceTakeOffDegree;
    private bool independentActive,
        eventFlag,
        isHumming;
    private double initTime;

    private readonly Particles trail = new("flybombTrail");
    private KnotPath path = null!;
    private PathWalker walker = null!;
    private float speed,
        distance;
    private Piece? targetPiece;
    private int lifeOfTarget;
    private Vector2 endPosition;

    public FlyBombState State { get; private set; }

    /// <param name="carryPowerupId">The powerup that it takes along; 0 for none.</param>
    /// <param name="forceTakeOffDegree">Where it leaves to, against the clock from straight up; left open it goes where it likes.</param>
    /// <param name="flybombDamageLevel">What it hits when it leaves: 0 nothing, 1 its cell, 2 the neighbours too.</param>
    public void Initialize(
        GridPosition takeOffPosition,
        int carryPowerupId,
        Action? destroyCallback,
        float? forceTakeOffDegree,
        int flybombDamageLevel,
        bool independentActive
    )
    {
        (this.takeOffPosition, this.carryPowerupId, this.destroyCallback) = (takeOffPosition, carryPowerupId, destroyCallback);
        (this.forceTakeOffDegree, this.flybombDamageLevel, this.independentActive) = (
            forceTakeOffDegree,
            flybombDamageLevel,
            independentActive
        );
        initTime = Stage!.Clock.Time;
        Order = OverBlasts;
        Play("take_off").On("crossExplode", () => eventFlag = true).On("findTargetPiece", SetOut);
        Queue("flap", loop: true);
        if (carryPowerupId != 0)
            ShowLoad();
        Children.Insert(0, trail);
        isHumming = GameManager.LevelProgress != LevelProgress.Finished;
        if (isHumming)
            AudioManager.PlayLoopAudio(FlySound);
        if (flybombDamageLevel >= 2)
            Board.PlayFlyBombLaunchAt(takeOffPosition);
        Board.LongVibrate(true, Vibration.Short_HF_Time);
        Hop();
    }

    private void ShowLoad()
    {
        Dress("load", carryPowerupId == Constants.PieceBombId ? "powerups/bomb" : "powerups/rocket");
        // A bomb is held so that its fuse is seen.
        Part("load").Rotation = carryPowerupId switch
        {
            Constants.PieceVRocketId => 90,
            Constants.PieceBombId => -20,
            _ => 0,
        };
    }

    public override bool Tick()
    {
        if (eventFlag)
            LeaveCell();
        switch (State)
        {
            case FlyBombState.TakingOff:
                Position = walker.Walk(curveSetting.takeOffSpeed * HopSpeedPart * Unit * Stage!.Clock.Delta);
                if (HasSearchedTooLong)
                    State = FlyBombState.Completed;
                break;
            case FlyBombState.Redirecting:
                Fly();
                if (FindTarget(Board.GetGridPositionByWorldPosition(WorldPosition)))
                    TurnToTarget();
                else if (HasSearchedTooLong)
                    GiveUp();
                break;
            case FlyBombState.Flying:
                Fly();
                CheckTarget();
                if (walker.HasArrived)
                    Land();
                else
                    path.End = endPosition;
                break;
            case FlyBombState.Completed:
                if (independentActive)
                    Board.DecLateMoveLock();
                trail.LetGo();
                Destroy();
                return false;
        }
        return true;
    }

    private bool HasSearchedTooLong => Stage!.Clock.Time - initTime > LongestSearch;

    // Taking off

    private void Hop()
    {
        var random = Stage!.Random;
        var end = Position + Turn(new(0, Unit), random.Float(-HopLean, HopLean) + (forceTakeOffDegree ?? 0));
        var aside = new Vector2(random.Float(-HopScatter, HopScatter), random.Float(-HopScatter, HopScatter)) * Unit;
        FlyAlong(Position, (Position + end) / 2 + aside, end);
    }

    private void LeaveCell()
    {
        eventFlag = false;
        Board.FlyBombLaunchDamageAt(takeOffPosition, flybombDamageLevel);
        destroyCallback?.Invoke();
    }

    /// <summary>Leaves for its first target on a way that begins aside.</summary>
    private void SetOut()
    {
        if (!FindTarget(takeOffPosition))
        {
            State = FlyBombState.Redirecting;
            return;
        }
        var way = endPosition - Position;
        float bend = Stage!.Random.Float(curveSetting.flyDirectionOffset[0], curveSetting.flyDirectionOffset[1]) * (way.Y < 0 ? -1 : 1);
        distance = way.Length();
        var takeOff = forceTakeOffDegree is { } degree ? Turn(Vector2.UnitY, bend + degree) : Turn(DirectionOf(way), bend);
        var first = MathF.Min(curveSetting.takeOffDistance * Unit, distance / 4) * takeOff;
        float turn = AngleFrom(first, way - first);
        if (MathF.Abs(turn) < 90)
            FlyAlong(Position, Position + first, endPosition);
        else
            FlyAlong(Position, Position + first, Position + first + BendOf(first, turn), endPosition);
        State = FlyBombState.Flying;
    }

    // In the air

    private void Fly()
    {
        float seconds = Stage!.Clock.Delta,
            progress = walker.Progress;
        speed = Math.Clamp(speed + curveSetting.flyAccelerationCurve.At(progress) * seconds, curveSetting.minSpeed, curveSetting.maxSpeed);
        UniformScale = Math.Clamp(
            UniformScale + curveSetting.flyScaleVariationCurve.At(progress) * seconds,
            curveSetting.minScale,
            curveSetting.maxScale
        );
        Position = walker.Walk(speed * Unit * seconds);
        // It leans into its way.
        Rotation = Math2D.Lerp(Rotation, -MostLean * DirectionOf(walker.Tangent).X, LeanPart);
    }

    /// <summary>Follows a target that moves. When it is gone, only a fly-bomb that is nearly there lands all the same.</summary>
    private void CheckTarget()
    {
        if (targetPiece is not null && IsTargetGone)
            targetPiece = null;
        if (targetPiece is null)
        {
            if (distance <= curveSetting.decisionDistance * Unit)
                return;
            State = FlyBombState.Redirecting;
            initTime = Stage!.Clock.Time;
            return;
        }
        if (targetPiece.Moveable)
            endPosition = targetPiece.Position;
        distance = Vector2.Distance(Position, endPosition);
    }

    /// <summary>The same object may already lie elsewhere as another piece.</summary>
    private bool IsTargetGone =>
        targetPiece!.Generation != lifeOfTarget
        || targetPiece is { CurrentMatch: not null } or { SelectedToReplace: true } or { CurrentState: Piece.State.Disposed };

    private bool FindTarget(GridPosition from)
    {
        targetPiece = Board.FindFlyBombTargetPiece(from, carryPowerupId, out var cell);
        if (targetPiece is null)
            return false;
        lifeOfTarget = targetPiece.Generation;
        targetPiece.OnSelectedByFlyBomb(null);
        endPosition = targetPiece.Moveable ? targetPiece.Position : Board.GetGridPositionLocalPosition(cell);
        return true;
    }

    private void TurnToTarget()
    {
        var (heading, way) = (walker.Tangent, endPosition - Position);
        distance = way.Length();
        FlyAlong(Position, Position + BendOf(heading, AngleFrom(heading, way)), endPosition);
        State = FlyBombState.Flying;
    }

    private void FlyAlong(params ReadOnlySpan<Vector2> knots) => walker = new PathWalker(path = new KnotPath(knots));

    /// <summary>A step on the way from one direction to another, halfway between both.</summary>
    private Vector2 BendOf(Vector2 direction, float turn) => Turn(DirectionOf(direction), turn / 2) * curveSetting.smoothness * Unit;

    private static Vector2 DirectionOf(Vector2 way) => way.Length() < 1e-3f ? Vector2.Zero : Vector2.Normalize(way);

    private static Vector2 Turn(Vector2 way, float degrees) => Vector2.Transform(way, Matrix3x2.CreateRotation(degrees * MathF.PI / 180));

    /// <summary>Degrees against the clock from one direction to another, the shorter way round.</summary>
    private static float AngleFrom(Vector2 from, Vector2 to) =>
        MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)) * 180 / MathF.PI;

    // Coming down

    private void Land()
    {
        State = FlyBombState.Completed;
        targetPiece?.OnUnselectedByFlyBomb();
        Board.FlyBombLandExplode(Board.ToWorld(targetPiece is null ? Position : endPosition), carryPowerupId);
        if (carryPowerupId == 0)
            AudioManager.PlayAudio("g_FIRECRACKER_break");
    }

    private void GiveUp()
    {
        State = FlyBombState.Completed;
        Stage!.Log.Info("Flybomb TLE");
    }

    protected override void OnDestroyed()
    {
        if (isHumming)
            AudioManager.StopLoopAudio(FlySound);
    }
}

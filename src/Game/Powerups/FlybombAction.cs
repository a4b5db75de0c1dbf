/*
 * Drives a fly-bomb from take-off to landing as a state machine advanced by Tick. Initialize
 * starts the clip and a short hop; the clip then triggers the take-off damage and the search for a
 * target. With a target it is Flying, without one Redirecting, and it can change between the two
 * until it arrives or the search times out. Both ends lead to Completed, where the next Tick
 * releases the lock and destroys the effect. The states share walker, path and endPosition, which
 * FlyAlong and FindTarget replace.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>
/// A fly-bomb in flight: takes off and damages the cells around it, follows a target, picks a new one when that is gone, and lands
/// with its load.
/// </summary>
public sealed class FlybombAction() : BoardEffect("fx/flybomb")
{
    /// <summary>The steps of a fly-bomb's flight.</summary>
    public enum FlyBombState
    {
        TakingOff,
        /// <summary>
        /// Has no target: it flies on along its old path and searches again each tick.
        /// </summary>
        Redirecting,
        Flying,
        Completed,
    }

    private const string FlySound = "g_FIRECRACKER_fly";

    private const int OrderAboveBlasts = 70;

    /// <summary>Seconds after which it gives up searching for a target.</summary>
    private const float SearchTimeout = 5;

    private const float Unit = GameBoardManager.WorldUnit;
    private const float HopSpeedFactor = 0.25f;
    private const float HopLean = 25;
    private const float HopScatter = 0.6f;
    private const float MaxLean = 24;
    /// <summary>
    /// The share of the remaining lean that is made up per tick, not per second: from 0 towards -24
    /// the first tick gives -4.8.
    /// </summary>
    private const float LeanSmoothing = 0.2f;

    private readonly FlyBombCurveSetting curveSetting = BoardSettings.Current.FlyBombCurveSetting;

    private GridPosition takeOffPosition;
    private int carryPowerupId;
    private int flybombDamageLevel;
    private Action? destroyCallback;
    private float? forceTakeOffDegree;
    private bool independentActive;
    private bool eventFlag;
    private bool isLoopPlaying;
    /// <summary>
    /// When the current search began: set at take-off and again when a target is lost, so each
    /// search gets the full SearchTimeout.
    /// </summary>
    private double initTime;

    private readonly Particles trail = new("flybombTrail");
    private KnotPath path = null!;
    private PathWalker walker = null!;
    /// <summary>
    /// In multiples of Unit per second. It starts at 0, and the clamp in Fly lifts it to at least
    /// minSpeed.
    /// </summary>
    private float speed;
    /// <summary>
    /// The distance to endPosition when last measured. It keeps its value once the target is gone,
    /// and CheckTarget relies on that.
    /// </summary>
    private float distance;
    private Piece? targetPiece;
    private int targetGeneration;
    private Vector2 endPosition;

    public FlyBombState State { get; private set; }

    /// <param name="carryPowerupId">The powerup that it carries; 0 for none.</param>
    /// <param name="forceTakeOffDegree">The take-off direction, counter-clockwise from straight up; null for a random one.</param>
    /// <param name="flybombDamageLevel">What its take-off damages: 0 nothing, 1 its cell, 2 the neighbours too.</param>
    public void Initialize(
        GridPosition takeOffPosition,
        int carryPowerupId,
        Action? destroyCallback,
        float? forceTakeOffDegree,
        int flybombDamageLevel,
        bool independentActive
    )
    {
        this.takeOffPosition = takeOffPosition;
        this.carryPowerupId = carryPowerupId;
        this.destroyCallback = destroyCallback;
        this.forceTakeOffDegree = forceTakeOffDegree;
        this.flybombDamageLevel = flybombDamageLevel;
        this.independentActive = independentActive;
        initTime = Stage!.Clock.Time;
        Order = OrderAboveBlasts;
        // "crossExplode" only sets a flag for Tick, whereas "findTargetPiece" runs StartFlight
        // directly and so ends the hop.
        Play("take_off").On("crossExplode", () => eventFlag = true).On("findTargetPiece", StartFlight);
        Queue("flap", loop: true);
        if (carryPowerupId != 0)
            ShowLoad();
        Children.Insert(0, trail);
        // Remembers whether the loop was started, so that OnDestroyed stops only a loop that this
        // flight began.
        isLoopPlaying = GameManager.LevelProgress != LevelProgress.Finished;
        if (isLoopPlaying)
            AudioManager.PlayLoopAudio(FlySound);
        if (flybombDamageLevel >= 2)
            Board.PlayFlyBombLaunchAt(takeOffPosition);
        Board.LongVibrate(true, Vibration.Short_HF_Time);
        // Creates the first walker, which Tick needs. It starts from Position, so a caller that
        // wants another starting point must set Position before Initialize.
        Hop();
    }

    private void ShowLoad()
    {
        SetPartPicture("load", carryPowerupId == Constants.PieceBombId ? "powerups/bomb" : "powerups/rocket");
        // A bomb is tilted so that its fuse is visible.
        Part("load").Rotation = carryPowerupId switch
        {
            Constants.PieceVRocketId => 90,
            Constants.PieceBombId => -20,
            _ => 0,
        };
    }

    public override bool Tick()
    {
        // Handled ahead of the state, because the clip event is independent of it and may come
        // when the flight has already begun.
        if (eventFlag)
            LeaveCell();
        switch (State)
        {
            case FlyBombState.TakingOff:
                Position = walker.Walk(curveSetting.takeOffSpeed * HopSpeedFactor * Unit * Stage!.Clock.Delta);
                // StartFlight normally ends this state; the timeout covers a clip that has not
                // called it in time.
                if (HasSearchedTooLong)
                    State = FlyBombState.Completed;
                break;
            case FlyBombState.Redirecting:
                Fly();
                // Searches from the cell that it is over now, not from where it took off.
                if (FindTarget(Board.GetGridPositionByWorldPosition(WorldPosition)))
                    TurnToTarget();
                else if (HasSearchedTooLong)
                    GiveUp();
                break;
            case FlyBombState.Flying:
                Fly();
                CheckTarget();
                // CheckTarget may have just switched to Redirecting; if the path has ended too,
                // Land overrides that and completes the flight. Otherwise the end of the path is
                // moved, so that it follows the target.
                if (walker.HasArrived)
                    Land();
                else
                    path.End = endPosition;
                break;
            case FlyBombState.Completed:
                // Only a flight started with independentActive releases a lock, so of several
                // launched together just the one given the flag does so.
                if (independentActive)
                    Board.DecLateMoveLock();
                trail.StopAndDetach();
                Destroy();
                return false;
        }
        return true;
    }

    private bool HasSearchedTooLong => Stage!.Clock.Time - initTime > SearchTimeout;

    // Taking off

    private void Hop()
    {
        var random = Stage!.Random;
        // The hop ends one Unit away. A forced direction is still varied by up to 25 degrees: 90
        // gives an angle from 65 to 115, which is roughly to the left.
        var end = Position + Turn(new(0, Unit), random.Float(-HopLean, HopLean) + (forceTakeOffDegree ?? 0));
        var aside = new Vector2(random.Float(-HopScatter, HopScatter), random.Float(-HopScatter, HopScatter)) * Unit;
        FlyAlong(Position, (Position + end) / 2 + aside, end);
    }

    private void LeaveCell()
    {
        eventFlag = false;
        // The damage comes before the callback that removes the piece. The callback is null when
        // another flight does the removing.
        Board.FlyBombLaunchDamageAt(takeOffPosition, flybombDamageLevel);
        destroyCallback?.Invoke();
    }

    /// <summary>Starts the flight to the first target, on a path that curves sideways first.</summary>
    private void StartFlight()
    {
        // On failure the hop's path stays in use, and Redirecting goes on searching.
        if (!FindTarget(takeOffPosition))
        {
            State = FlyBombState.Redirecting;
            return;
        }
        var offset = endPosition - Position;
        // The sideways bend changes sign when the target lies below.
        float bend = Stage!.Random.Float(curveSetting.flyDirectionOffset[0], curveSetting.flyDirectionOffset[1]) * (offset.Y < 0 ? -1 : 1);
        distance = offset.Length();
        var takeOff = forceTakeOffDegree is { } degree ? Turn(Vector2.UnitY, bend + degree) : Turn(DirectionOf(offset), bend);
        // The first leg is at most a quarter of the way, so a near target is not overshot: at a
        // distance of 2 it is 0.5 or less.
        var first = MathF.Min(curveSetting.takeOffDistance * Unit, distance / 4) * takeOff;
        // How far the path must turn after the first leg. Below 90 degrees one knot is enough; for
        // a sharper turn, such as 120, another knot is set 60 degrees off the first leg to round
        // the corner.
        float turn = AngleFrom(first, offset - first);
        if (MathF.Abs(turn) < 90)
            FlyAlong(Position, Position + first, endPosition);
        else
            FlyAlong(Position, Position + first, Position + first + BendOf(first, turn), endPosition);
        State = FlyBombState.Flying;
    }

    // In the air

    private void Fly()
    {
        float seconds = Stage!.Clock.Delta;
        float progress = walker.Progress;
        speed = Math.Clamp(speed + curveSetting.flyAccelerationCurve.At(progress) * seconds, curveSetting.minSpeed, curveSetting.maxSpeed);
        UniformScale = Math.Clamp(
            UniformScale + curveSetting.flyScaleVariationCurve.At(progress) * seconds,
            curveSetting.minScale,
            curveSetting.maxScale
        );
        Position = walker.Walk(speed * Unit * seconds);
        // Lean into the direction of flight.
        Rotation = Math2D.Lerp(Rotation, -MaxLean * DirectionOf(walker.Tangent).X, LeanSmoothing);
    }

    /// <summary>Follows a moving target. When the target is gone it redirects, unless it has nearly arrived.</summary>
    private void CheckTarget()
    {
        // The generation and state are checked anew each tick, since a piece can be matched,
        // replaced or disposed of while the fly-bomb is in the air.
        if (targetPiece is not null && WhyInvalid(targetPiece) is { Length: > 0 } reasons)
        {
            Stage!.Log.Info($"PieceInvalid:{reasons}");
            targetPiece = null;
        }
        if (targetPiece is null)
        {
            // Near enough to finish: it keeps its last endPosition and lands without a target.
            if (distance <= curveSetting.decisionDistance * Unit)
                return;
            State = FlyBombState.Redirecting;
            initTime = Stage!.Clock.Time;
            return;
        }
        // A target that can't move keeps the position that FindTarget worked out.
        if (targetPiece.Moveable)
            endPosition = targetPiece.Position;
        distance = Vector2.Distance(Position, endPosition);
    }

    /// <summary>Empty for a valid target. Compares generations, because the pooled object may already be another piece.</summary>
    private string WhyInvalid(Piece target) =>
        target.Generation != targetGeneration || target.CurrentState == Piece.State.Disposed
            ? "DisposedPiece"
            : (target.CurrentMatch is null ? "" : "MatchPiece/") + (target.SelectedToReplace ? "ReplacePiece/" : "");

    private bool FindTarget(GridPosition from)
    {
        targetPiece = Board.FindFlyBombTargetPiece(from, carryPowerupId, out var cell);
        if (targetPiece is null)
            return false;
        // Stored along with the reference, so that WhyInvalid can tell when the object has been
        // reused.
        targetGeneration = targetPiece.Generation;
        targetPiece.OnSelectedByFlyBomb(null);
        // Aims at a movable piece where it is now, which may be between cells, and otherwise at
        // the cell that the search returned.
        endPosition = targetPiece.Moveable ? targetPiece.Position : Board.GetGridPositionLocalPosition(cell);
        return true;
    }

    /// <summary>
    /// Bends away from the current heading instead of turning on the spot: with the target 120
    /// degrees to one side, the middle knot lies 60 degrees to that side.
    /// </summary>
    private void TurnToTarget()
    {
        var (heading, offset) = (walker.Tangent, endPosition - Position);
        distance = offset.Length();
        FlyAlong(Position, Position + BendOf(heading, AngleFrom(heading, offset)), endPosition);
        State = FlyBombState.Flying;
    }

    /// <summary>
    /// Path and walker are replaced together: the walker must follow the same path whose End Tick
    /// moves.
    /// </summary>
    private void FlyAlong(params ReadOnlySpan<Vector2> knots)
    {
        path = new KnotPath(knots);
        walker = new PathWalker(path);
    }

    /// <summary>The offset of the path knot that turns a direction by half of <paramref name="turn"/>.</summary>
    private Vector2 BendOf(Vector2 direction, float turn) => Turn(DirectionOf(direction), turn / 2) * curveSetting.smoothness * Unit;

    /// <summary>
    /// Normalizing a zero vector would give NaN, which would spread into Position and Rotation; so
    /// a length below 0.001 counts as no direction.
    /// </summary>
    private static Vector2 DirectionOf(Vector2 offset) => offset.Length() < 1e-3f ? Vector2.Zero : Vector2.Normalize(offset);

    private static Vector2 Turn(Vector2 offset, float degrees) =>
        Vector2.Transform(offset, Matrix3x2.CreateRotation(degrees * MathF.PI / 180));

    /// <summary>The signed angle between two directions in degrees, counter-clockwise.</summary>
    private static float AngleFrom(Vector2 from, Vector2 to) =>
        MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)) * 180 / MathF.PI;

    // Landing

    private void Land()
    {
        State = FlyBombState.Completed;
        // Frees the target's fly-bomb selection before the explosion. Without a target the
        // explosion is at the current position.
        targetPiece?.OnUnselectedByFlyBomb();
        Board.FlyBombLandExplode(Board.ToWorld(targetPiece is null ? Position : endPosition), carryPowerupId);
        if (carryPowerupId == 0)
            AudioManager.PlayAudio("g_FIRECRACKER_break");
    }

    /// <summary>
    /// Ends the flight without a landing explosion; the Completed step still releases the lock.
    /// </summary>
    private void GiveUp()
    {
        State = FlyBombState.Completed;
        Stage!.Log.Info("Flybomb TLE");
    }

    /// <summary>
    /// Stops the loop here rather than in Land, so that it also ends when the flight gives up or is
    /// destroyed early.
    /// </summary>
    protected override void OnDestroyed()
    {
        if (isLoopPlaying)
            AudioManager.StopLoopAudio(FlySound);
    }
}

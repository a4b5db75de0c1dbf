/*
 * Turns a rocket piece into flying rockets, alone or combined with the piece that it is swapped
 * with. A single rocket goes through Launch, two rockets start a cross at once, and a rocket with
 * a bomb plays a merge animation whose callback launches six. Combinations with a fly-bomb or a
 * rainbow are handed to the other piece. A rocket that can't fire yields null, and nothing is
 * launched. Rockets launched as independentActive each release one late move lock at their end, so
 * the locks taken must match their number.
 */
using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>Clears its row or its column.</summary>
public sealed class Rocket : Powerup
{
    public bool IsVertical => Template.vertical;

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        // The art lies horizontally, so only a vertical rocket has to be turned.
        if (IsVertical)
            Visual.Part("rocket").Rotation = 90;
    }

    protected override string? SpawnClipOf(SpawnTypeEnum reason) =>
        reason switch
        {
            SpawnTypeEnum.BoostSpawn => BoostSpawnClip,
            SpawnTypeEnum.StreakSpawn => StreakSpawnClip,
            _ => base.SpawnClipOf(reason),
        };

    public override RocketAction? StandaloneActivate(bool independentActive) => CanFire ? Launch(GridPosition, independentActive) : null;

    /// <summary>Fired by the rainbow that created it.</summary>
    public RocketAction? RainbowActionActivate() => Used ? null : Launch(LogicPosition, false);

    private RocketAction Launch(GridPosition cell, bool independentActive)
    {
        Fire();
        return boardManager.LaunchRocket(cell, IsVertical, NewDamage(true), RemoveCallback, independentActive);
    }

    /// <summary>Two rockets clear a cross. The cell in its middle is hit by both.</summary>
    public IEnumerable<RocketAction>? RocketActivate(Rocket minorRocket, GridPosition swapCompletePosition)
    {
        if (!CanFire)
            return null;
        var remove = FireWith(minorRocket);
        // Two rockets release two late move locks, but the swap took only one. The pieces are
        // removed through the first rocket alone; the second gets no callback.
        boardManager.IncLateMoveLock();
        return
        [
            boardManager.LaunchRocket(swapCompletePosition, true, NewDamage(true), remove, true),
            boardManager.LaunchRocket(swapCompletePosition, false, NewDamage(false), null, true),
        ];
    }

    /// <summary>A rocket and a bomb clear three rows and three columns.</summary>
    public RocketBombCombineAction? BombActivate(Bomb bomb, GridPosition swapCompletePosition)
    {
        if (!CanFire)
            return null;
        // Pieces with the same X, such as (3, 4) and (3, 5), were swapped within a column. This
        // only selects the animation.
        bool verticalSwap = GridPosition.X == bomb.GridPosition.X;
        var remove = FireWith(bomb);
        // Each of the six rockets releases one late move lock, and the swap took only one.
        boardManager.IncLateMoveLock(5);
        var merge = boardManager.PlaceEffect(new RocketBombCombineAction(), swapCompletePosition);
        merge.PlayCombineAnimation(verticalSwap, IsVertical, () => LaunchSix(swapCompletePosition, remove));
        return merge;
    }

    public FlybombAction? FlyBombActivate(FlyBomb flyBomb, GridPosition swapCompletePosition) =>
        flyBomb.RocketActivate(this, swapCompletePosition);

    public RainbowAction? RainbowActivate(Rainbow rainbow, GridPosition swapCompletePosition) =>
        rainbow.RocketActivate(this, swapCompletePosition);

    private void LaunchSix(GridPosition center, Action remove)
    {
        var (rows, columns) = (NewDamage(true), NewDamage(false));
        boardManager.ShakeBoard(BoardEffect.ShakeSeconds);
        // Rows run through the centre and the cells above and below it, columns through the centre
        // and the cells beside it. This runs from the animation's callback, with no caller to
        // return the rockets to, so they are added to the board here.
        foreach (var cell in (ReadOnlySpan<GridPosition>)[center, center + GridPosition.Up, center + GridPosition.Down])
            boardManager.AddAction(boardManager.LaunchRocket(cell, false, rows, remove, true));
        foreach (var cell in (ReadOnlySpan<GridPosition>)[center, center + GridPosition.Left, center + GridPosition.Right])
            boardManager.AddAction(boardManager.LaunchRocket(cell, true, columns, null, true));
    }

    private static GridDamage NewDamage(bool newMajorID) => GridDamage.NewDamage(newMajorID, true, GridDamageType.Powerup);

    protected override (int WithLoad, int Alone) FlyBombScores => (-5, -250);
}

using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>Clears all pieces of a colour, or turns them into powerups.</summary>
public sealed class Rainbow : Powerup
{
    /// <summary>Set when a blast has hit it: it then fires even without a free colour.</summary>
    private bool damageFlag;

    /// <summary>While the win streak lasts, every new rainbow of the level is a super rainbow.</summary>
    public static bool SuperRainbowActive
    {
        get => Stage.Current.Get<SuperRainbowSwitch>().IsOn;
        set => Stage.Current.Get<SuperRainbowSwitch>().IsOn = value;
    }

    public bool isSuperRainbow { get; private set; }

    protected override string VisualFile => "powerups/rainbow";

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        Visual.SetPartPicture("body", kind.pieceTargetReference.pieceDialogTargetSprite);
    }

    /// <summary>A super rainbow comes from its own pool but takes the id of the ordinary rainbow.</summary>
    public override void InitializePiece(PieceSpawn spawn)
    {
        id = Constants.PieceRainbowId;
        isSuperRainbow = SuperRainbowActive;
        damageFlag = false;
        base.InitializePiece(spawn);
    }

    protected override string? SpawnClipOf(SpawnTypeEnum reason) =>
        reason switch
        {
            SpawnTypeEnum.BoardInitSpawn or SpawnTypeEnum.LevelEditorSpawn => null,
            SpawnTypeEnum.BoostSpawn => BoostSpawnClip,
            SpawnTypeEnum.StreakSpawn => StreakSpawnClip,
            _ => SpawnClip,
        };

    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        damageFlag |= damage.type == GridDamageType.Powerup;
        return base.TakeDamage(damage, pieceDestroyCallback);
    }

    /// <summary>Without a free colour only a blast sets it off.</summary>
    public override bool CanBeTapped => CanFire && boardManager.GetMostFreeBasicPieceCount() > 0;

    public override RainbowAction? StandaloneActivate(bool independentActive)
    {
        if (!CanFire || !damageFlag && !CanBeTapped)
            return null;
        Fire();
        return StartAction(LogicPosition, 0, RemoveCallback, independentActive);
    }

    public RainbowAction? BasicPieceActivate(Piece basicPiece)
    {
        if (!CanFire)
            return null;
        Fire();
        return StartAction(LogicPosition, basicPiece.id, RemoveCallback, true);
    }

    /// <summary>Two rainbows damage the whole board.</summary>
    public RainbowAction? RainbowActivate(Rainbow minorRainbow, GridPosition swapCompletePosition) =>
        CanFire ? StartAction(swapCompletePosition, Constants.PieceRainbowId, FireWith(minorRainbow), true) : null;

    public RainbowAction? BombActivate(Bomb bomb, GridPosition swapCompletePosition) => ConvertColorTo(bomb, swapCompletePosition);

    public RainbowAction? FlyBombActivate(FlyBomb flyBomb, GridPosition swapCompletePosition) =>
        ConvertColorTo(flyBomb, swapCompletePosition);

    public RainbowAction? RocketActivate(Rocket rocket, GridPosition swapCompletePosition) => ConvertColorTo(rocket, swapCompletePosition);

    /// <summary>Removes the other powerup at once; the pieces of one colour become copies of it.</summary>
    private RainbowAction? ConvertColorTo(Powerup other, GridPosition cell)
    {
        if (!CanFire)
            return null;
        FireWith(other);
        other.DestroySelf();
        return StartAction(cell, other.id, RemoveCallback, true);
    }

    private RainbowAction StartAction(GridPosition cell, int swappedPieceId, Action remove, bool independentActive)
    {
        GameManager.instance.MutePlayerInputOnGameBoard();
        var action = boardManager.PlaceEffect(isSuperRainbow ? new SuperRainbowAction() : new RainbowAction(), cell);
        action.Initialize(this, swappedPieceId, remove, independentActive);
        return action;
    }

    protected override (int WithLoad, int Alone) FlyBombScores => (-10, -500);

    private sealed class SuperRainbowSwitch
    {
        public bool IsOn;
    }
}

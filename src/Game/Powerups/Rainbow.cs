using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Pieces;

namespace Gemvault.Powerups;

/// <summary>Clears all pieces of a colour, or makes powerups of them.</summary>
public sealed class Rainbow : Powerup
{
    /// <summary>A blast has hit it: it goes off even when it finds no colour.</summary>
    private bool damageFlag;

    /// <summary>While the win streak lasts, every new rainbow of the level is a super rainbow.</summary>
    public static bool SuperRainbowActive
    {
        get => Stage.Current.Get<SuperRainbowSwitch>().IsOn;
        set => Stage.Current.Get<SuperRainbowSwitch>().IsOn = value;
    }

    public bool isSuperRainbow { get; private set; }

    protected override string LookFile => "powerups/rainbow";

    internal override void Create(GameBoardManager board, int id, RegisteredPiece kind)
    {
        base.Create(board, id, kind);
        Look.Dress("body", kind.pieceTargetReference.pieceDialogTargetSprite);
    }

    /// <summary>It plays as a rainbow, whatever pool it comes from.</summary>
    public override void InitializePiece(PieceSpawn spawn)
    {
        (id, isSuperRainbow, damageFlag) = (Constants.PieceRainbowId, SuperRainbowActive, false);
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
        return Shine(LogicPosition, 0, Removal, independentActive);
    }

    public RainbowAction? BasicPieceActivate(Piece basicPiece)
    {
        if (!CanFire)
            return null;
        Fire();
        return Shine(LogicPosition, basicPiece.id, Removal, true);
    }

    /// <summary>Two rainbows sweep the board.</summary>
    public RainbowAction? RainbowActivate(Rainbow minorRainbow, GridPosition swapCompletePosition) =>
        CanFire ? Shine(swapCompletePosition, Constants.PieceRainbowId, FireWith(minorRainbow), true) : null;

    public RainbowAction? BombActivate(Bomb bomb, GridPosition swapCompletePosition) => Spread(bomb, swapCompletePosition);

    public RainbowAction? FlyBombActivate(FlyBomb flyBomb, GridPosition swapCompletePosition) => Spread(flyBomb, swapCompletePosition);

    public RainbowAction? RocketActivate(Rocket rocket, GridPosition swapCompletePosition) => Spread(rocket, swapCompletePosition);

    /// <summary>The other powerup is gone at once; the pieces of a colour take after it.</summary>
    private RainbowAction? Spread(Powerup model, GridPosition cell)
    {
        if (!CanFire)
            return null;
        FireWith(model);
        model.DestroySelf();
        return Shine(cell, model.id, Removal, true);
    }

    private RainbowAction Shine(GridPosition cell, int swappedPieceId, Action removal, bool independentActive)
    {
        GameManager.instance.MutePlayerInputOnGameBoard();
        var action = boardManager.PlaceEffect(isSuperRainbow ? new SuperRainbowAction() : new RainbowAction(), cell);
        action.Initialize(this, swappedPieceId, removal, independentActive);
        return action;
    }

    protected override (int WithLoad, int Alone) FlyBombWorth => (-10, -500);

    private sealed class SuperRainbowSwitch
    {
        public bool IsOn;
    }
}

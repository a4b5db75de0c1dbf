using Gemvault.Board;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Powerups;

/// <summary>
/// A piece that a tap, a swap or a blast sets off. It fires once and vanishes at once, and leaves its cell when its effect says so.
/// </summary>
public abstract class Powerup : Piece
{
    protected const string RainbowSpawnClip = "rainbow_spawn",
        RainbowIdleClip = "rainbow_idle",
        BoostSpawnClip = "boost_spawn",
        StreakSpawnClip = "streak_spawn";
    private const string ActiveEvent = "active_complete";

    private PowerupTemplate template = new();

    /// <summary>It stands whole and can be hit.</summary>
    public bool spawnFinishFlag { get; private set; }

    /// <summary>The rainbow that made it of a plain piece and waits for it to fire.</summary>
    public RainbowAction? rainbowAction { get; private set; }

    /// <summary>Why it came onto the board.</summary>
    public SpawnTypeEnum SpawnType { get; private set; }

    public int StandAloneActivateScore => template.standaloneActivateScore;

    /// <summary>What all of its kind have in common.</summary>
    protected PowerupTemplate Template => template;

    public bool CanFire => !Used && !SelectedToReplace;

    /// <summary>A tap sets it off.</summary>
    public virtual bool CanBeTapped => CanFire;

    // Coming onto the board

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        template = boardManager.powerupSetting.registeredPowerups.Find(kind => kind.pieceId == id) ?? template;
        (SpawnType, spawnFinishFlag, rainbowAction) = (spawn.Reason, false, null);
        if (SpawnType is SpawnTypeEnum.NormalSpawn or SpawnTypeEnum.RainbowSpawn)
            UserDataManager.LevelLog.level_powerups_counts++;
        if (SpawnClipOf(SpawnType) is { } clip)
            Grow(clip);
        else
            StandAtOnce();
    }

    /// <summary>How it appears; null for one that is simply there.</summary>
    protected virtual string? SpawnClipOf(SpawnTypeEnum reason) =>
        reason switch
        {
            SpawnTypeEnum.RainbowSpawn => RainbowSpawnClip,
            SpawnTypeEnum.RainbowCenterSpawn or SpawnTypeEnum.BoardInitSpawn or SpawnTypeEnum.LevelEditorSpawn => null,
            _ => SpawnClip,
        };

    private void StandAtOnce()
    {
        spawnFinishFlag = true;
        Layer = DefaultLayer;
        if (SpawnType == SpawnTypeEnum.RainbowCenterSpawn)
            ClearNum = 0;
        Look.Play(RestClip, loop: true);
    }

    /// <summary>Nothing can hit it while it grows, and it is seen above the others.</summary>
    private void Grow(string clip)
    {
        ClearNum = 0;
        Layer = Engine.Layer.UpperPiece;
        PlaySpawnAnimation(clip);
        if (SpawnType == SpawnTypeEnum.NormalSpawn)
            Look.Current!.On(ActiveEvent, FinishSpawn);
    }

    protected override void OnSpawnCompleteCallback()
    {
        FinishSpawn();
        ReturnToLayer();
        Look.Queue(RestClip, loop: true);
    }

    private void FinishSpawn()
    {
        if (spawnFinishFlag)
            return;
        spawnFinishFlag = true;
        // What a rainbow has made stays untouchable until the rainbow lets it go.
        if (SpawnType != SpawnTypeEnum.RainbowSpawn || this is Rainbow)
            ClearNum = 1;
        var told = OnSpawnCallback;
        OnSpawnCallback = null;
        told?.Invoke();
    }

    private string RestClip => SpawnType is SpawnTypeEnum.RainbowSpawn or SpawnTypeEnum.RainbowCenterSpawn ? RainbowIdleClip : IdleClip;

    private void ReturnToLayer()
    {
        if (Layer != Engine.Layer.GuideLayer)
            Layer = DefaultLayer;
    }

    public override void StartMove(Slot moveToSlot, Piece? nextPiece = null)
    {
        base.StartMove(moveToSlot, nextPiece);
        ReturnToLayer();
    }

    /// <summary>A rainbow is about to fire it.</summary>
    public void RainbowPreactive(RainbowAction rainbowAction) => (ClearNum, this.rainbowAction) = (1, rainbowAction);

    // Going off

    /// <summary>Goes off alone. The effect goes to the board; there is none when it can't fire.</summary>
    /// <param name="independentActive">The effect gives back one late move lock when it has landed.</param>
    public abstract IGameBoardAction? StandaloneActivate(bool independentActive);

    /// <summary>A blast sets it off and goes on to what lies below. Matches and their splash do nothing to it.</summary>
    public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback)
    {
        rainbowAction?.OnPowerupActive(this);
        rainbowAction = null;
        if (damage.type != GridDamageType.Powerup)
            return false;
        if (!Used)
            boardManager.HandlePowerupStandaloneActivate(this, false);
        return true;
    }

    /// <summary>It has fired: it is seen no more, and never fires again.</summary>
    public void MarkAsUsed(float alpha, bool invokeOnDamageCallback)
    {
        Used = true;
        SetAlpha(alpha);
        if (invokeOnDamageCallback)
            OnDamageCallback?.Invoke();
    }

    /// <summary>Scores and uses itself up.</summary>
    protected void Fire()
    {
        GameManager.instance.AddScore(StandAloneActivateScore, false);
        MarkAsUsed(0, true);
    }

    /// <summary>Scores and uses up both, and gives what takes them off the board.</summary>
    protected Action FireWith(Powerup other)
    {
        int score =
            other.GetType() == GetType() ? 4 * StandAloneActivateScore : 2 * (StandAloneActivateScore + other.StandAloneActivateScore);
        GameManager.instance.AddScore(score, false);
        MarkAsUsed(0, true);
        other.MarkAsUsed(0, true);
        return Removal + other.Removal;
    }

    /// <summary>Lets an effect begin when the running animation has ended.</summary>
    public void StandAloneActivateCallback(Func<IGameBoardAction?> standAloneActivateCallback) =>
        Look.Current?.OnEnd(() => boardManager.AddAction(standAloneActivateCallback()));

    public void DestroySelf() => boardManager.DestroyPowerup(this);

    /// <summary>Takes it off the board, once: effects may call it again when the same object is already another piece.</summary>
    protected internal Action Removal
    {
        get
        {
            int life = Generation;
            return () =>
            {
                if (Generation == life)
                    DestroySelf();
            };
        }
    }

    /// <summary>The cell of a match at which most of its lines meet: first by directions across, then by all directions.</summary>
    public static GridPosition GetMatchCenterPosition(IReadOnlyList<GridPosition> matchedPositions)
    {
        var best = matchedPositions[0];
        var most = (Axes: 0, Directions: 0);
        foreach (var cell in matchedPositions)
        {
            bool Leads(GridPosition direction) => matchedPositions.Contains(cell + direction);
            bool[] ways = [Leads(GridPosition.Up), Leads(GridPosition.Right), Leads(GridPosition.Down), Leads(GridPosition.Left)];
            var found = (Axes: (ways[0] || ways[2] ? 1 : 0) + (ways[1] || ways[3] ? 1 : 0), Directions: ways.Count(way => way));
            if (found.CompareTo(most) > 0)
                (best, most) = (cell, found);
        }
        return best;
    }

    // Fly-bombs turn to powerups last

    /// <summary>What it is worth to a fly-bomb that carries something, and to one that carries nothing.</summary>
    protected abstract (int WithLoad, int Alone) FlyBombWorth { get; }

    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) =>
        SelectedByFlyBomb > 0 ? UnselectableScore : FlyBombWorth.WithLoad;

    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        priority = SelectedByFlyBomb > 0 ? SlotFlyBombPriority.Unselectable : SlotFlyBombPriority.Low;
        return SelectedByFlyBomb > 0 ? UnselectableScore : FlyBombWorth.Alone;
    }
}

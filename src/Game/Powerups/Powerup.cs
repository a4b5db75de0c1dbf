using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Powerups;

/// <summary>
/// A piece that a tap, a swap or a blast activates. It turns invisible when it fires; its effect removes it from the cell later.
/// </summary>
public abstract class Powerup : Piece
{
    protected const string RainbowSpawnClip = "rainbow_spawn";
    protected const string RainbowIdleClip = "rainbow_idle";
    protected const string BoostSpawnClip = "boost_spawn";
    protected const string StreakSpawnClip = "streak_spawn";
    private const string ActiveEvent = "active_complete";

    private PowerupTemplate template = new();

    /// <summary>True once it has finished spawning and can be hit.</summary>
    public bool spawnFinishFlag { get; private set; }

    /// <summary>The rainbow that created it from a basic piece and will fire it.</summary>
    public RainbowAction? rainbowAction { get; private set; }

    public SpawnTypeEnum SpawnType { get; private set; }

    public int StandAloneActivateScore => template.standaloneActivateScore;

    protected PowerupTemplate Template => template;

    public bool CanFire => !Used && !SelectedToReplace;

    public virtual bool CanBeTapped => CanFire;

    // Spawning

    public override void InitializePiece(PieceSpawn spawn)
    {
        base.InitializePiece(spawn);
        var setting = IsInEditor ? Configs.Get<PowerupSetting>() : boardManager.powerupSetting;
        template = setting.registeredPowerups.Find(kind => kind.pieceId == id) ?? template;
        SpawnType = spawn.Reason;
        spawnFinishFlag = false;
        rainbowAction = null;
        if (SpawnType is SpawnTypeEnum.NormalSpawn or SpawnTypeEnum.RainbowSpawn)
            UserDataManager.LevelLog.level_powerups_counts++;
        if (SpawnClipOf(SpawnType) is { } clip)
            SpawnWithClip(clip);
        else
            SpawnInstantly();
    }

    /// <summary>The clip with which it spawns; null to appear at once.</summary>
    protected virtual string? SpawnClipOf(SpawnTypeEnum reason) =>
        reason switch
        {
            SpawnTypeEnum.RainbowSpawn => RainbowSpawnClip,
            SpawnTypeEnum.RainbowCenterSpawn or SpawnTypeEnum.BoardInitSpawn or SpawnTypeEnum.LevelEditorSpawn => null,
            _ => SpawnClip,
        };

    private void SpawnInstantly()
    {
        spawnFinishFlag = true;
        Layer = DefaultLayer;
        if (SpawnType == SpawnTypeEnum.RainbowCenterSpawn)
            ClearNum = 0;
        Visual.Play(RestClip, loop: true);
    }

    /// <summary>While the clip plays it takes no damage and is drawn above the other pieces.</summary>
    private void SpawnWithClip(string clip)
    {
        ClearNum = 0;
        Layer = Engine.Layer.UpperPiece;
        PlaySpawnAnimation(clip);
        if (SpawnType == SpawnTypeEnum.NormalSpawn)
            Visual.Current!.On(ActiveEvent, FinishSpawn);
    }

    protected override void OnSpawnCompleteCallback()
    {
        FinishSpawn();
        ReturnToLayer();
        Visual.Queue(RestClip, loop: true);
    }

    private void FinishSpawn()
    {
        if (spawnFinishFlag)
            return;
        spawnFinishFlag = true;
        // A powerup created by a rainbow takes no damage until RainbowPreactive.
        if (SpawnType != SpawnTypeEnum.RainbowSpawn || this is Rainbow)
            ClearNum = 1;
        var callback = OnSpawnCallback;
        OnSpawnCallback = null;
        callback?.Invoke();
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

    /// <summary>Makes it damageable just before the rainbow fires it.</summary>
    public void RainbowPreactive(RainbowAction rainbowAction)
    {
        ClearNum = 1;
        this.rainbowAction = rainbowAction;
    }

    // Activation

    /// <summary>Fires it alone and returns the effect for the caller to add to the board; null when it can't fire.</summary>
    /// <param name="independentActive">The effect releases one late move lock when it is done.</param>
    public abstract IGameBoardAction? StandaloneActivate(bool independentActive);

    /// <summary>A blast activates it and passes on to the layer below. Match and splash damage do nothing.</summary>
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

    /// <summary>Hides it and keeps it from firing again.</summary>
    public void MarkAsUsed(float alpha, bool invokeOnDamageCallback)
    {
        Used = true;
        SetAlpha(alpha);
        if (invokeOnDamageCallback)
            OnDamageCallback?.Invoke();
    }

    /// <summary>Adds its score and marks it as used.</summary>
    protected void Fire()
    {
        GameManager.instance.AddScore(StandAloneActivateScore, false);
        MarkAsUsed(0, true);
    }

    /// <summary>Adds the pair's score, marks both as used, and returns the callback that removes them.</summary>
    protected Action FireWith(Powerup other)
    {
        int score =
            other.GetType() == GetType() ? 4 * StandAloneActivateScore : 2 * (StandAloneActivateScore + other.StandAloneActivateScore);
        GameManager.instance.AddScore(score, false);
        MarkAsUsed(0, true);
        other.MarkAsUsed(0, true);
        return RemoveCallback + other.RemoveCallback;
    }

    /// <summary>Starts an effect when the current clip ends.</summary>
    public void StandAloneActivateCallback(Func<IGameBoardAction?> standAloneActivateCallback) =>
        Visual.Current?.OnEnd(() => boardManager.AddAction(standAloneActivateCallback()));

    public void DestroySelf() => boardManager.DestroyPowerup(this);

    /// <summary>A callback that removes it from the board. It does nothing once the pooled object has become another piece.</summary>
    protected internal Action RemoveCallback
    {
        get
        {
            int generation = Generation;
            return () =>
            {
                if (Generation == generation)
                    DestroySelf();
            };
        }
    }

    /// <summary>The cell of a match where most lines meet, ranked by the number of axes and then of directions.</summary>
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
            {
                best = cell;
                most = found;
            }
        }
        return best;
    }

    // Fly-bomb scores: powerups are targeted last

    /// <summary>Its score for a fly-bomb with a load, and for one without.</summary>
    protected abstract (int WithLoad, int Alone) FlyBombScores { get; }

    public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) =>
        SelectedByFlyBomb > 0 ? UnselectableScore : FlyBombScores.WithLoad;

    public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority priority)
    {
        priority = SelectedByFlyBomb > 0 ? SlotFlyBombPriority.Unselectable : SlotFlyBombPriority.Low;
        return SelectedByFlyBomb > 0 ? UnselectableScore : FlyBombScores.Alone;
    }
}

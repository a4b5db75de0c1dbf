// Stub: the cave challenge never unlocks; only the members that other features call exist.

using Gemvault.Player;

namespace Gemvault.Events;

public enum CaveVentureState
{
    Readying,
    ReadyStart,
    InGame,
    Lock,
}

/// <summary>The cave challenge, which a single loss ends.</summary>
public sealed class CaveVentureDataMgr
{
    private UserDataManager.NoneParamVoidCallback? failed;

    public static CaveVentureDataMgr Instance => Stage.Current.Get<CaveVentureDataMgr>();

    /// <summary>Raised when a run is lost.</summary>
    public static event UserDataManager.NoneParamVoidCallback onCaveVentureFail
    {
        add => Instance.failed += value;
        remove => Instance.failed -= value;
    }

    public int CurLevel => 0;
    public int TotalWinCount => 0;

    public CaveVentureState GetCaveVentureState() => CaveVentureState.Lock;

    public bool LevelOverNeedSettle() => GetCaveVentureState() == CaveVentureState.InGame;

    public void OnLevelFinished(bool isWin) { }

    public void InitCheckNoSafeFinish() { }

    public bool ActiveCheck() => false;

    public Flow OnSceneStart(CancellationToken cancellation) => Flow.Done;
}

using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Testing;

/// <summary>Arranges the current run of the collect event.</summary>
public static class CollectRun
{
    /// <summary>Puts the current run at a box, with some pieces towards it.</summary>
    public static void MoveTo(int box, int pieces)
    {
        var model = CollectDataMgr.Instance;
        model.ActiveCheck();
        var boxes = CollectDataMgr.EventConfigSO.rewardBundles.Take(box);
        model.eventData.progress = boxes.Sum(passed => passed.targetNum[CollectDataMgr.CurTargetIdIndex]) + pieces;
        model.eventData.paidBoxes = box;
        model.SaveEventData();
    }

    /// <summary>Makes the next recorded win one in which this many of the run's pieces were cleared.</summary>
    public static void Clear(int pieces)
    {
        UserDataManager.Instance.OnEnterGameSceneInitializeGameData();
        UserDataManager.Instance.OnReleasePieceRecordData(
            CollectDataMgr.EventConfigSO.collectTargetId[CollectDataMgr.CurTargetIdIndex],
            pieces
        );
    }
}

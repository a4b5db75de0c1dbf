namespace Gemvault.Events;

/// <summary>The saved state of the collect event's current run. Times are unix seconds.</summary>
public sealed class CollectRecord : EventRecord
{
    /// <summary>The pieces credited, over all boxes.</summary>
    public int progress;
    public long startTime;
    public long endTime;

    /// <summary>0 for red gems, 1 for winged bombs.</summary>
    public int curTargetIdIndex;

    /// <summary>The number of the run, from 1.</summary>
    public int openCount;

    /// <summary>The player's levels won at the first attempt when the run started.</summary>
    public int completeLevels;

    /// <summary>The boxes that have been granted. More than these may have been reached.</summary>
    public int paidBoxes;

    /// <summary>How many times the pieces of a won level count; 0 once they have been credited.</summary>
    public int winMultiplier;

    public override void Repair()
    {
        progress = Math.Max(0, progress);
        curTargetIdIndex = Math.Clamp(curTargetIdIndex, 0, 1);
        paidBoxes = Math.Max(0, paidBoxes);
        // A run with impossible times counts as over.
        if (startTime < 0 || endTime - startTime > 365 * TimeSpan.SecondsPerDay)
            endTime = 0;
    }
}

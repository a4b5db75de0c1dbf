using System.Text.Json;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>
/// The rules and the saved record of an event. A model lives on the stage, so both scenes can ask it, and it subscribes to the
/// player's notifications once, in its constructor.
/// </summary>
public abstract class EventModel<TRecord>(EventType type)
    where TRecord : EventRecord, new()
{
    public EventType eventID => type;

    public TRecord eventData { get; protected set; } = new();

    /// <summary>The device's time in unix seconds.</summary>
    protected static long Now => Stage.Current.Clock.Now;

    /// <summary>How many times the last level's tokens count: 1, 3 or 5 by its difficulty, and twice that in double-token time.</summary>
    protected static int TokenMultiplier => UserDataManager.DoubleManeyTimes * (UserDataManager.InDoubleTime ? 2 : 1);

    /// <summary>A developer has asked for wins that bring a large, fixed number of tokens.</summary>
    protected static bool AreTokensBoosted => UserDataManager.DebugMode && GameSDKConfig.Instance.TokenBoostMode;

    /// <summary>Stores the record. The file is written once, at the end of the step.</summary>
    public virtual void SaveEventData() => UserDataManager.SaveEventData((int)type, Json.Write(eventData));

    /// <summary>A streak after one more result. It counts wins in a row above 0, and other results in a row below.</summary>
    protected static int NextStreak(int streak, bool isWon) => isWon ? Math.Max(streak, 0) + 1 : Math.Min(streak, 0) - 1;

    /// <summary>Reads as much of the saved record as possible. Without a readable one it takes the defaults and returns false.</summary>
    protected bool LoadEventData()
    {
        var saved = Read(UserDataManager.LoadEventData((int)type));
        eventData = saved ?? new();
        EventRecord.ClearImpossibleNumbers(eventData);
        eventData.Repair();
        return saved is not null;
    }

    /// <summary>
    /// Pays a prize exactly once: tests, changes the state, grants and saves within one step. Show the prize afterwards, and only
    /// if this returns true.
    /// </summary>
    /// <param name="isDue">Whether the prize is waiting.</param>
    /// <param name="rewards">The prize; null for none.</param>
    /// <param name="source">Its source, for analytics.</param>
    /// <param name="markClaimed">Changes the state so that the prize is no longer due.</param>
    protected bool Claim(bool isDue, CommonReward[]? rewards, LogEventRewardItemGetSource source, Action markClaimed)
    {
        if (!isDue)
            return false;
        markClaimed();
        UserDataManager.Instance.ObtainReward(rewards ?? [], source);
        SaveEventData();
        return true;
    }

    private TRecord? Read(string text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        try
        {
            return Json.Salvage<TRecord>(text, member => Stage.Current.Log.Warning($"The record of {type} has lost {member}."));
        }
        catch (JsonException error)
        {
            Stage.Current.Log.Warning($"The record of {type} can't be read: {error.Message}");
            return null;
        }
    }
}

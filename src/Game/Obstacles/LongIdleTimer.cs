using Gemvault.Foundation;

namespace Gemvault.Obstacles;

/// <summary>Counts the frames between the little acts of a resting bird.</summary>
public sealed class LongIdleTimer(LongIdleSetting setting)
{
    private int longIdleFrameCnt;

    public static LongIdleTimer OfBird() => new(Configs.Get<Settings>().Bird);

    public static LongIdleTimer OfBirdInNest() => new(Configs.Get<Settings>().BirdInNest);

    public void ResetLongIdleFrame() =>
        longIdleFrameCnt = Stage.Current.VisualRandom.IntInclusive(setting.longIdleFrame_Min, setting.longIdleFrame_Max);

    /// <summary>Counts one frame; true when the next act is due, and then it starts again.</summary>
    public bool CountDown()
    {
        longIdleFrameCnt--;
        if (longIdleFrameCnt > 0)
            return false;
        ResetLongIdleFrame();
        return true;
    }

    [ConfigFile("SceneSettings", IsShared = true)]
    private sealed class Settings
    {
        public LongIdleSetting Bird { get; init; } = new();
        public LongIdleSetting BirdInNest { get; init; } = new();
    }
}

/// <summary>The range of a <see cref="LongIdleTimer"/>, both ends included.</summary>
public sealed class LongIdleSetting
{
    public int longIdleFrame_Min { get; init; } = 240;
    public int longIdleFrame_Max { get; init; } = 720;
}

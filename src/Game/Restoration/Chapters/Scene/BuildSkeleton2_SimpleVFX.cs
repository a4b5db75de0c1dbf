using static Gemvault.Restoration.Area2InfoListSO;

namespace Gemvault.Restoration;

/// <summary>An art piece whose build clip switches some of its parts on or off with events.</summary>
public sealed class BuildSkeleton2_SimpleVFX(BuildSkeleton2_SimpleVFX.eventComponent[] eventList) : BuildSkeleton2
{
    private bool hearsEvents;

    public override void LoadMe(SkeletonAssetType loadType)
    {
        bool isRestored = loadType == SkeletonAssetType.New;
        hearsEvents = !isRestored;
        base.LoadMe(loadType);
        foreach (var component in eventList)
            animationSkeleton.Part(component.root).IsActive = component.activeMode == isRestored;
    }

    public void EventCheck(string eventName)
    {
        Stage.Current.Log.Info(eventName);
        foreach (var component in eventList.Where(component => component.eventName == eventName))
            animationSkeleton.Part(component.root).IsActive = component.activeMode;
    }

    protected override ClipRun Play(string clip, bool loop = false, float start = 0)
    {
        var run = base.Play(clip, loop, start);
        return hearsEvents ? run.OnEvent(EventCheck) : run;
    }

    /// <summary>A part of the puppet, the event that switches it, and whether it shows in the restored scene.</summary>
    public sealed record eventComponent(string root, string eventName, bool activeMode);
}

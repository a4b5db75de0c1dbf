/*
 * Plays the clips of one puppet through the life of an art piece. From picks the class, Init
 * stores the piece's data and loads its skeleton, and LoadMe shows a resting state. BuildMe then
 * chooses a clip by Type and keeps the caller's callback, which goes out through
 * BuildCompleteEvent, whether a clip event, a clip's end or a removal gets there first. Init has
 * to run before BuildMe and OnBuildFinish, because they read the type and the clip names from
 * info.
 */
using static Gemvault.Restoration.Area2InfoListSO;

namespace Gemvault.Restoration;

/// <summary>One art piece of a chapter. When its stage is built it plays its part and reports exactly once.</summary>
public class BuildSkeleton2 : Node
{
    private const string RuinLoop = "old_loop";
    private const string OfferedLoop = "old_loop_red";
    private const string RestoredLoop = "new_loop";

    private Action? finishCallback;

    public BuildSkeleton2() => Children.Add(animationSkeleton);

    public Puppet animationSkeleton { get; } = new();

    /// <summary>How long it stays after <see cref="DestroyMe"/>, in seconds.</summary>
    public float destroyDelay { get; init; } = -1;

    /// <summary>The stage that it belongs to.</summary>
    public int BuildIndex { get; private set; }

    /// <summary>A piece with a smaller one is drawn in front.</summary>
    public float SortingOrder { get; private set; }
    public AreaSkeletonInfo info { get; private set; } = new();
    public SkeletonAssetType Type => info.type;

    public static BuildSkeleton2 From(SkeletonTemplate? template) =>
        template switch
        {
            null => new BuildSkeleton2(),
            { eventList.Length: 0 } => new BuildSkeleton2 { destroyDelay = template.destroyDelay },
            _ => new BuildSkeleton2_SimpleVFX(template.eventList) { destroyDelay = template.destroyDelay },
        };

    public void Init(int buildIndex, float sortingOrder, AreaSkeletonInfo info)
    {
        BuildIndex = buildIndex;
        SortingOrder = sortingOrder;
        this.info = info;
        Name = info.name;
        if (info.skeletonDataAssetName.Length > 0)
        {
            animationSkeleton.File = AssetBundleManager.Instance?.LoadSkeletonDataAsset(info.skeletonDataAssetName);
            return;
        }
        Stage.Current.Log.Warning($"Empty Asset Test:{info.name}");
        foreach (var (index, child) in Children.Index())
            Stage.Current.Log.Warning($"Child {index}:{child.Name}");
    }

    public void LoadMe()
    {
        if (info.idleAssetName.Length > 0)
            animationSkeleton.Play(info.idleAssetName, loop: true);
    }

    /// <summary>Shows one state of a <see cref="SkeletonAssetType.SimpleGroup"/> piece.</summary>
    public virtual void LoadMe(SkeletonAssetType loadType)
    {
        string? clip = loadType switch
        {
            SkeletonAssetType.Old => RuinLoop,
            SkeletonAssetType.New => RestoredLoop,
            SkeletonAssetType.Hint => OfferedLoop,
            _ => null,
        };
        if (clip is not null)
            Play(clip, loop: true);
    }

    /// <summary>Switches a ruin's highlight on or off without a jump in its movement.</summary>
    public void SwitchMe(bool canBuild) => Play(canBuild ? OfferedLoop : RuinLoop, loop: true, animationSkeleton.Current?.Time ?? 0);

    public virtual void BuildMe(Action? finishCallback)
    {
        // A null argument keeps the callback of an earlier call instead of dropping it.
        this.finishCallback = finishCallback ?? this.finishCallback;
        bool hasClip = info.animationAssetName.Length > 0;
        switch (Type)
        {
            case SkeletonAssetType.SimpleGroup:
                PlayBuild("new_scale").OnEnd(BuildCompleteEvent);
                animationSkeleton.Queue(RestoredLoop, loop: true);
                break;
            case SkeletonAssetType.New when hasClip:
                PlayBuild(info.animationAssetName).OnEnd(BuildCompleteEvent);
                QueueIdle();
                break;
            // With no clip to wait for, the piece goes straight to its idle loop and reports
            // before BuildMe returns.
            case SkeletonAssetType.New:
                LoadMe();
                BuildCompleteEvent();
                break;
            case SkeletonAssetType.Effect when hasClip:
                PlayBuild(info.animationAssetName).OnEnd(DestroyMe);
                break;
            case SkeletonAssetType.Old when hasClip:
                // Goes through Play, not PlayBuild, so a clip event doesn't report even with
                // eventCheck set; the report waits for the clip's end.
                Play(info.animationAssetName).OnEnd(DestroyMe);
                break;
            // An Old or Effect piece without a clip lands here too: it reports and starts its
            // removal at once.
            default:
                DestroyMe();
                break;
        }
    }

    /// <summary>Called on every piece when any stage is finished.</summary>
    public virtual void OnBuildFinish(int buildingStage)
    {
        // hideStage is one more than the stage that removes the piece: with 3, it goes when
        // buildingStage is 2. Destroy is called directly, so this neither reports nor waits for
        // destroyDelay.
        if (info.hideStage == buildingStage + 1)
        {
            Destroy();
        }
        else if (info.finishAnimationAssetName.Length > 0)
        {
            Play(info.finishAnimationAssetName);
            QueueIdle();
        }
    }

    public virtual void DestroyMe()
    {
        Stage.Current.Log.Info($"Destroy{Name}");
        // Reports before the removal, so destroyDelay doesn't hold up the caller.
        BuildCompleteEvent();
        if (destroyDelay > 0)
            Destroy(destroyDelay);
        else
            Destroy();
    }

    /// <summary>
    /// The subclass overrides this to hear clip events, so a clip started directly on the puppet,
    /// as in LoadMe without an argument, goes unheard by it.
    /// </summary>
    protected virtual ClipRun Play(string clip, bool loop = false, float start = 0) => animationSkeleton.Play(clip, loop, start);

    /// <summary>Reports the build, unless that is done.</summary>
    protected virtual void BuildCompleteEvent()
    {
        // Cleared before the call, so that a second trigger, such as the clip's end after its
        // event, or a call from inside the callback finds null and does nothing.
        var report = finishCallback;
        finishCallback = null;
        report?.Invoke();
    }

    private ClipRun PlayBuild(string clip)
    {
        var run = Play(clip);
        // With eventCheck set, the first event reports, whatever its name, and the clip plays on;
        // OnEnd later finds the callback gone.
        return info.eventCheck ? run.OnEvent(_ => BuildCompleteEvent()) : run;
    }

    private void QueueIdle()
    {
        if (info.idleAssetName.Length > 0)
            animationSkeleton.Queue(info.idleAssetName, loop: true);
    }
}

using Gemvault.Player;

namespace Gemvault.Restoration;

/// <summary>The settings of one story chapter.</summary>
public sealed class Area2InfoListSO
{
    public string assetBundleName = "";
    public bool installTime_Load;

    /// <summary>How the names of the assets in its bundle begin.</summary>
    public string fullAssetPath = "";
    public string nameText = "";

    /// <summary>The asset in its bundle that lies behind all pieces.</summary>
    public string backdropAssetName = "";
    public AreaStageInfo[] areaStageInfos = [];

    /// <summary>Its art pieces, from front to back.</summary>
    public AreaSkeletonInfo[] areaSkeletonInfos = [];
    public AreaAudioInfo[] areaAudioInfos = [];

    /// <summary>The opening dialogue.</summary>
    public BuildStoryManager.TextInfo[] enterText = [];
    public CommonReward[] overrideRewards = [];
    public string finishImage = "";

    /// <summary>The sum of its stages' costs.</summary>
    public int totalStar;

    /// <summary>The role of an art piece.</summary>
    public enum SkeletonAssetType
    {
        /// <summary>The ruin, until its stage is built.</summary>
        Old,

        /// <summary>The restored state.</summary>
        New,

        /// <summary>Plays once, while its stage is built.</summary>
        Effect,

        /// <summary>Highlights a stage that is on offer.</summary>
        Hint,

        /// <summary>Ruin, highlight and restored state in one piece.</summary>
        SimpleGroup,
    }

    /// <summary>One thing that tokens can buy.</summary>
    public sealed class AreaStageInfo
    {
        public string icon = "";
        public Vector2 iconPosition;
        public Vector2[] completeEffectPosition = [];
        public int buildCost;
        public int[] requireStage = [];

        /// <summary>The names of its entries in <see cref="areaSkeletonInfos"/>.</summary>
        public string[] stageSkeleton = [];
        public BuildStoryManager.TextInfo[] finishText = [];
        public string[] finishBubbleText = [];

        /// <summary>The number of its dialogue, for analytics.</summary>
        public int textID;
        public string? finishAudioOverride;
    }

    /// <summary>One art piece and the names of its clips; an empty name means that it has none.</summary>
    public sealed class AreaSkeletonInfo
    {
        public string name = "";
        public SkeletonAssetType type;
        public string skeletonDataAssetName = "";
        public string animationAssetName = "";
        public string idleAssetName = "";

        /// <summary>Played whenever any stage of the chapter is finished.</summary>
        public string finishAnimationAssetName = "";

        /// <summary>Null for a plain <see cref="BuildSkeleton2"/>.</summary>
        public SkeletonTemplate? skeletonOverride;

        /// <summary>It counts as built at the first event of its clip, not at the end.</summary>
        public bool eventCheck;

        /// <summary>The stage that removes it, counted from 1; 0 for none.</summary>
        public int hideStage;
    }

    /// <summary>What sets a piece apart from the plain one. With events it is a <see cref="BuildSkeleton2_SimpleVFX"/>.</summary>
    public sealed class SkeletonTemplate
    {
        public float destroyDelay = -1;
        public BuildSkeleton2_SimpleVFX.eventComponent[] eventList = [];
    }

    /// <summary>A sound that loops once its stage is built or, with <see cref="invert"/>, until then.</summary>
    public sealed class AreaAudioInfo
    {
        public int stageID;
        public string audioName = "";
        public bool invert;
    }
}

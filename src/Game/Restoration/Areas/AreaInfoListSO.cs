using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Restoration;

/// <summary>The home areas, in the order in which the player restores them.</summary>
public sealed class AreaInfoListSO
{
    public AreaInfo[] areaInfos = [];
    public AreaGameInfo[] areaGameInfos = [];
    public DynamicRewards defaultRewards_Dynamic;

    // The look of the area list: the glow behind the current area, the clouds over a locked one, ribbons and text colours.
    public string unlockedbg = "";
    public string lockedbg = "";
    public string unlockedbanner = "";
    public string currentbanner = "";
    public string lockedbanner = "";

    /// <summary>The outline of a name.</summary>
    public Color unlockedFontMat;
    public Color lockedFontMat;
    public Color unlockedNoColor;
    public Color lockedNoColor;
    public Color lockedNameColor;

    /// <summary>The rewards of an area that has none of its own.</summary>
    public CommonReward[] defaultRewards => defaultRewards_Dynamic.GetRewards();

    /// <summary>The names and pictures of an area.</summary>
    public sealed class AreaInfo
    {
        public string name = "";
        public string abName = "";
        public string configName = "";
        public bool localLoad;

        /// <summary>The text key of the display name.</summary>
        public string nameText = "";
        public string emptySprite = "";
        public string completeSprite = "";
        public string lockSprite = "";

        /// <summary>The background of levels and of loading while this is the player's area.</summary>
        public string backgroundSprite = "";
    }

    /// <summary>The prices and rewards of an area.</summary>
    public sealed class AreaGameInfo
    {
        /// <summary>
        /// The star cost of each stage, three for each of the five buildings. A stage with -1 is built together with the next.
        /// </summary>
        public int[] buildCost = [];

        /// <summary>The stars that all areas up to this one cost.</summary>
        public int totalStar;

        /// <summary>The style of building: 0 is short and lets purchases overlap, 1 is long and takes one at a time.</summary>
        public int assetVersion;
        public DynamicRewards rewards_Dynamic;

        public CommonReward[] rewards => rewards_Dynamic.GetRewards();
    }
}

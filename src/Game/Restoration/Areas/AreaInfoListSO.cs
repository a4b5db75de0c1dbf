namespace Gemvault.Restoration;

/// <summary>The home areas, in the order in which the player restores them.</summary>
public sealed class AreaInfoListSO
{
    public AreaInfo[] areaInfos = [];
    public AreaGameInfo[] areaGameInfos = [];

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

    /// <summary>The prices of an area.</summary>
    public sealed class AreaGameInfo
    {
        /// <summary>
        /// The star cost of each stage, three for each of the five buildings. A stage with -1 is built together with the next.
        /// </summary>
        public int[] buildCost = [];

        /// <summary>The stars that all areas up to this one cost.</summary>
        public int totalStar;
    }
}

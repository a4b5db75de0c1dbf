namespace Gemvault.Restoration;

/// <summary>The home areas, in the order in which the player restores them.</summary>
public sealed class AreaInfoListSO
{
    public AreaInfo[] areaInfos = [];
    public AreaGameInfo[] areaGameInfos = [];

    /// <summary>The names and pictures of an area.</summary>
    public sealed class AreaInfo
    {
        public string name = "",
            abName = "",
            configName = "";
        public bool localLoad;

        /// <summary>The key of the name that players read.</summary>
        public string nameText = "";
        public string emptySprite = "",
            completeSprite = "",
            lockSprite = "";

        /// <summary>The background of levels and of loading while this is the player's area.</summary>
        public string backgroundSprite = "";
    }

    /// <summary>The prices of an area.</summary>
    public sealed class AreaGameInfo
    {
        /// <summary>Stars for each stage: three for each of the five buildings. -1 is a stage that comes with the next one.</summary>
        public int[] buildCost = [];

        /// <summary>The stars that all areas up to this one cost.</summary>
        public int totalStar;
    }
}

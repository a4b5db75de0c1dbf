namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>The events that the current level counts for, as of its start.</summary>
    public sealed class EventGameData
    {
        public bool collectActive;

        /// <summary>The id of the piece that the collect event counts.</summary>
        public int collectPropId;
        public bool oneToOneActive;
        public bool caveVentureActive;
        public int caveVentureCurLevel;
    }

    /// <summary>The coins earned and pieces cleared in the current level.</summary>
    public sealed class GameData
    {
        public int newCoins;
        public Dictionary<int, int> clearedPiecesDic = [];
    }
}

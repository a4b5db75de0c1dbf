namespace Gemvault.Player;

public sealed partial class UserDataManager
{
    /// <summary>The events that the running level feeds, as they stood when it was started.</summary>
    public sealed class EventGameData
    {
        public bool collectActive;

        /// <summary>The piece that the collect event wants.</summary>
        public int collectPropId;
        public bool oneToOneActive;
        public bool caveVentureActive;
        public int caveVentureCurLevel;
    }

    /// <summary>What the running level has brought so far.</summary>
    public sealed class GameData
    {
        public int newCoins;
        public Dictionary<int, int> clearedPiecesDic = [];
    }
}

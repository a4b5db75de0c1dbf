using Gemvault.Interface;

namespace Gemvault.Shop;

/// <summary>When the weekend and festival offers open, and how the stalls of the offers look.</summary>
public sealed class OfferSettings
{
    public Pacing FestivalBundleEvent = new() { unlockLevel = 46 };
    public Pacing WeekendBundleEvent = new() { unlockLevel = 100 };

    /// <summary>By the name that the stall's pictures end with.</summary>
    public Dictionary<string, StallLook> stalls = [];

    /// <summary>When an offer opens, and when its popup is due.</summary>
    public sealed class Pacing
    {
        /// <summary>The offer opens when the next level is above this one.</summary>
        public int unlockLevel;

        /// <summary>The wins since the game was started from which a popup that had to wait is due.</summary>
        public int nextShowPopupWinTime = 1;
    }

    /// <summary>The colours and decorations of one stall.</summary>
    public sealed class StallLook
    {
        public Hue ribbon;

        /// <summary>The colour of the stall's front, for the outline of its text.</summary>
        public Hue front;

        /// <summary>The particle style of what falls in the arch.</summary>
        public string weather = "";
        public bool hasHat = true;
    }
}

using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>One festival of one year.</summary>
public sealed class FestivalConfigSO
{
    /// <summary>Its window, in unix seconds.</summary>
    public long startTime;
    public long endTime;
    public string popupName = "";

    /// <summary>The look of its page: a key of <see cref="OfferSettings.stalls"/>.</summary>
    public string stall = "";

    /// <summary>The picture of its home button.</summary>
    public string protoDisplayer = "";
    public EProductKey productKey;
    public string produceNameKey = "";
    public string? shopIcon;
    public string? shopBg;

    /// <summary>The colour of the name on its shop card, as "#rrggbb".</summary>
    public string? nameFontMat;
    public string logName = "";

    /// <summary>The local dates on each of which its popup is shown once.</summary>
    public FestivalDay[] festivalDays = [];
}

/// <summary>A local date.</summary>
public readonly record struct FestivalDay(int year, int month, int day);

/// <summary>All festivals. Saved games remember positions in this list.</summary>
[ConfigFile(nameof(FestivalConfigSO))]
public sealed class FestivalList : List<FestivalConfigSO>;

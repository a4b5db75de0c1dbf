using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The daily gift of unlimited lives for a player who has none left.</summary>
public sealed class GetFreeLifeTimePopup()
    : LifeGiftPopup(new Ribbon(Hue.Purple, "GetFreeLifeTimePopup_Title"), "GetFreeLifeTimePopup_Text");

using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Offers one booster or prop for coins.</summary>
public partial class BuyItemPopupDisplayer : PopupPage
{
    /// <summary>The item that is offered: 0 to 2 are start boosters, 3 to 6 are props.</summary>
    public static int itemID
    {
        get => Stage.Current.Get<Offer>().Item;
        set => Stage.Current.Get<Offer>().Item = value;
    }

    private sealed class Offer
    {
        public int Item { get; set; }
    }
}

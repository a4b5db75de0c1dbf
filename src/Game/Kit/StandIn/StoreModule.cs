/*
 * Plays the store's side of a purchase: init sets the known product ids, startBilling opens a
 * card, and the card's answer leads to EndPurchase. A bought id stays in the kit's saved state
 * until Consume removes it, so a restore query can report it again after a restart. Results go out
 * as kit messages, while prices and the currency are returned by Get.
 */
using System.Globalization;

namespace Gemvault.Kit;

/// <summary>A test store that charges nothing. Its prices are the catalogue's.</summary>
internal sealed class StoreModule(DesktopKit kit) : IKitModule
{
    private const int NotOwned = 8;

    /// <summary>
    /// Empty until init, so before that startBilling reports an unknown product and getLocalPrice
    /// gives an empty string.
    /// </summary>
    private string[] productIds = [];

    /// <summary>
    /// Derived from the saved counter, so it changes as soon as the counter does. A restore reports
    /// this one id for the whole list.
    /// </summary>
    private string LastOrderId => $"desk-{kit.State.orders}";

    public bool Run(string method, object[] args)
    {
        switch (method, args)
        {
            case ("init", [DesktopKit.Activity, string ids]):
                productIds = ids.Split('&', StringSplitOptions.RemoveEmptyEntries);
                break;
            case ("queryInappProductDetails", []):
                kit.Send("OnQueryProductDetailsSuccess");
                break;
            case ("queryInappStates", []):
                var unconsumed = kit.State.unconsumed;
                kit.Send("OnHandleRestoreSuccess", string.Join('&', unconsumed), unconsumed.Count > 0 ? LastOrderId : "");
                break;
            case ("startBilling", [string id]) when productIds.Contains(id):
                new StoreCard(GameSDKConfig.Instance.GetProductInfoByPid(id), Price(id, true)).Open(isBought => EndPurchase(id, isBought));
                break;
            case ("startBilling", [string id]):
                kit.Send("OnHandlePurchaseFailed", id, BillingSdk.UnknownProduct);
                break;
            case ("handleConsumePurchase", [string id]):
                Consume(id);
                break;
            default:
                return false;
        }
        return true;
    }

    public object? Get(string method, object[] args) =>
        (method, args) switch
        {
            ("getLocalPrice", [string id, bool hasSymbol]) => productIds.Contains(id) ? Price(id, hasSymbol) : "",
            ("getCurrencyCode", []) => "USD",
            _ => null,
        };

    private static string Price(string id, bool hasSymbol) =>
        GameSDKConfig.Instance.GetProductInfoByPid(id).price.ToString(hasSymbol ? "$0.00" : "0.00", CultureInfo.InvariantCulture);

    private void EndPurchase(string id, bool isBought)
    {
        if (!isBought)
        {
            kit.Send("OnHandlePurchaseFailed", id, BillingSdk.Cancelled);
            return;
        }
        // The counter rises before the id is read: with 4 orders so far, this purchase reports
        // desk-5. Saving comes before the message, so the purchase is stored when success is
        // announced.
        kit.State.orders++;
        kit.State.unconsumed.Add(id);
        kit.State.Save();
        kit.Send("OnHandlePurchaseSuccess", id, LastOrderId);
    }

    private void Consume(string id)
    {
        // Removes a single entry, so a product bought twice has to be consumed twice.
        if (!kit.State.unconsumed.Remove(id))
        {
            kit.Send("OnHandleConsumePurchaseFailed", id, NotOwned);
            return;
        }
        kit.State.Save();
        kit.Send("OnHandleConsumePurchaseSuccess", id);
    }
}

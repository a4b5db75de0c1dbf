using System.Globalization;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>A buy button with the store's price. Until the store has named one, a grey loading button stands in its place.</summary>
public sealed class PriceButton : Node
{
    public PriceButton(Vector2 size, Action buy)
    {
        Size = size;
        buyBtn = new TextButton(Hue.Green)
        {
            Name = "Buy",
            Size = size,
            clickEvent = buy,
        };
        loadBtn = new TextButton(Hue.Grey)
        {
            Name = "Loading",
            Size = size,
            IsTouchable = false,
            Children = { new Spinner { Position = size / 2 - new Vector2(14) }.FitInto(size.Y * 0.46f) },
        };
        Children.Add([buyBtn, loadBtn]);
    }

    public TextButton buyBtn { get; }

    public TextButton loadBtn { get; }

    /// <summary>The store's saved price text; empty while there is none.</summary>
    public static string LocalPrice(Product product) => UserDataManager.Instance.GetLocalPriceByKeyId(product.id);

    /// <summary>Shows the store's price, or else the loading button with the catalogue's.</summary>
    public void Show(Product product) => Show(LocalPrice(product), string.Create(CultureInfo.InvariantCulture, $"${product.price}"));

    /// <summary>Shows the buy button with a caption, or the loading button if that is empty.</summary>
    public void Show(string caption, string loadingCaption = "…")
    {
        buyBtn.Text = caption;
        buyBtn.IsActive = caption.Length > 0;
        loadBtn.Text = loadingCaption;
        loadBtn.IsActive = !buyBtn.IsActive;
    }
}

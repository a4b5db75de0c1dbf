/*
 * Lays out a product's name, id and price on a card with a cancel and a buy button, and leaves the
 * answer to KitCard.
 */
using Gemvault.Player;

namespace Gemvault.Kit;

/// <summary>Asks whether to buy a product, and says that no money is charged.</summary>
public sealed class StoreCard : KitCard
{
    /// <summary>
    /// This is -352 + 36 = -316, the left edge of the texts; the price ends at the mirrored 316.
    /// </summary>
    private const float Inside = Left + 36;

    public StoreCard(Product product, string price)
        : base("kit/bag", "Kit_Store_Title", "Kit_Store_Note", 720)
    {
        var line = Color.Hex("#dde2ec");
        var id = Text(null, 26, Color.Hex("#7d889f"), Inside, -389);
        // Set as plain text because the id is not a localization key, which is why Text got null.
        id.Text = product.id;
        // The white plate is 8 smaller than the one before it, which leaves a frame 4 wide.
        Content.Children.Add([
            Plate(line, new(ContentWidth, 240), 0, -406),
            Plate(Color.White, new(ContentWidth - 8, 232), 0, -406),
            Text(product.nameLocalKey, 42, Ink, Inside, -342),
            id,
            new Sprite("")
            {
                Size = new(-2 * Inside, 3),
                Y = -426,
                Tint = line,
            },
            Text("Kit_Price_Label", 32, FaintInk, Inside, -476),
            new Label(price)
            {
                FontSize = 46,
                Style = new(Ink),
                Pivot = new(1, 0.5f),
                Position = new(-Inside, -476),
            },
        ]);
        AddButtons("Kit_Cancel_Button", "Kit_Buy_Button");
    }
}

/*
 * Draws one card from its parsed id, a show mode and the number of copies the player has. ShowMe
 * decides first whether the card counts as owned, and picture, frame, name and stars all follow
 * from that. A unit can be filled again with another card, because each call sets every part anew.
 */
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Events;

/// <summary>Where a card is shown.</summary>
public enum CardShowMode
{
    /// <summary>With its "new" mark, if it has one.</summary>
    Album,

    /// <summary>Without its stars, which the pack's page brings in.</summary>
    NewInPack,
    /// <summary>
    /// Counts as owned like NewInPack, but its stars have full size from the start.
    /// </summary>
    DuplicateInPack,
    /// <summary>
    /// Ownership depends on the copies alone, and no "new" mark is shown.
    /// </summary>
    Alone,
}

/// <summary>The face of a card, 200 x 240: its picture, name and stars, or an empty frame while it is missing.</summary>
public sealed class CardViewUnit : Node
{
    private const float StarDistance = 35;
    private const float TagY = -109;

    private readonly Sprite cardMainImage = new() { Size = new(180, 200), Y = 10 };
    private readonly Sprite backgroundImage = new();
    private readonly Sprite cardNameTagImage = new("cards/name_tag") { Y = TagY };
    private readonly Label cardName = new() { FontSize = 23 };
    /// <summary>
    /// Made only if debug mode is on when the unit is built; otherwise it stays null, and the later
    /// uses skip it.
    /// </summary>
    private readonly LightText? debugCountText = UserDataManager.DebugMode ? new(30) { Position = new(-66, -62) } : null;
    private readonly CardStar[] cardStars = [.. Enumerable.Range(0, CardInfo.StarLevels).Select(_ => new CardStar { Y = 117 })];

    public CardViewUnit()
    {
        Size = new(200, 240);
        Children.Add([cardMainImage, backgroundImage, cardNameTagImage, cardName, .. cardStars, newCardLabel]);
        if (debugCountText is not null)
            Children.Add(debugCountText);
    }

    public NewCardMark newCardLabel { get; } = new() { Position = new(76, 68) };

    /// <summary>
    /// Read from the picture's visibility, so it means something only after ShowMe. It is also true
    /// for a card shown from a pack of which no copy is recorded.
    /// </summary>
    public bool OwnedCard => cardMainImage.IsActive;

    /// <summary>The marks of as many stars as the card has.</summary>
    public IEnumerable<CardStar> Stars => cardStars.Where(star => star.IsActive);

    public void ShowMe(string cardFullID) => ShowMe(CardInfo.Parse(cardFullID), CardShowMode.Alone);

    public void ShowMe(CardInfo card, CardShowMode showMode)
    {
        // Looked up even for pack modes, where it does not decide ownership but still feeds the
        // debug text.
        int copies = CardCollectDataMgr.Instance.eventData.CopiesOf(card);
        // A queued pack may have outlived its album.
        bool isOwned = copies > 0 || showMode is CardShowMode.NewInPack or CardShowMode.DuplicateInPack;
        cardMainImage.IsActive = isOwned;
        cardMainImage.Picture = isOwned ? AssetBundleManager.Instance?.LoadCardSprite(card.cardFullID) : null;
        backgroundImage.Picture =
            !isOwned ? "cards/frame_none"
            : card.IsGolden ? "cards/frame_gold"
            : "cards/frame_owned";
        ShowName(card, isOwned);
        // New cards from a pack get stars of scale 0. They stay active, so Stars still returns
        // them for the pack's page to enlarge.
        ShowStars(card.Stars, isOwned, showMode == CardShowMode.NewInPack ? 0 : 1);
        newCardLabel.IsActive = showMode == CardShowMode.Album && CardCollectDataMgr.CheckNewCard(card.deckID, card.cardDeckID);
        debugCountText?.Text = $"{copies}";
    }

    private void ShowName(CardInfo card, bool isOwned)
    {
        var theme = CardCollectDataMgr.ThemeSO;
        int color = CardCollectDataMgr.DeckThemeColor(card.deckID);
        cardNameTagImage.IsActive = isOwned;
        cardNameTagImage.Tint = theme.colors[color];
        cardName.Style = isOwned ? theme.Ink(color) : theme.MissingCardInk();
        // An owned card has its name in one line on the tag; a missing one has no tag, so the name
        // moves to the middle of the empty frame, narrower and wrapped.
        cardName.Y = isOwned ? TagY + 3 : 10;
        cardName.MaxWidth = isOwned ? 176 : 152;
        cardName.Wraps = !isOwned;
        cardName.Key = $"Cards/{card.cardFullID}";
    }

    private void ShowStars(int count, bool isOwned, float scale)
    {
        foreach (var (index, star) in cardStars.Index())
        {
            star.IsActive = index < count;
            star.UpdateDisplay(isOwned);
            // Centres the active stars whatever their number: three stand at -35, 0 and 35, two at
            // -17.5 and 17.5. Those beyond the count are placed too, but stay hidden.
            star.X = (index - (count - 1) / 2f) * StarDistance;
            star.UniformScale = scale;
        }
    }
}

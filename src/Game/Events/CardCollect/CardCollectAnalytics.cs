/*
 * Builds the card album's analytics events and sends them to Firebase. Each public method turns
 * its arguments into key and value pairs for Log, which adds the fields shared by all events. Log
 * reads the season and round at the moment of the call, so an event has to be sent before the
 * state it reports on is changed.
 */
using System.Globalization;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Restoration;
using static Gemvault.Player.CardPackReward;

namespace Gemvault.Events;

/// <summary>The analytics events of the card album.</summary>
internal static class CardCollectAnalytics
{
    /// <summary>
    /// The zero-based pack level is added to this, so level 2 is sent as 101003.
    /// </summary>
    private const int OneStarPackType = 101001;

    public static void RoundStarted(CardCollectRecord album) =>
        Log("collection_start", ("collection_timeleft_days", DaysUntil(album, album.eventEndTime)));

    public static void DeckCompleted(int deckID) => Log("collection_set_complete", ("set_number", deckID + 1));

    /// <summary>
    /// Pack letters run from the best down: A reads the last slot of season_pack_open, E the fifth
    /// from the end. StartNewSeason clears the pack, card and level counts for each round, but the
    /// star total only for a new season, so collection_diamond_all can span both rounds.
    /// </summary>
    public static void AlbumCompleted(CardCollectRecord album) =>
        Log(
            "collection_complete",
            [
                ("collection_timeleft_days", DaysUntil(album, album.eventEndTime)),
                ("collection_time_days", DaysUntil(album, Stage.Current.Clock.Now)),
                ("collection_level_success", album.season_totlevel),
                .. "ABCDE".Select((letter, i) => ($"cardpack_amount_{letter}", (object)album.season_pack_open[^(i + 1)])),
                ("card_amount", album.drawCount),
                .. album.season_card_get.Select((count, level) => ($"card_amount_{level + 1}", (object)count)),
                ("collection_diamond_all", album.season_star_get),
            ]
        );

    /// <summary>
    /// EndCurrentEvent calls this before CloseSeason, which resets the season id to -1.
    /// </summary>
    public static void SeasonEnded(int stars) => Log("collection_end", ("diamond_coin_amount", stars));

    /// <summary>
    /// Pay passes the balance as it was before the chest's price is taken.
    /// </summary>
    public static void ChestOpened(int stars, int chestLevel) =>
        Log("collection_diamond_exchange", ("collection_diamond_amount", stars), ("diamond_exchange_type", chestLevel));

    /// <summary>
    /// A card drawn twice in one pack is new only the first time: two copies of an unowned card
    /// worth 3 stars give an amount of 6, but a get of 3.
    /// </summary>
    public static void PackOpened(OpenedPack pack, CardPackSource source)
    {
        var type = ("cardpack_type", (object)(OneStarPackType + pack.StarLevel));
        Log(
            "collection_cardpack_open",
            type,
            ("cardpack_diamond_amount", pack.Cards.Sum(entry => entry.Card.Stars)),
            ("cardpack_diamond_get", pack.Cards.Sum(entry => entry.IsNew ? entry.Card.Stars : 0)),
            ("cardpack_source", NameOf(source))
        );
        foreach (var (card, isNew) in pack.Cards)
            Log("collection_card_get", [type, .. Describe(card), ("card_new", isNew ? 1 : 0)]);
    }

    public static void CardDeckViewLog(int deckID) => Log("collection_cardset_click", ("set_number", deckID + 1));

    public static void CardViewLog(string cardFullID) => Log("collection_card_click", Describe(CardInfo.Parse(cardFullID)));

    private static (string, object)[] Describe(CardInfo card) =>
        [("card_id", int.Parse(card.cardFullID, CultureInfo.InvariantCulture)), ("card_level", card.Stars)];

    private static string NameOf(CardPackSource source) =>
        source switch
        {
            CardPackSource.build_ => $"{source}{UserDataManager.CurrentSceneID}",
            CardPackSource.save_ => $"{source}{BuildEventDataMgr.Instance.EventData.sceneID}",
            _ => $"{source}",
        };

    /// <summary>
    /// The day of entry counts as 1, and part days are cut off: 36 hours after it gives 1 + 1 = 2.
    /// The second round keeps the first round's entry time.
    /// </summary>
    private static int DaysUntil(CardCollectRecord album, long time) => (int)((time - album.playerEnterTime) / TimeSpan.SecondsPerDay) + 1;

    private static void Log(string name, params (string Key, object Value)[] details)
    {
        var parameters = new Dictionary<string, object?>
        {
            ["user_type"] = UserDataManager.LogEventUserType(),
            ["user_level"] = UserDataManager.NextLevelID,
            ["collection_season_id"] = CardCollectDataMgr.SeasonID,
            ["collection_round"] = CardCollectDataMgr.Round + 1,
        };
        // Assigning by key lets a detail replace a shared field of the same name, where Add would
        // throw.
        foreach (var (key, value) in details)
            parameters[key] = value;
        FirebaseSdk.LogEvent(name, parameters);
    }
}

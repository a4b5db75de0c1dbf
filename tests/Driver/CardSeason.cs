using Gemvault.Events;

namespace Gemvault.Testing;

/// <summary>A running card album, for tests of whatever gives card packs.</summary>
public static class CardSeason
{
    /// <summary>Keeps the album and its popups away from a test that has the kit attached.</summary>
    public static void KeepLocked() => Foundation.Configs.Get<CardCollectEventConfigSO>().unlockLevel = int.MaxValue;

    /// <summary>Starts a season of 25 days for the loaded player, without a kit. Its starting pack counts as shown.</summary>
    public static CardCollectRecord Start(int id = 1)
    {
        var album = CardCollectDataMgr.Instance;
        album.eventData.state = ECardCollectEventState.WaitForNext;
        album.eventData.nextSeasonID = id;
        album.eventData.nextEventEndTime = Stage.Current.Clock.Now + 25 * TimeSpan.SecondsPerDay;
        album.StartNewSeason();
        CardCollectDataMgr.PackQueue.Clear();
        DrawCardPopup.Mode = DrawCardPopup.DisplayMode.Standard;
        return album.eventData;
    }
}

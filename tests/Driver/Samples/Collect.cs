/*
 * Shows the collect event at chosen boxes and piece counts. GoHome sets the progress, records a
 * win and loads the home screen; Open adds a popup for a still page, while Arrive starts the
 * event's own sequence. Still pages pass no won pieces, and arrivals start with zero pieces in
 * their box, so the two kinds don't mix.
 */
using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Testing.Samples;

/// <summary>The screens of the collect event.</summary>
public static class Collect
{
    public static void Home(Driver driver) => GoHome(driver, box: 6, pieces: 64);

    public static void Invitation(Driver driver) => Open(driver, box: 0, pieces: 0, CollectPages.Invitation);

    public static void BombInvitation(Driver driver)
    {
        Invitation(driver);
        // The new event starts while the invitation is already open, so the open popup has to
        // react to it within one step.
        CollectDataMgr.Instance.StartNewEvent();
        driver.Step();
    }

    public static void Foot(Driver driver) => Open(driver, box: 0, pieces: 12);

    public static void Trail(Driver driver) => Open(driver, box: 6, pieces: 64);

    public static void Top(Driver driver) => Open(driver, box: 23, pieces: 590);

    public static void Tip(Driver driver)
    {
        Trail(driver);
        driver.Tap("8");
        driver.Seconds(0.6f);
    }

    public static void Single(Driver driver) => Arrive(driver, box: 1, won: 50, seconds: 4.5f);

    public static void Chest(Driver driver) => Arrive(driver, box: 24, won: 990, seconds: 5.5f);

    public static void CardChest(Driver driver) => Arrive(driver, box: 14, won: 380, seconds: 5.5f, hasAlbum: true);

    /// <summary>The beginning of an arrival that passes four boxes; film it to see the bar fill.</summary>
    public static void Batch(Driver driver) => Arrive(driver, box: 0, won: 200, seconds: 0.5f);

    private static void GoHome(Driver driver, int box, int pieces, int won = 0, bool hasAlbum = false)
    {
        EventPlayer.LoadAtLevel(36);
        // The card season must start before the home screen loads, so that the arrival finds an
        // album.
        if (hasAlbum)
            CardSeason.Start();
        CollectRun.MoveTo(box, pieces);
        CollectRun.Clear(won);
        EventPlayer.RecordWin();
        driver.Clock.Skip(TimeSpan.FromHours(13.5));
        SampleHome.Open(driver);
        driver.Seconds(0.5f);
    }

    private static void Open(Driver driver, int box, int pieces, string page = CollectPages.Trail)
    {
        GoHome(driver, box, pieces);
        PopupManager.Show(page);
        driver.Seconds(1);
    }

    private static void Arrive(Driver driver, int box, int won, float seconds, bool hasAlbum = false)
    {
        GoHome(driver, box, pieces: 0, won, hasAlbum);
        // SampleHome.Open leaves out the arrival sequence, so the event's part of it is started by
        // hand. The wait then picks the moment that stays on the screen.
        Flow.Run(EventControlCenter.Get<CollectEvent>()!.OnSceneStart(default));
        driver.Seconds(seconds);
    }
}

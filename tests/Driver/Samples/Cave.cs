/*
 * Plays the cave challenge up to a chosen point and leaves the matching popup open. Unlock loads
 * the player and the home screen, Start begins the event and records wins, and Track opens the
 * track on top of that. Rules and Settlement continue from a track that is already open, so they
 * depend on its state and timing.
 */
using Gemvault.Events;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Testing.Samples;

/// <summary>The pages of the cave challenge.</summary>
public static class Cave
{
    private static CaveVentureDataMgr Model => CaveVentureDataMgr.Instance;

    public static void Invitation(Driver driver)
    {
        Unlock(driver);
        Show(driver, CaveVenturePages.Invitation, 1);
    }

    public static void Waiting(Driver driver)
    {
        Start(driver, wins: 0);
        // Settles the event that has just begun, so the invitation popup opens in a different
        // state from the one in Invitation.
        Model.SettleEvent(false);
        Show(driver, CaveVenturePages.Invitation, 1);
    }

    public static void Gathering(Driver driver)
    {
        Start(driver, wins: 0);
        Show(driver, CaveVenturePages.Gathering, 3.2f);
    }

    public static void Tutorial(Driver driver)
    {
        Start(driver, wins: 0, isGuided: true);
        CaveVenturePages.ShowTrack(true);
        driver.Seconds(1);
    }

    public static void Jump(Driver driver) => Track(driver, wins: 3, winFlag: true, seconds: 0.4f);

    public static void Lost(Driver driver) => Track(driver, wins: 1, winFlag: false, seconds: 4.2f);

    public static void Crossed(Driver driver) => Track(driver, wins: 7, winFlag: true, seconds: 4.8f);

    public static void Settlement(Driver driver)
    {
        Crossed(driver);
        driver.Tap("Close");
        driver.Seconds(4.5f);
    }

    public static void Rules(Driver driver)
    {
        Track(driver, wins: 0, winFlag: true, seconds: 0.3f);
        Show(driver, CaveVenturePages.Rules, 1.5f);
    }

    private static void Unlock(Driver driver)
    {
        EventPlayer.LoadAtLevel(56);
        SampleHome.Open(driver);
        driver.Clock.Skip(TimeSpan.FromSeconds(1));
    }

    private static void Start(Driver driver, int wins, bool isGuided = false)
    {
        Unlock(driver);
        // Tutorial leaves this step unsaved, so that the guide is still to come when the track
        // opens.
        if (!isGuided)
            UserDataManager.Instance.SaveGuideStep(GuideModelKey.CaveVentureGuide, 2);
        Model.StartEvent();
        for (int i = 0; i < wins; i++)
        {
            // Called before each win and not after it, so the last win is still waiting to be
            // shown when the loop ends.
            Model.ShowFinished();
            EventPlayer.RecordWin();
        }
    }

    private static void Track(Driver driver, int wins, bool winFlag, float seconds)
    {
        Start(driver, wins);
        // Without a new win to play, the last recorded one is marked as shown too.
        if (!winFlag)
            Model.ShowFinished();
        CaveVenturePages.ShowTrack(winFlag);
        driver.Seconds(seconds);
    }

    private static void Show(Driver driver, string page, float seconds)
    {
        PopupManager.Show(page, overlap: true);
        driver.Seconds(seconds);
    }
}

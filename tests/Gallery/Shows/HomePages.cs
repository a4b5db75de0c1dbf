/*
 * Opens the popups of the home screen over a player with known data. Nearly all scenes go through
 * AtHome, which fills in the shared user data, lets a callback change it, loads the home scene and
 * then shows the page by name. The page comes back to the caller, who can cast it to set a reward
 * or title, or go on by taps. Scenes also build on each other: RateUsThanks runs RateUsReason,
 * which runs RateUs. AlbumFrames stands apart and returns a plain node.
 */
using Gemvault.App;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Gallery.Shows;

/// <summary>The popups of the home screen.</summary>
public static class HomePages
{
    /// <summary>The counter of lives while some are gone.</summary>
    public static void Lives(Driver driver) => AtHome(driver, LoseLives(3));

    /// <summary>
    /// Five lives are used up here, against three in the scene above, before the popup opens.
    /// </summary>
    public static void BuyLife(Driver driver) => AtHome(driver, LoseLives(5), "BuyLifePopup");

    /// <summary>The free refill is on cooldown.</summary>
    public static void BuyLifeLater(Driver driver)
    {
        // AtHome returns null only when no page is named, so with a name given the result can be
        // cast and used.
        var page = (BuyLifePopupDisplayer)
            AtHome(
                driver,
                data =>
                {
                    // LoseLives only builds an action, so it is called a second time with the data
                    // to make it run here.
                    LoseLives(3)(data);
                    // Belongs in the callback, because the cooldown must be running before the
                    // popup reads it.
                    data.lifeFreeCooldownTime.ResetTime(14000);
                },
                "BuyLifePopup"
            )!;
        page.SetHomeTitle();
    }

    [Film(12, 10)]
    public static void FreeLifeFilm(Driver driver)
    {
        var page = (GetFreeLifeTimePopup)AtHome(driver, LoseLives(5), "GetFreeLifeTimePopup")!;
        // The page is shown without its content, so the reward is handed over once AtHome has
        // returned it.
        page.SetReward(new(RewardType.lifeTime, 30), UserDataManager.GetFreeLiveCurDay);
        // With the second that AtHome waits after showing the page, it has been up for about 2.2
        // seconds when the tap comes.
        driver.Seconds(1.2f);
        driver.Tap(Vector2.Zero);
    }

    /// <summary>In a level the page has a counter of its own.</summary>
    [Film(12, 14)]
    public static void FreeLifeInLevel(Driver driver)
    {
        LevelPlayer.Enter(driver, 8).Wait();
        // Replaced after the level has been entered, as entering with a fresh life object could
        // turn out differently.
        UserDataManager.Instance.userData.life = new();
        // Shown directly, because AtHome would load the home scene and leave the level.
        var page = (GetFreeLifeTimePopup)driver.Await(PopupManager.ShowPopPageAsync("GetFreeLifeTimePopup"))!;
        page.SetReward(new(RewardType.lifeTime, 30), UserDataManager.GetFreeLiveCurDay);
        driver.Seconds(1.2f);
        driver.Tap(Vector2.Zero);
    }

    public static void FreeLife(Driver driver)
    {
        var page = (GetFreeLifeTimePopup)AtHome(driver, LoseLives(5), "GetFreeLifeTimePopup")!;
        page.SetReward(new(RewardType.lifeTime, 30), UserDataManager.GetFreeLiveCurDay);
        driver.Seconds(1.2f);
    }

    public static void Profile(Driver driver) => AtHome(driver, SetSampleProfile, "ProfilePopup");

    /// <summary>A player of the champions league, who has the gold pass.</summary>
    public static void ProfileChampion(Driver driver)
    {
        AtHome(
            driver,
            data =>
            {
                // Goes first, so that the theme set after it stays even if the sample profile
                // comes to set one too.
                SetSampleProfile(data);
                data.themeID = 2;
                // This and the league's state live in their own managers and not in the player
                // data, but they too must be set before the page is built.
                BattlePassDataMgr.Instance.IsAdvanced = true;
                ChampionsLeagueDataMgr.Instance.activityState = EChampionsLeagueState.InActivity;
            },
            "ProfilePopup"
        );
    }

    public static void ProfileFirst(Driver driver) => AtHome(driver, null, "ProfilePopup");

    /// <summary>The player has just been given a name.</summary>
    public static void ProfileEditFirst(Driver driver)
    {
        ProfileFirst(driver);
        // Back is pressed twice from the first profile page, and the scene rests on what is left
        // on top after that.
        driver.Press(Key.Back);
        driver.Press(Key.Back);
        driver.Seconds(1);
    }

    public static void ProfileEdit(Driver driver) => AtHome(driver, SetSampleProfile, "ProfileEditPopup");

    public static void ProfileEditFrame(Driver driver)
    {
        AtHome(driver, SetSampleProfile, "ProfileEditPopup");
        driver.Tap("ProfileEditPopup_Frame_Tab");
        driver.Seconds(0.5f);
        // Takes the sixth frame button on the screen, counted from zero. ElementAt throws if fewer
        // are shown, so the frame tab needs its half second first.
        driver.Tap(driver.Shown().OfType<ProfileEditFrameButton>().ElementAt(5));
        driver.Seconds(0.5f);
    }

    public static void ProfileEditTheme(Driver driver)
    {
        AtHome(driver, SetSampleProfile, "ProfileEditPopup");
        driver.Tap("ProfileEditPopup_Theme_Tab");
        driver.Seconds(0.5f);
    }

    public static void Name(Driver driver) => AtHome(driver, SetSampleProfile, "NameEditPopup");

    public static void Settings(Driver driver)
    {
        // The addresses go in before the page is opened, so the page can find them; SettingsPlain
        // leaves this step out.
        SetSampleAddresses();
        AtHome(driver, data => data.vibrationOn = false, "SettingPopup");
    }

    /// <summary>Without addresses.</summary>
    public static void SettingsPlain(Driver driver) => AtHome(driver, null, "SettingPopup");

    public static void Language(Driver driver)
    {
        AtHome(driver, null, "SettingPopup");
        // The entry is named after the language in use, so the scene works whatever language the
        // stage starts in. Tapping it opens the list from which French is then picked.
        driver.Tap($"Language_{driver.Stage.Texts.Language}");
        driver.Seconds(0.5f);
        driver.Tap("Language_fr");
        driver.Seconds(0.5f);
    }

    public static void RateUs(Driver driver)
    {
        SetSampleAddresses();
        AtHome(driver, null, "RateUsPopup");
        driver.Tap("Star 4");
        driver.Seconds(1);
    }

    public static void RateUsReason(Driver driver)
    {
        RateUs(driver);
        // Needs the four stars chosen in RateUs, since the reasons are asked for after a rating
        // has been given.
        driver.Tap("RateUsPopup_Rate_Button");
        driver.Seconds(0.5f);
        driver.Tap("RateUs_Suggest_3");
        driver.Seconds(0.5f);
    }

    public static void RateUsThanks(Driver driver)
    {
        RateUsReason(driver);
        driver.Tap("Continue_Button");
        driver.Seconds(0.5f);
    }

    /// <summary>
    /// Puts the links into the shared configs, where they are found by type. It has to run before
    /// the page that uses them opens.
    /// </summary>
    private static void SetSampleAddresses() =>
        Configs.Set(
            new Constants.ExternalLinks
            {
                TermsOfUseUrl = "https://example.org/terms",
                PrivacyPolicyUrl = "https://example.org/privacy",
                GooglePlayUrl = "https://example.org/store",
                SupportEmail = "help@example.org",
            }
        );

    /// <summary>
    /// Touches only the profile's fields, so the level, coins and stars from AtHome stay. It sets
    /// the name and clears defaultName together, so the name counts as one the player chose.
    /// </summary>
    private static void SetSampleProfile(UserDataManager.UserData data)
    {
        data.userName = "Granny Rose";
        data.defaultName = false;
        data.avatarID = 2;
        data.frameID = 2;
        data.firstTryWinNum = 19;
        data.longestWinStreak = 8;
        data.currentScene = 2;
    }

    /// <summary>
    /// The returned action ignores the data it is given and uses lives through the manager, whose
    /// user data is that same object when AtHome calls it. A count of zero changes nothing.
    /// </summary>
    private static Action<UserDataManager.UserData> LoseLives(int count) =>
        _ =>
        {
            for (int i = 0; i < count; i++)
                UserDataManager.Instance.UseLife();
        };

    /// <summary>Opens a page at home for a player at level 24.</summary>
    private static PopupPage? AtHome(Driver driver, Action<UserDataManager.UserData>? change = null, string? page = null)
    {
        Boot.RegisterAll();
        UserDataManager.Instance.InitCheck(false);
        var data = UserDataManager.Instance.userData;
        data.nextLevel = 24;
        data.coins = 2450;
        data.stars = 12;
        // Runs between the defaults and the load: late enough to override level 24, the coins and
        // the stars, early enough for the home screen to show the result.
        change?.Invoke(data);
        driver.Stage.Scenes.Load("HomeScene");
        driver.Seconds(1);
        // With no page named, the home screen stays as it is and null is returned. The second of
        // waiting that follows applies in both cases.
        var shown = page is null ? null : driver.Await(PopupManager.ShowPopPageAsync(page));
        driver.Seconds(1);
        return shown;
    }

    [Film(6, 24)]
    public static Node AlbumFrames()
    {
        var row = new Row { Spacing = 20 };
        // Shows frame 7 and frame 8 open, then frame 8 once more as locked, so the locked look
        // stands next to its open twin.
        foreach (var (frame, isLocked) in new[] { (7, false), (8, false), (8, true) })
        {
            // The lock is set before UpdateDisplay is called, so it is known when the frame is
            // drawn.
            var avatar = new AvatarDisplayer { IsFrameLocked = isLocked };
            avatar.UpdateDisplay(0, frame);
            row.Children.Add(avatar);
        }
        return new Node { Size = new(800, 280), Children = { row } };
    }
}

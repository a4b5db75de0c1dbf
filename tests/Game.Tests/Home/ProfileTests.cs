/*
 * Drives the profile popups by typing and tapping, then reads the result from UserDataManager, the
 * popup on top and the shown texts. Opening, typing and tapping go through the base fixture. A
 * test that needs the profile itself sets a user name first, because a player without one is led
 * to NameEditPopup. Two tests leave the fixture's scene aside: one initialises a frame button
 * directly, the other replaces the driver.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Home.Tests;

/// <summary>The player's name, avatar, frame and theme.</summary>
public sealed class ProfileTests : HomePageFixture
{
    /// <summary>
    /// In the order avatar, frame, theme, so (0, 0, 2) means that only the theme has changed.
    /// </summary>
    private static (int, int, int) Appearance =>
        (UserDataManager.UserAvatarID, UserDataManager.UserAvatarFrameID, UserDataManager.UserThemeID);

    /// <summary>
    /// A leading space and the second of two spaces are dropped silently, while one at the end
    /// stays during typing. "Jo-é7½" loses the hyphen and the é and warns, but ½ passes as a
    /// number. Thirteen letters are cut to twelve without a warning.
    /// </summary>
    [Theory]
    [InlineData(" Amy", "Amy", false)]
    [InlineData("A  m y ", "A m y ", false)]
    [InlineData("Jo-é7½", "Jo7½", true)]
    [InlineData("Abcdefghijklm", "Abcdefghijkl", false)]
    public void Names_are_plain_letters_numbers_and_single_spaces(string typed, string written, bool isWarned)
    {
        UserDataManager.SetUserName("Old");
        Open("NameEditPopup");
        Type(typed);
        driver.Seconds(0.3f);
        Assert.Equal(written, driver.Find<InputField>()!.Text);
        Assert.Equal(isWarned, driver.Find("A to Z and numbers only.") is not null);
    }

    [Fact]
    public void A_space_fits_only_between_two_letters()
    {
        UserDataManager.SetUserName("Old");
        Open("NameEditPopup");
        Type("Amy B");
        var field = driver.Find<InputField>()!;
        // Position 0 would give a leading space, and 3 and 4 lie on either side of the existing
        // space and would give a double one.
        foreach (int caret in new[] { 0, 3, 4 })
        {
            field.Caret = caret;
            Type(" ");
        }
        Assert.Equal("Amy B", field.Text);
    }

    /// <summary>
    /// "Jo " has three characters but only two letters, so it is rejected and the popup stays open.
    /// "Joe " is stored without its trailing space.
    /// </summary>
    [Theory]
    [InlineData("Jo ", "Old", "NameEditPopup")]
    [InlineData("Joe ", "Joe", "Home")]
    public void Only_a_name_of_three_letters_is_kept(string typed, string name, string page)
    {
        UserDataManager.SetUserName("Old");
        Open("NameEditPopup");
        Type(typed);
        driver.Press(Key.Enter);
        driver.Seconds(0.3f);
        Assert.Equal((name, page), (UserDataManager.UserName, Top));
        // After a rejected name the field keeps the keyboard focus.
        Assert.Equal(page == "NameEditPopup", driver.Stage.Input.FocusedField is not null);
    }

    /// <summary>
    /// Closing does not keep what was typed: the name is "Player" in both cases. Only
    /// DefaultUserName differs, false after an empty field and true after "Amy".
    /// </summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("Amy", true)]
    public void Who_closes_the_first_question_goes_on_to_the_profile_editor(string typed, bool isStillNew)
    {
        Open("ProfilePopup");
        Assert.Equal("NameEditPopup", Top);
        Type(typed);
        Tap("Close");
        Assert.Equal(("ProfileEditPopup", "Player", isStillNew), (Top, UserDataManager.UserName, UserDataManager.DefaultUserName));
    }

    [Theory]
    [InlineData("Yes", 2)]
    [InlineData("No", 0)]
    public void A_changed_profile_is_not_lost_unasked(string answer, int theme)
    {
        UserDataManager.SetUserName("Old");
        Open("ProfilePopup");
        Tap("Edit");
        Tap("Scenery");
        ChooseTheme(2);
        // Going back to the stored theme leaves nothing to save: NeedSave depends on the
        // difference from the stored profile, not on whether something was tapped.
        ChooseTheme(0);
        Assert.False(((ProfileEditPopupDisplayer)driver.Find("ProfileEditPopup")!).NeedSave());
        ChooseTheme(2);
        Tap("Close");
        Assert.Equal("CommonConfirmPopup", Top);
        Tap(answer);
        var click = Analytics.Log.Last("popup_module_click")!;
        Assert.Equal(answer == "Yes" ? "save" : "quit", click["popup_module_name"]);
        Assert.Equal(("ProfilePopup", (0, 0, theme)), (Top, Appearance));
    }

    /// <summary>
    /// With season -1, a frame of the second round is hidden in Round1 and appears in Round2. A
    /// frame of season 7 stays hidden although its round fits.
    /// </summary>
    [Theory]
    [InlineData(-1, false, ECardCollectEventState.Round1, true)]
    [InlineData(-1, true, ECardCollectEventState.Round1, false)]
    [InlineData(-1, true, ECardCollectEventState.Round2, true)]
    [InlineData(7, false, ECardCollectEventState.Round1, false)]
    public void Frames_of_the_album_show_while_they_can_be_won(int season, bool isSecondRound, ECardCollectEventState state, bool isThere)
    {
        CardCollectDataMgr.Instance.eventData.state = state;
        var frame = new ProfileEditFrameButton(
            new(1, ProfileEditFrameButton.FrameType.CardCollect, season, isSecondRound, "Profile_Frame_7_Lock")
        );
        frame.Init(new ProfileEditSubPage_Frame(), 0);
        Assert.Equal(isThere, frame.IsActive);
    }

    [Fact]
    public void A_locked_frame_tells_how_to_get_it_and_is_not_taken()
    {
        UserDataManager.SetUserName("Old");
        Open("ProfileEditPopup");
        Tap("Frame");
        // Relies on the order of the frames: the sixth one shown must be the frame of the gold
        // pass.
        driver.Tap(driver.Shown().OfType<ProfileEditFrameButton>().ElementAt(5));
        driver.Seconds(0.3f);
        Assert.Contains("This frame comes with the gold pass.", driver.Texts);
        Assert.False(((ProfileEditPopupDisplayer)driver.Find("ProfileEditPopup")!).NeedSave());
    }

    [Fact]
    public void The_statistics_count_what_was_won_in_every_event()
    {
        driver = new Driver();
        Testing.Samples.Profile.Veteran(driver);
        // Each line joins a unit's labels in child order, so the test fixes the numbers, the
        // captions and their sequence.
        var shown = driver
            .Find("ProfilePopup")!
            .SelfAndDescendants()
            .OfType<ProfileStatUnit>()
            .Select(unit => string.Join(' ', unit.Children.OfType<Label>().Select(label => label.Text)));
        Assert.Equal(
            [
                "48 Won at the first try",
                "42 Longest win streak",
                "4 Areas restored",
                "3 Chapters finished",
                "15 Card sets complete",
                "1 Albums complete",
                "5 Duels won",
                "6 Lava cave crossings",
                "2 Seasons won",
                "20 Most crowns in a season",
                "35 All crowns",
            ],
            shown
        );
        Assert.Empty(driver.Errors);
    }

    private void ChooseTheme(int theme)
    {
        string picture = Configs.Get<ProfileLook>().themeList[theme];
        // The same picture may also be shown elsewhere, so only sprites directly inside a
        // SimpleButton count, and the last of them is tapped. The scenery tab must be open.
        driver.Tap(driver.Shown().OfType<Sprite>().Last(sprite => sprite.Picture == picture && sprite.Parent is SimpleButton));
        driver.Seconds(0.2f);
    }
}

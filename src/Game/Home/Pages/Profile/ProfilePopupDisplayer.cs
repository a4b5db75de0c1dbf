/*
 * Presents the player's card and tables of statistics, and leads to the name and profile editors.
 * The constructor builds the layout once; each ShowMe fills it with current data, then sizes the
 * list to its content. Meanwhile AskNameAndEndTutorial runs as a separate flow, which may lay the
 * name popup over this page. On closing, HideMe brings the avatar on the home screen up to date.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The player's profile: name, avatar and statistics.</summary>
public sealed class ProfilePopupDisplayer : PopupPage
{
    /// <summary>Cuts through a row, so that the player sees that the list goes on.</summary>
    private const float TallestList = 786;

    private static readonly Vector2 cardSize = new(800, 356);

    private readonly ProfileStaticsConfigSO profileStaticsCfg = Configs.Get<ProfileStaticsConfigSO>();
    private readonly Sprite themeBgImage = new() { Size = cardSize };
    /// <summary>
    /// Only a strip 94 high of this picture is visible, cut out by the clipping node in
    /// StatsHeading. The picture is enlarged and moved down by 90, so the strip shows the part from
    /// 43 to 137 above the picture's centre.
    /// </summary>
    private readonly Sprite themeBgImage2 = new() { Size = cardSize * 1.1f, Y = -90 };
    /// <summary>
    /// The first lies behind the name and details on the card, the second behind the title of the
    /// statistics. ShowTheme gives both the same picture.
    /// </summary>
    private readonly Sprite[] themeLabelImages =
    [
        new()
        {
            Size = new(484, 280),
            X = 142,
            Alpha = 0.45f,
        },
        new() { Size = new(484, 100), UniformScale = 0.76f },
    ];
    private readonly AvatarDisplayer avatar = new();
    private readonly LightText userNameText = new(54) { MaxWidth = 320, Position = new(-38, 82) };
    private readonly ProfileNameColorController userNameColor;
    private readonly LightText startDateText = new(32) { MaxWidth = 400, Y = 22 };
    private readonly Counter levelCountText = new("ui/icon_areas") { Size = new(196, 68) };
    private readonly Counter starCountText = new("ui/icon_crown") { Size = new(196, 68) };
    private readonly GridLayout statParentTrans = Table();
    private readonly GridLayout starStatParentTrans = Table();
    private readonly Column stats;
    private readonly Scroll statsWindow;

    public ProfilePopupDisplayer()
    {
        Fit = BannerFit.BannerAndEdge;
        // The controller takes the label's present style as the usual one, so it must be created
        // before anything else recolours the name.
        userNameColor = new ProfileNameColorController(userNameText);
        var picture = new SimpleButton
        {
            Size = avatar.Size,
            X = -250,
            Children = { avatar },
            clickEvent = OpenEditor,
        };
        var plate = themeLabelImages[0];
        // Shares the plate's X, so everything inside is placed from the plate's centre. The name
        // reaches at most to -38 + 160 = 122, and the edit icon starts at 178 - 36 = 142, which
        // leaves a gap of 20.
        var details = new Node
        {
            X = plate.X,
            Children =
            {
                userNameText,
                new IconButton("ui/icon_edit", "ui/round_blue")
                {
                    Size = new(72, 72),
                    Position = new(178, 82),
                    clickEvent = () => PopupManager.Show("NameEditPopup", overlap: true),
                },
                startDateText,
                new Row
                {
                    Y = -74,
                    Spacing = 24,
                    Children = { levelCountText, starCountText },
                },
            },
        };
        themeBgImage.Children.Add([picture, plate, details]);
        stats = new Column { Spacing = 18, Children = { statParentTrans, starStatParentTrans } };
        statsWindow = new Scroll { Content = stats };
        Children.Add(
            new PopupPanel("ProfilePopup_Title")
            {
                Rows =
                {
                    themeBgImage,
                    new Node(),
                    StatsHeading(),
                    statsWindow,
                    new Node(),
                    new TextButton(Hue.Green, "ProfilePopup_Edit_Button") { Size = new(560, 150), clickEvent = OpenEditor },
                },
            }
        );
    }

    public override void ShowMe()
    {
        UpdateDisplay();
        base.ShowMe();
        // Not awaited, so the statistics below are filled in while the name popup may be open.
        Flow.Run(AskNameAndEndTutorial());
        RefreshStaticsInfos();
        RefreshStaticsChampsInfos();
        // Comes after both refreshes, because the height depends on the rows they add. A list 500
        // high gets a window of 500, and one 1200 high gets 786 and scrolls.
        statsWindow.Size = new(cardSize.X, Math.Min(stats.Height, TallestList));
    }

    public override async Flow HideMe()
    {
        // Runs before the page closes, so a newly saved avatar is already on the home screen when
        // that comes into view.
        HomeSceneUIManager.UpdateAvatar();
        await base.HideMe();
    }

    public void UpdateDisplay()
    {
        userNameText.Text = UserDataManager.UserName;
        // Set at each showing, since the constructor saw only the state of the pass at that time.
        userNameColor.ShowBattlePassColor(BattlePassDataMgr.Instance.IsAdvanced);
        var start = UserDataManager.FirstPlayTime;
        startDateText.Text = $"{LocalizationUtil.GetTextTableString("ProfilePopup_Since_Label")} {start.Month}/{start.Year}";
        // The overload without IDs also follows later changes while the avatar is shown, such as a
        // save in the editor.
        avatar.UpdateDisplay();
        ShowTheme(UserDataManager.UserThemeID);
        levelCountText.Value = UserDataManager.NextLevelID;
        // The crown counter appears only while the player is in the champion state; its value is
        // set either way.
        starCountText.IsActive = ChampionsLeagueDataMgr.Instance.BIsInChampionState();
        starCountText.Value = ChampionsLeagueDataMgr.Instance.WinPropCount;
    }

    public void RefreshStaticsInfos() => Refresh(statParentTrans, profileStaticsCfg.profileStaticsInfos);

    /// <summary>Shows the league's statistics, if the player has ever joined it.</summary>
    public void RefreshStaticsChampsInfos()
    {
        // The table is left unfilled until the player has joined, and its units are created at the
        // first showing after that.
        starStatParentTrans.IsActive = ChampionsLeagueDataMgr.Instance.BIsHasJoinedChamps;
        if (starStatParentTrans.IsActive)
            Refresh(starStatParentTrans, profileStaticsCfg.profileStaticsChampsInfos);
    }

    /// <summary>The title of the statistics, on a strip of the theme's sky.</summary>
    private Node StatsHeading() =>
        new()
        {
            Size = new(cardSize.X, 110),
            Children =
            {
                new Node
                {
                    Size = new(cardSize.X - 16, 94),
                    ClipsChildren = true,
                    Children = { themeBgImage2 },
                },
                new Sprite("ui/panel_outline") { Fill = Vector2.Zero },
                themeLabelImages[1],
                new LightText(42, "ProfilePopup_Stats_Title") { MaxWidth = 330 },
            },
        };

    private void ShowTheme(int id)
    {
        var look = Configs.Get<ProfileLook>();
        // An ID selects the background and its matching label from two separate lists, so both
        // lists need an entry for each theme.
        themeBgImage.Picture = look.themeList.FindSpriteByID(id);
        themeBgImage2.Picture = themeBgImage.Picture;
        foreach (var label in themeLabelImages)
            label.Picture = look.themeList_label.FindSpriteByID(id);
    }

    private static GridLayout Table() => new() { Columns = 2, Spacing = new(20, 18) };

    /// <summary>
    /// Creates units on the first call and reuses them afterwards: six infos add six units, and the
    /// next call only refreshes those. Units are never removed, which fits because each table is
    /// always given the same config array.
    /// </summary>
    private static void Refresh(GridLayout table, ProfileStaticsInfo[] infos)
    {
        for (int i = 0; i < infos.Length; i++)
        {
            // Units are added one at a time in order, so after this check a child with index i
            // exists. The cast below requires that nothing else is put into the table.
            if (i == table.Children.Count)
                table.Children.Add(new ProfileStatUnit());
            ((ProfileStatUnit)table.Children[i]).RefreshData(infos[i]);
        }
    }

    private static void OpenEditor() => PopupManager.Show("ProfileEditPopup");

    /// <summary>Asks for a name if the player has none yet, then ends the profile tutorial.</summary>
    private static async Flow AskNameAndEndTutorial()
    {
        // The tutorial goes on only after this call has finished, so a new player is asked for a
        // name before the tutorial ends.
        if (UserDataManager.DefaultUserName)
            await PopupManager.ShowPopPageAsync("NameEditPopup", overlap: true);
        // At an ordinary opening no tutorial is running, so nothing is ended or logged. The check
        // also guards the use of Instance below.
        if (!GuideManager.IsGuiding)
            return;
        GuideManager.Instance!.OverGuide(true);
        HomeSceneUIManager.LogTutorial("tutorial_complete", "profile");
    }
}

/*
 * Lets the player try out an avatar, a frame and a theme before storing them together. The three
 * tabs hold the pending choice in their activeButtonID, and UserDataManager holds the saved one. A
 * selection in a tab calls UpdateDisplay, which redraws the preview and compares the two. Each
 * ShowMe starts again from the saved values, so choices that were not saved are dropped. SaveMe
 * writes all three and closes the page.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>The profile editor: avatar, frame and theme. Changes apply only when they are saved.</summary>
public sealed class ProfileEditPopupDisplayer : PopupPage
{
    private static readonly Vector2 buttonSize = new(560, 150);

    private readonly UISpriteList themeList = Configs.Get<ProfileLook>().themeList;
    private readonly Sprite themeImage = new() { Size = new(720, 320) };
    private readonly AvatarDisplayer avatarDisplayer = new() { UniformScale = 0.9f, Y = 24 };
    private readonly LightText userNameText = new(46) { Y = -116, MaxWidth = 600 };
    /// <summary>
    /// The order of the keys must match the array of pages in the constructor, which is indexed by
    /// the tab number.
    /// </summary>
    private readonly TabBar tabs = new("ProfileEditPopup_Avatar_Tab", "ProfileEditPopup_Frame_Tab", "ProfileEditPopup_Theme_Tab")
    {
        Size = new(800, 92),
    };
    private readonly ProfileEditSubPage avatarPage;
    private readonly ProfileEditSubPage themePage;
    private readonly ProfileEditSubPage_Frame framePage = new();
    private readonly TextButton saveButton = new(Hue.Green, "Common_Save_Button") { Size = buttonSize };
    /// <summary>
    /// Stands in for the green button when there is nothing to save; UpdateDisplay keeps exactly
    /// one of the two active.
    /// </summary>
    private readonly TextButton graySaveButton = new(Hue.Grey, "Common_Save_Button") { Size = buttonSize, IsTouchable = false };
    private ProfileEditSubPage? currentPage;

    public ProfileEditPopupDisplayer()
    {
        avatarPage = new ProfileEditSubPage(3, Configs.Get<ProfileLook>().avatarList.Select((_, i) => AvatarButton(i)));
        themePage = new ProfileEditSubPage(2, themeList.Select(ThemeButton));
        ProfileEditSubPage[] pages = [avatarPage, framePage, themePage];
        foreach (var page in pages)
            page.OnSelectChange = UpdateDisplay;
        tabs.Changed = tab => ShowSubPage(pages[tab]);
        saveButton.clickEvent = SaveMe;
        themeImage.Children.Add([avatarDisplayer, userNameText]);
        Children.Add(
            new PopupPanel("ProfileEditPopup_Title") { Rows = { themeImage, tabs, pages, new Node(), saveButton, graySaveButton } }
        );
    }

    public override void ShowMe()
    {
        Init();
        base.ShowMe();
    }

    /// <summary>Selects the player's saved avatar, frame and theme.</summary>
    public void Init()
    {
        userNameText.Text = UserDataManager.UserName;
        avatarPage.activeButtonID = UserDataManager.UserAvatarID;
        framePage.activeButtonID = UserDataManager.UserAvatarFrameID;
        themePage.activeButtonID = UserDataManager.UserThemeID;
        // Reads the IDs of all three tabs, so they are set first. It also hands the avatar to the
        // frames tab.
        UpdateDisplay();
        // Init hides each tab, so the avatar tab can be shown only after these calls.
        avatarPage.Init();
        framePage.Init();
        themePage.Init();
        // Set before the tab bar is touched: if selecting tab 0 raises Changed, ShowSubPage finds
        // the page already current and returns.
        currentPage = avatarPage;
        avatarPage.ShowMe();
        tabs.Select(0);
    }

    public void UpdateDisplay()
    {
        avatarDisplayer.UpdateDisplay(avatarPage.activeButtonID, framePage.activeButtonID);
        themeImage.Picture = themeList.FindSpriteByID(themePage.activeButtonID);
        // The frames tab redraws its previews in its own ShowMe, so an avatar picked in the first
        // tab appears there when the player switches over.
        framePage.AvatarID = avatarPage.activeButtonID;
        saveButton.IsActive = NeedSave();
        graySaveButton.IsActive = !NeedSave();
    }

    /// <summary>
    /// Compares values, not whether anything was tapped. With (2, 0, 1) saved, choosing frame 3
    /// gives true, and going back to frame 0 gives false again.
    /// </summary>
    public bool NeedSave() =>
        (avatarPage.activeButtonID, framePage.activeButtonID, themePage.activeButtonID)
        != (UserDataManager.UserAvatarID, UserDataManager.UserAvatarFrameID, UserDataManager.UserThemeID);

    public void ShowSubPage(ProfileEditSubPage page)
    {
        if (page == currentPage)
            return;
        currentPage?.HideMe();
        currentPage = page;
        page.ShowMe();
    }

    /// <summary>
    /// Closes through CancelCall, not OnClickCloseBtn, so the question about unsaved changes is not
    /// asked.
    /// </summary>
    public void SaveMe()
    {
        UserDataManager.SaveProfile(avatarPage.activeButtonID, framePage.activeButtonID, themePage.activeButtonID);
        CancelCall();
    }

    /// <summary>
    /// Closes without writing anything, which makes it the "quit" answer as well as the last step
    /// of SaveMe.
    /// </summary>
    public void CancelCall() => Flow.Run(PopupManager.CloseCurrentPageAsync());

    public override void OnClickCloseBtn()
    {
        if (!NeedSave())
        {
            CancelCall();
            return;
        }
        var question = new ConfirmPopupParams
        {
            content = LocalizationUtil.GetTextTableString("Profile_Quit_Edit_Text"),
            okCall = SaveMe,
            cancelCall = CancelCall,
        };
        PopupManager.ShowConfirmPopup(question, "popup_editprofile_quit", "save", "quit");
    }

    private static SimpleButton AvatarButton(int avatarID)
    {
        var avatar = new AvatarDisplayer { UniformScale = 0.86f };
        // Passing IDs keeps this picture fixed; the overload without them would make it follow the
        // player's own avatar.
        avatar.UpdateDisplay(avatarID, 0);
        return new SimpleButton { Size = new(240, 230), Children = { avatar } };
    }

    private static SimpleButton ThemeButton(string picture) =>
        new() { Size = new(376, 182), Children = { new Sprite(picture) { Size = new(354, 158) } } };
}

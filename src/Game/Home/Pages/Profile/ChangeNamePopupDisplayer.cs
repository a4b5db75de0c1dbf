/*
 * Reads a name from an input field, tidies and checks it, and stores it through UserDataManager.
 * ShowMe prepares the texts for a first or a later naming, and firstflag carries that choice to
 * the closing code. Both the button and the field's submit run TrySaveName, which stores a valid
 * name and then closes through OnClickCloseBtn, the method that decides where the player goes
 * next.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>Asks the player for a name. The first time, it continues to the profile editor.</summary>
public sealed class ChangeNamePopupDisplayer : PopupPage
{
    private const int ShortestName = 3;

    private readonly PopupPanel panel = new();
    private readonly Heading askText = new(size: 46);
    private readonly InputField inputField = new() { Size = new(720, 120), Filter = UserNameValidator.Validate };
    private readonly Note oldName = new(size: 46) { Alpha = 0.45f };
    private readonly TextButton saveButton = new(Hue.Green) { Size = new(560, 150) };
    private bool firstflag;

    public ChangeNamePopupDisplayer()
    {
        saveButton.clickEvent = TrySaveName;
        inputField.Submitted = TrySaveName;
        inputField.Placeholder = oldName;
        panel.Rows.Add([new Node(), askText, inputField, new Node(), saveButton]);
        Children.Add(panel);
    }

    public override void ShowMe()
    {
        UpdateDisplay();
        base.ShowMe();
        inputField.Focus();
    }

    public void UpdateDisplay()
    {
        // Kept for the whole showing, because OnClickCloseBtn still needs it after TrySaveName has
        // stored a name.
        firstflag = UserDataManager.DefaultUserName;
        popup_name = firstflag ? "popup_entername" : "popup_changename";
        string kind = firstflag ? "NameEditPopup_First" : "NameEditPopup";
        panel.Ribbon.Title.Key = $"{kind}_Title";
        askText.Key = $"{kind}_Text";
        saveButton.Key = firstflag ? "NameEditPopup_First_Save_Button" : "Common_Save_Button";
        // The current name is only the placeholder, so saving an untouched field counts as too
        // short.
        inputField.Text = "";
        oldName.Text = UserDataManager.UserName;
    }

    /// <summary>Trims and collapses the spaces in a name; false when the result is too short.</summary>
    public static bool CheckName(ref string name)
    {
        // Splitting drops the empty pieces between spaces: "  Al   B " becomes "Al B" and passes
        // with 4 characters, while " A " becomes "A" and fails. The caller's variable is changed
        // even when the result is false.
        name = string.Join(' ', name.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        return name.Length >= ShortestName;
    }

    public void TrySaveName()
    {
        string name = inputField.Text;
        if (CheckName(ref name))
        {
            UserDataManager.SetUserName(name);
            OnClickCloseBtn();
        }
        else
        {
            PopupManager.PopupText(LocalizationUtil.GetTextTableString("NameEditPopup_TooShort_Text"));
            inputField.Focus();
        }
    }

    /// <summary>Closes the popup. The first time, a player who has entered no valid name is named "Player".</summary>
    public override void OnClickCloseBtn()
    {
        if (!firstflag)
        {
            base.OnClickCloseBtn();
            return;
        }
        string name = inputField.Text;
        // After TrySaveName the field still holds the valid name, so this second check passes and
        // the stored name is not replaced.
        if (!CheckName(ref name))
            UserDataManager.SetUserName("Player");
        PopupManager.Show("ProfileEditPopup", jumpTo: true);
    }

    public override async Flow HideMe()
    {
        UserDataManager.LevelLog.popup_name = "";
        await base.HideMe();
    }
}

using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>One row of the language list, labelled in its own language.</summary>
public sealed class LanguageItemToggle : ButtonBase
{
    private readonly ListRow row;

    public LanguageItemToggle(string locale, ToggleGroup group)
    {
        this.locale = locale;
        row = new ListRow(null, KeyOf(locale)) { Right = new Sprite("ui/radio_off").FitInto(68) };
        fg = new Sprite("ui/radio_on").FitInto(68);
        row.Right.Children.Add(fg);
        myToggle = new Toggle { IsTouchable = false, Group = group };
        myToggle.Changed += _ => OnToggleValueChange();
        Size = row.Size;
        Children.Add([row, myToggle]);
        OnToggleValueChange();
    }

    /// <summary>The code of the language.</summary>
    public string locale { get; }
    public Toggle myToggle { get; }

    /// <summary>Called when this language is chosen.</summary>
    public Action? clickEvent { get; set; }

    /// <summary>The radio mark, shown while this language is selected.</summary>
    private readonly Sprite fg;

    /// <summary>The text key of a language's native name.</summary>
    public static string KeyOf(string locale) => $"Language_{locale}";

    /// <summary>Selects this row if it is the player's language, and returns whether it is.</summary>
    public bool InitItemToggle()
    {
        if (locale != UserDataManager.LanguageName)
            return false;
        myToggle.IsOn = true;
        return true;
    }

    /// <summary>Switches the game to this language and saves the choice.</summary>
    public void LanguageChanged()
    {
        LocalizationUtil.LanguageChange();
        Stage!.Texts.Language = locale;
        UserDataManager.LanguageName = locale;
        HomeSceneUIManager.RefreshAreaDisplay();
    }

    protected override void OnPointerClick(Pointer pointer)
    {
        base.OnPointerClick(pointer);
        if (!CanClick())
            return;
        if (TimeCheck())
        {
            myToggle.IsOn = true;
            clickEvent?.Invoke();
            LanguageChanged();
        }
        PlayClick();
    }

    private void OnToggleValueChange()
    {
        fg.IsActive = myToggle.IsOn;
        if (fg.IsShown)
            fg.PlayMotion(Motion.Grow);
    }
}

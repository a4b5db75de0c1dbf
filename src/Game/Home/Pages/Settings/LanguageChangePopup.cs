/*
 * Lists the available languages as radio rows in one toggle group, built once in the constructor,
 * and selects the player's language each time the popup is shown.
 */
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The language selection popup.</summary>
public sealed class LanguageChangePopup : PopupPage
{
    private static readonly string[] order = ["en", "de", "fr", "es", "pt", "it"];

    private readonly ToggleGroup languageGroup = new();
    private readonly LanguageItemToggle[] languageItems;

    public LanguageChangePopup()
    {
        // IndexOf gives -1 for a locale missing from the order array, so such a language sorts
        // before "en", which has index 0.
        var locales = Stage.Current.Texts.Languages.OrderBy(locale => Array.IndexOf(order, locale));
        languageItems = [.. locales.Select(locale => new LanguageItemToggle(locale, languageGroup))];
        Children.Add(new PopupPanel("LanguageChangePopup_Title") { Rows = { languageItems } });
    }

    public override void ShowMe()
    {
        base.ShowMe();
        InitItems();
    }

    public void InitItems()
    {
        foreach (var item in languageItems)
        {
            if (item.InitItemToggle())
                break;
        }
    }
}

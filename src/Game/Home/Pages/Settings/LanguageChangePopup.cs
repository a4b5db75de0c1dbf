using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The languages that the game speaks.</summary>
public sealed class LanguageChangePopup : PopupPage
{
    private static readonly string[] order = ["en", "de", "fr", "es", "pt", "it"];

    private readonly ToggleGroup languageGroup = new();
    private readonly LanguageItemToggle[] languageItems;

    public LanguageChangePopup()
    {
        languageItems =
        [
            .. Stage
                .Current.Texts.Languages.OrderBy(locale => Array.IndexOf(order, locale))
                .Select(locale => new LanguageItemToggle(locale, languageGroup)),
        ];
        Children.Add(new PopupPanel("LanguageChangePopup_Title") { Rows = { languageItems } });
    }

    public override void ShowMe()
    {
        base.ShowMe();
        InitItems();
    }

    public void InitItems() => languageItems.FirstOrDefault(item => item.InitItemToggle());
}

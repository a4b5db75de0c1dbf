using Gemvault.Player;

namespace Gemvault.Foundation;

/// <summary>Looks up texts by key in the player's language.</summary>
public static class LocalizationUtil
{
    private const string TextTable = "Text";

    /// <summary>The text of a key with its arguments filled in; the key itself where there is none.</summary>
    public static string GetTextTableString(string key, params ReadOnlySpan<object> arguments) => Stage.Current.Texts.Get(key, arguments);

    public static string GetTableStringByTableName(string key, string tableName) =>
        GetTextTableString(tableName == TextTable ? key : $"{tableName}/{key}");

    /// <summary>Frees the texts of the language that the player is leaving.</summary>
    public static void LanguageChange() => Stage.Current.Texts.ClearCache();

    /// <summary>Applies the saved language. On the first start it saves the system's language as the player's choice.</summary>
    public static void InitLocalization()
    {
        var texts = Stage.Current.Texts;
        if (UserDataManager.LanguageName.Length == 0)
            UserDataManager.LanguageName =
                Stage.Current.Platform.Device.Languages.FirstOrDefault(texts.Languages.Contains) ?? texts.Language;
        texts.Language = UserDataManager.LanguageName;
    }
}

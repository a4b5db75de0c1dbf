namespace Gemvault.Foundation;

/// <summary>The words of the game by their keys, in the player's language.</summary>
public static class LocalizationUtil
{
    private const string TextTable = "Text";

    /// <summary>The text of a key with its arguments filled in; the key itself where there is none.</summary>
    public static string GetTextTableString(string key, params ReadOnlySpan<object> arguments) => Stage.Current.Texts.Get(key, arguments);

    public static string GetTableStringByTableName(string key, string tableName) =>
        GetTextTableString(tableName == TextTable ? key : $"{tableName}/{key}");

    /// <summary>Speaks the language that the player has chosen before, or keeps the machine's as their choice.</summary>
    public static void InitLocalization()
    {
        var texts = Stage.Current.Texts;
        texts.Language = UserDataManager.LanguageName;
        if (UserDataManager.LanguageName.Length == 0) UserDataManager.LanguageName = texts.Language;
    }
}

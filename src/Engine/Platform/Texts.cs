using System.Globalization;

namespace Gemvault.Engine;

/// <summary>The localized texts of assets/texts, looked up by key in the current language.</summary>
public sealed class Texts
{
    private readonly Assets assets;
    private readonly Log log;
    private readonly Dictionary<string, Dictionary<string, string>> tables = [];
    private readonly Dictionary<(string Language, string Key, int First, int Second), string> formatted = [];
    private string language = "en";
    private NumberFormatInfo? numbers;

    internal Texts(Assets assets, Log log)
    {
        this.assets = assets;
        this.log = log;
        Languages = [.. assets.List("texts").Where(name => name != "README")];
    }

    public event Action? Changed;

    /// <summary>The codes of the available languages.</summary>
    public IReadOnlyList<string> Languages { get; }

    public string Language
    {
        get => language;
        set
        {
            if (language == value || !Languages.Contains(value))
                return;
            language = value;
            numbers = null;
            Version++;
            Changed?.Invoke();
        }
    }

    /// <summary>Incremented at every language change, so that hidden labels can tell that their text is stale.</summary>
    public int Version { get; private set; }

    /// <summary>Forgets the tables in use; the next lookup fetches its own again.</summary>
    public void ClearCache() => tables.Clear();

    public bool Has(string key) => Table(language).ContainsKey(key);

    /// <summary>The formatted text of a key. An unknown key logs a warning and is returned itself.</summary>
    public string Get(string key, params ReadOnlySpan<object> arguments)
    {
        if (!Table(language).TryGetValue(key, out var text))
        {
            log.WarnOnce($"There is no text \"{key}\" in {language}.");
            return key;
        }
        return arguments.Length == 0 ? text : string.Format(Numbers, text, arguments);
    }

    /// <summary>Like <see cref="Get"/>, but formats each text only once. Countdowns ask far more often than they change.</summary>
    public string GetCached(string key, int first, int second)
    {
        if (!formatted.TryGetValue((language, key, first, second), out var text))
            formatted[(language, key, first, second)] = text = Get(key, first, second);
        return text;
    }

    /// <summary>The number format of the language, with its thousands separator.</summary>
    private NumberFormatInfo Numbers =>
        numbers ??= new NumberFormatInfo { NumberGroupSeparator = Table(language).GetValueOrDefault("Number_Separator", ",") };

    private Dictionary<string, string> Table(string code)
    {
        if (tables.TryGetValue(code, out var table))
            return table;
        table = ReadTable($"texts/{code}.json");
        tables[code] = table;
        return table;
    }

    private Dictionary<string, string> ReadTable(string file) =>
        assets.Cached(file, () => assets.ReadNeeded(file, Json.Read<Dictionary<string, string>>));
}

using System.Globalization;
using System.Text.Json;

namespace Gemvault.Engine;

/// <summary>The words of the game by key, in the chosen language.</summary>
public sealed class Texts
{
    private readonly Assets assets;
    private readonly Log log;
    private readonly Dictionary<string, Dictionary<string, string>> tables = [];
    private string language = "en";
    private NumberFormatInfo? numbers;

    internal Texts(Assets assets, Log log)
    {
        this.assets = assets;
        this.log = log;
        Languages = [.. assets.List("texts").Where(name => name != "README")];
    }

    public event Action? Changed;

    /// <summary>Codes of the languages that the game speaks.</summary>
    public IReadOnlyList<string> Languages { get; }

    public string Language
    {
        get => language;
        set
        {
            if (language == value || !Languages.Contains(value))
                return;
            (language, numbers) = (value, null);
            Version++;
            Changed?.Invoke();
        }
    }

    /// <summary>Grows with every change of the language, so that labels know when to look again.</summary>
    public int Version { get; private set; }

    public bool Has(string key) => Table(language).ContainsKey(key);

    /// <summary>The text of a key with its arguments filled in; the key itself where there is none.</summary>
    public string Get(string key, params ReadOnlySpan<object> arguments)
    {
        if (!Table(language).TryGetValue(key, out var text))
        {
            log.WarnOnce($"There is no text \"{key}\" in {language}.");
            return key;
        }
        return arguments.Length == 0 ? text : string.Format(Numbers, text, arguments);
    }

    /// <summary>How the language writes numbers: with its own sign between the thousands.</summary>
    private NumberFormatInfo Numbers =>
        numbers ??= new NumberFormatInfo { NumberGroupSeparator = Table(language).GetValueOrDefault("Number_Separator", ",") };

    private Dictionary<string, string> Table(string code)
    {
        if (tables.TryGetValue(code, out var table))
            return table;
        string text = assets.ReadText($"texts/{code}.json") ?? "{}";
        return tables[code] = JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? [];
    }
}

using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Gemvault.Engine;

/// <summary>
/// Reads and writes the game's JSON files. Unknown members are ignored, and missing ones keep the default of a new record.
/// </summary>
public static class Json
{
    internal static readonly JsonDocumentOptions Lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public static readonly JsonSerializerOptions Options = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyFields = true,
        IgnoreReadOnlyProperties = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        // The output goes into files, never into a web page. Only characters outside the basic plane are still escaped.
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepDefaultInsteadOfNull } },
        Converters =
        {
            new NumberConverter<int>(),
            new NumberConverter<long>(),
            new NumberConverter<float>(),
            new NumberConverter<double>(),
            new BoolConverter(),
            new EaseConverter(),
            new EnumConverter(),
            new ColorConverter(),
            new CurveConverter(),
            new Vector2Converter(),
            new Vector3Converter(),
        },
    };

    /// <summary>Deserializes a text; throws a <see cref="JsonException"/> if it does not fit the type.</summary>
    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(WithoutByteOrderMark(text), Options)
        ?? throw new JsonException($"There is no {typeof(T).Name} in the text.");

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, Options);

    /// <summary>
    /// Reads as much of a damaged record as possible. An invalid member keeps its default, an invalid dictionary entry is skipped, and
    /// the names of both are passed to <paramref name="lost"/>. Unknown members go into the record's extension data, if it has any.
    /// A missing or null member counts as lost only if it is <paramref name="required"/>. Throws if the text is not a JSON object.
    /// </summary>
    public static T Salvage<T>(string text, Action<string> lost, params string[] required)
        where T : class, new() => (T)Salvage(typeof(T), text, lost, required);

    /// <inheritdoc cref="Salvage{T}"/>
    public static object Salvage(Type type, string text, Action<string> lost, params string[] required)
    {
        using var document = JsonDocument.Parse(WithoutByteOrderMark(text).ToString(), Lenient);
        if (document.RootElement.ValueKind != JsonValueKind.Object)
            throw new JsonException($"The text holds no {type.Name}.");
        object result = Activator.CreateInstance(type)!;
        var unknown = document
            .RootElement.EnumerateObject()
            .DistinctBy(member => member.Name)
            .ToDictionary(member => member.Name, member => member.Value.Clone());
        var members = Options.GetTypeInfo(type).Properties;
        foreach (var member in members)
        {
            bool isPresent = document.RootElement.TryGetProperty(member.Name, out var value);
            if (required.Contains(member.Name) && (!isPresent || value.ValueKind == JsonValueKind.Null))
                lost(member.Name);
            if (!isPresent)
                continue;
            unknown.Remove(member.Name);
            if (member.Set is null)
                continue;
            try
            {
                member.Set(result, value.Deserialize(member.PropertyType, Options));
            }
            catch (JsonException) when (value.ValueKind == JsonValueKind.Object && member.Get?.Invoke(result) is IDictionary map)
            {
                SalvageEntries(map, value, entry => lost($"{member.Name}.{entry}"));
            }
            catch (JsonException)
            {
                lost(member.Name);
            }
        }
        var extensionData = members.FirstOrDefault(member => member.IsExtensionData);
        if (unknown.Count > 0)
            extensionData?.Set?.Invoke(result, unknown);
        return result;
    }

    private static void SalvageEntries(IDictionary map, JsonElement entries, Action<string> lost)
    {
        foreach (var entry in entries.EnumerateObject())
        {
            try
            {
                string singleEntry = $"{{{JsonSerializer.Serialize(entry.Name)}:{entry.Value.GetRawText()}}}";
                foreach (DictionaryEntry found in (IDictionary)JsonSerializer.Deserialize(singleEntry, map.GetType(), Options)!)
                    map[found.Key] = found.Value;
            }
            catch (JsonException)
            {
                lost(entry.Name);
            }
        }
    }

    private static ReadOnlySpan<char> WithoutByteOrderMark(string text) => text.AsSpan().TrimStart('\uFEFF');

    private static void KeepDefaultInsteadOfNull(JsonTypeInfo type)
    {
        foreach (var member in type.Properties)
        {
            if (member.IsSetNullable || member.PropertyType.IsValueType || member.Set is not { } set)
                continue;
            member.Set = (record, value) =>
            {
                if (value is not null)
                    set(record, value);
            };
        }
    }
}

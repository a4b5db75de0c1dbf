/*
 * Walks the parsed text and the serializer's metadata for the type side by side. Find starts at
 * the root, and Visit descends recursively, asking WritableProperty about each object member. The
 * whole walk fills one set, so the same misspelling in ten array items gives one path.
 */
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Gemvault.Foundation;

/// <summary>Finds the members of a JSON text that reading it into a type would ignore.</summary>
public static class UnknownMembers
{
    /// <summary>
    /// JsonDocument does not take Json.Options, so without these settings a comment or trailing
    /// comma would throw here.
    /// </summary>
    private static readonly JsonDocumentOptions Syntax = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    /// <summary>Returns paths such as "GameConfigSO.levelRewards.valeu", without array indices and dictionary keys.</summary>
    public static HashSet<string> Find(string json, Type type, string rootName)
    {
        using var document = JsonDocument.Parse(json, Syntax);
        HashSet<string> unknown = [];
        Visit(document.RootElement, type, rootName, unknown);
        return unknown;
    }

    private static void Visit(JsonElement value, Type type, string path, HashSet<string> unknown)
    {
        // A nullable struct's members are listed under its underlying type.
        var info = Json.Options.GetTypeInfo(Nullable.GetUnderlyingType(type) ?? type);
        // Other pairs, such as a null or a number, have no members to check and end the descent.
        switch (info.Kind, value.ValueKind)
        {
            case (JsonTypeInfoKind.Enumerable, JsonValueKind.Array):
                foreach (var item in value.EnumerateArray())
                    Visit(item, info.ElementType!, path, unknown);
                break;
            case (JsonTypeInfoKind.Dictionary, JsonValueKind.Object):
                foreach (var entry in value.EnumerateObject())
                    Visit(entry.Value, info.ElementType!, path, unknown);
                break;
            case (JsonTypeInfoKind.Object, JsonValueKind.Object):
                foreach (var member in value.EnumerateObject())
                {
                    // An unknown member is reported once and its content is not visited, having no
                    // type to compare with.
                    if (WritableProperty(info, member) is { } property)
                        Visit(member.Value, property.PropertyType, $"{path}.{property.Name}", unknown);
                    else
                        unknown.Add($"{path}.{member.Name}");
                }
                break;
        }
    }

    /// <summary>
    /// Names must match in case too. A property without a setter counts only if a constructor
    /// parameter fills it.
    /// </summary>
    private static JsonPropertyInfo? WritableProperty(JsonTypeInfo info, JsonProperty member) =>
        info.Properties.FirstOrDefault(property =>
            member.NameEquals(property.Name) && (property.Set is not null || property.AssociatedParameter is not null)
        );
}

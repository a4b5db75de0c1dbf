/*
 * Converts between JSON and the engine's numbers, booleans, enums, colours, curves and vectors,
 * reading several spellings of a value but writing a single form of it. The serializer calls Read
 * with the reader on a value's first token; Read chooses by token type and throws JsonException
 * for a form it does not accept. The enum factory builds a converter for each enum type, curves go
 * through private mirror types, and both vector converters share one reading loop. The converters
 * keep no state between calls.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Gemvault.Engine;

/// <summary>Reads 3.0 as 3 and null as 0, and clamps numbers that are out of range.</summary>
internal sealed class NumberConverter<T> : JsonConverter<T>
    where T : struct, INumber<T>, IUtf8SpanFormattable
{
    public override bool HandleNull => true;

    /// <summary>
    /// Whole numbers take the long path first because a double is exact only up to 2^53:
    /// 9007199254740993 would lose its last digit. TryGetInt64 refuses 3.0, so that goes through
    /// double and becomes 3. Saturating turns 300 into 255 for a byte, and 2.7 is cut to 2 for an
    /// int.
    /// </summary>
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType switch
        {
            JsonTokenType.Null => T.Zero,
            JsonTokenType.Number when reader.TryGetInt64(out long whole) => T.CreateSaturating(whole),
            JsonTokenType.Number => T.CreateSaturating(reader.GetDouble()),
            _ => throw new JsonException(),
        };

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
    {
        // Room for the longest long (20 characters) and the longest round-trip double (24).
        Span<byte> digits = stackalloc byte[40];
        if (!T.IsFinite(value))
            value = T.Zero;
        // JSON has no NaN or infinity, so those have become 0 by now. The invariant culture keeps
        // the decimal point a dot whatever the system language.
        value.TryFormat(digits, out int length, default, CultureInfo.InvariantCulture);
        writer.WriteRawValue(digits[..length], skipInputValidation: true);
    }
}

/// <summary>Reads null and 0 as false, and any other number as true.</summary>
internal sealed class BoolConverter : JsonConverter<bool>
{
    public override bool HandleNull => true;

    /// <summary>
    /// Compares without rounding first, so 0.5 is true. Strings such as "true" are refused.
    /// </summary>
    public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.TokenType switch
        {
            JsonTokenType.True => true,
            JsonTokenType.False or JsonTokenType.Null => false,
            JsonTokenType.Number => reader.GetDouble() != 0,
            _ => throw new JsonException(),
        };

    public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) => writer.WriteBooleanValue(value);
}

/// <summary>Writes enums as numbers, or by name as dictionary keys. Reads either form.</summary>
internal sealed class EnumConverter : JsonConverterFactory
{
    public override bool CanConvert(Type type) => type.IsEnum;

    /// <summary>
    /// The enum type is known only at run time, so the generic converter is closed over it by
    /// reflection.
    /// </summary>
    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(type))!;

    private sealed class Of<T> : JsonConverter<T>
        where T : struct, Enum
    {
        public override bool HandleNull => true;

        /// <summary>
        /// Going through double lets 2.0 read as 2. Enum.ToObject does not check that a member has
        /// that number, so callers can receive undefined values.
        /// </summary>
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType switch
            {
                JsonTokenType.Null => default,
                JsonTokenType.Number => (T)Enum.ToObject(typeof(T), (long)reader.GetDouble()),
                JsonTokenType.String => Parse(reader.GetString()!),
                _ => throw new JsonException(),
            };

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Parse(reader.GetString()!);

        /// <summary>
        /// Values are stored by number, so renaming a member keeps old data readable but
        /// renumbering changes its meaning. For dictionary keys it is the other way round.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(Convert.ToInt64(value, CultureInfo.InvariantCulture));

        public override void WriteAsPropertyName(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WritePropertyName(value.ToString());

        /// <summary>
        /// Ignores case and also accepts digits, so an undefined value written as the key "99"
        /// reads back as 99.
        /// </summary>
        private static T Parse(string name) =>
            Enum.TryParse(name, true, out T value) ? value : throw new JsonException($"{typeof(T).Name} has no \"{name}\".");
    }
}

/// <summary>Reads and writes easings by their camel-case names.</summary>
internal sealed class EaseConverter() : JsonStringEnumConverter<Ease>(JsonNamingPolicy.CamelCase);

/// <summary>Reads and writes colours as "#rrggbb", or "#rrggbbaa" if they are translucent.</summary>
internal sealed class ColorConverter : JsonConverter<Color>
{
    public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        string? text = reader.TokenType == JsonTokenType.String ? reader.GetString() : null;
        // Checks the shape before Color.Hex sees the text: "#ff8800" and "#ff880080" pass, "#fff"
        // and "#gg0000" throw.
        return text is { Length: 7 or 9 } && text[0] == '#' && text.AsSpan(1).IndexOfAnyExcept("0123456789abcdefABCDEF") < 0
            ? Color.Hex(text)
            : throw new JsonException();
    }

    public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
        writer.WriteStringValue($"#{ToHex(value.R)}{ToHex(value.G)}{ToHex(value.B)}{(value.A < 1 ? ToHex(value.A) : "")}");

    /// <summary>
    /// Clamps first, so 1.2 gives "ff" rather than three digits; "x2" pads 5 to "05". 0.5 becomes
    /// 127.5, which rounds to 128, "80".
    /// </summary>
    private static string ToHex(float value) =>
        ((int)MathF.Round(Math.Clamp(value, 0, 1) * 255)).ToString("x2", CultureInfo.InvariantCulture);
}

/// <summary>Reads a curve as a list of keys, bare or under "keys"; a key may also be written as [time, value].</summary>
internal sealed class CurveConverter : JsonConverter<Curve>
{
    public override Curve Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        // Consumes the whole value, leaving the reader on its last token as the serializer
        // requires.
        var root = JsonElement.ParseValue(ref reader);
        if (root.ValueKind == JsonValueKind.Object && root.TryGetProperty("keys", out var keys))
            root = keys;
        if (root.ValueKind != JsonValueKind.Array)
            throw new JsonException();
        return new Curve(root.EnumerateArray().Select(key => ReadKey(key, options)));
    }

    private static CurveKey ReadKey(JsonElement key, JsonSerializerOptions options)
    {
        if (key.ValueKind != JsonValueKind.Array)
            return key.Deserialize<Key>(options).Point;
        // The pattern demands exactly two numbers: [0.5, 1] is a key, [0.5] or [0, 1, 2] throws.
        return key.Deserialize<float[]>(options) is [var time, var value] ? new CurveKey(time, value) : throw new JsonException();
    }

    public override void Write(Utf8JsonWriter writer, Curve value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, new Keys { keys = [.. value.Keys.Select(Key.Of)] }, options);

    private sealed class Keys
    {
        public Key[] keys = [];
    }

    /// <summary>
    /// Mirrors a key in JSON. Its data are public fields, as in Keys, so the options must have
    /// IncludeFields set; the field names supply the JSON names.
    /// </summary>
    private struct Key
    {
        public float time;
        public float value;
        public readonly CurveKey Point => new(time, value);

        public static Key Of(CurveKey key) => new() { time = key.Time, value = key.Value };
    }
}

/// <summary>Reads and writes {"x", "y"}; also reads the short form [x, y].</summary>
internal sealed class Vector2Converter : JsonConverter<Vector2>
{
    public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var point = VectorJson.Read(ref reader);
        return new Vector2(point.X, point.Y);
    }

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
        VectorJson.Write(writer, value.X, value.Y);
}

internal sealed class Vector3Converter : JsonConverter<Vector3>
{
    public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => VectorJson.Read(ref reader);

    public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options) =>
        VectorJson.Write(writer, value.X, value.Y, value.Z);
}

internal static class VectorJson
{
    /// <summary>
    /// Expects the reader on the opening bracket or brace and leaves it on the closing one. Missing
    /// axes stay 0, so [1, 2] gives (1, 2, 0), and a repeated name overwrites the earlier value.
    /// </summary>
    public static Vector3 Read(ref Utf8JsonReader reader)
    {
        var point = Vector3.Zero;
        bool isList = reader.TokenType == JsonTokenType.StartArray;
        if (!isList && reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException();
        // In a list the running index is the axis; in an object the property name replaces it.
        for (int next = 0; reader.Read() && reader.TokenType is not (JsonTokenType.EndArray or JsonTokenType.EndObject); next++)
        {
            int axis = next;
            if (!isList)
            {
                axis = reader.GetString() switch
                {
                    "x" or "X" => 0,
                    "y" or "Y" => 1,
                    "z" or "Z" => 2,
                    _ => 3,
                };
                // Moves from the property name to its value.
                reader.Read();
            }
            // Skip passes over a nested list or object whole; otherwise its closing token would
            // end the loop early. {"y": 2, "w": [1]} gives (0, 2, 0).
            if (axis > 2)
                reader.Skip();
            else if (reader.TokenType == JsonTokenType.Number)
                point[axis] = reader.GetSingle();
            else
                throw new JsonException();
        }
        return point;
    }

    /// <summary>
    /// Takes up to three finite values, named by position: 1 and 2 give {"x":1,"y":2}. WriteNumber
    /// throws on NaN or infinity.
    /// </summary>
    public static void Write(Utf8JsonWriter writer, params ReadOnlySpan<float> values)
    {
        writer.WriteStartObject();
        for (int i = 0; i < values.Length; i++)
            writer.WriteNumber("xyz".AsSpan(i, 1), values[i]);
        writer.WriteEndObject();
    }
}

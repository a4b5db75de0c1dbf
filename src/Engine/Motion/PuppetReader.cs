/*
 * Turns the JSON text of an animation file into PuppetData, reading the parts first and then the
 * clips. Part names become indices into the list read so far, so a parent must stand before its
 * children, and a clip can build only on earlier clips of its own file. The lists of parts and
 * pivots grow together, with the root at index 0. They are not cleared, so each text needs a new
 * reader. Malformed input ends in an exception, which Read passes on to its caller.
 */
using System.Numerics;
using System.Text.Json;

namespace Gemvault.Engine;

/// <summary>Parses an animation file; assets/animations/README.md describes the format.</summary>
internal sealed class PuppetReader(Assets assets)
{
    private readonly List<PuppetPart> parts = [PuppetData.RootPart];
    /// <summary>
    /// The pivot of each part on the shared canvas, from the top left with Y pointing down, at the
    /// same index as in parts. Read adds the root's entry before any part needs it.
    /// </summary>
    private readonly List<Vector2> pivots = [];
    private readonly Dictionary<string, Clip> clips = [];

    public PuppetData Read(string text)
    {
        using var document = JsonDocument.Parse(text, Json.Lenient);
        var root = document.RootElement;
        var members = root.TryGetProperty("parts", out var list) ? list.EnumerateObject().ToArray() : [];
        // Without a size, the canvas is as large as the picture of the first part. The pivot then
        // defaults to its middle.
        var size = Point(root, "size") ?? (members.Length > 0 ? PictureSize(members[0].Value) : Vector2.Zero);
        var pivot = Point(root, "pivot") ?? size / 2;
        pivots.Add(pivot);
        foreach (var member in members)
            parts.Add(ReadPart(member.Name, member.Value));
        // Clips name parts, so all parts must be known by now. A repeated clip name throws in Add.
        if (root.TryGetProperty("clips", out var clipList))
            foreach (var clip in clipList.EnumerateObject())
                clips.Add(clip.Name, ReadClip(clip.Name, clip.Value));
        return new PuppetData
        {
            Size = size,
            Pivot = ToPivot(pivot, size),
            Parts = [.. parts],
            Clips = clips,
        };
    }

    private PuppetPart ReadPart(string name, JsonElement data)
    {
        var size = PictureSize(data);
        var pivot = Point(data, "pivot") ?? size / 2;
        // This part is not in the list yet, so it cannot be its own parent. Without "on" it hangs
        // on the root.
        int parent = data.TryGetProperty("on", out var parentName) ? IndexOf(parentName.GetString()!) : 0;
        // All parts share one canvas, measured from its top left. A part without "at" starts in that corner.
        var position = (Point(data, "at") ?? Vector2.Zero) + pivot;
        pivots.Add(position);
        // The file's Y points down and the stage's points up, hence the flip. With the parent's
        // pivot at (50, 80) and this one at (60, 60), the position is (10, 20), which is to the
        // right and above.
        return new PuppetPart(name, Text(data, "picture"), parent, (position - pivots[parent]) * new Vector2(1, -1))
        {
            Pivot = ToPivot(pivot, size),
            Rotation = Constant(data, "turn", Channel.Turn).X,
            Scale = ToVector2(Constant(data, "scale", Channel.Scale)),
            Alpha = Constant(data, "alpha", Channel.Alpha).X,
            Tint = ColorOf(Constant(data, "tint", Channel.Tint)),
            Blend = Text(data, "blend") is { } blend ? Enum.Parse<Blend>(blend, true) : Blend.Normal,
        };
    }

    private Clip ReadClip(string name, JsonElement data)
    {
        var tracks = new List<ClipTrack>();
        var events = new List<ClipEvent>();
        float? length = null;
        // The preset is copied before the other members are read, wherever "like" stands among
        // them. Its length holds unless "length" replaces it, even if keys added here come later.
        if (Text(data, "like") is { } like)
        {
            var preset = FindPreset(like);
            tracks.AddRange(preset.Tracks);
            events.AddRange(preset.Events);
            length = preset.Length;
        }
        foreach (var member in data.EnumerateObject())
        {
            if (member.Name == "like")
                continue;
            if (member.Name == "length")
                length = member.Value.GetSingle();
            else if (member.Name == "events")
                events.AddRange(member.Value.EnumerateObject().Select(ReadEvent));
            else
                ReadChanges(IndexOf(member.Name), member.Value, tracks, events);
        }
        // Without a given length, the clip lasts until its latest key or event, or zero seconds if
        // it has neither.
        length ??= tracks
            .SelectMany(track => track.Keys)
            .Select(key => key.Time)
            .Concat(events.Select(clipEvent => clipEvent.Time))
            .DefaultIfEmpty()
            .Max();
        return new Clip(name, length.Value, tracks, events);
    }

    /// <summary>A clip of motions.json, an earlier one of this file, or one of another file, named as "folder/file/clip".</summary>
    private Clip FindPreset(string name)
    {
        // Only the last slash separates the clip: "a/b/c" is the clip "c" of the file "a/b".
        int slash = name.LastIndexOf('/');
        // A shared motion wins over a clip of the same name in this file. A name that neither has
        // throws.
        if (slash < 0)
            return assets.Motions.GetValueOrDefault(name) ?? clips[name];
        var file = assets.Puppet(name[..slash]) ?? throw new FormatException($"There is no file for \"{name}\".");
        return file.Clips[name[(slash + 1)..]];
    }

    private static ClipEvent ReadEvent(JsonProperty member) => new(member.Name, member.Value.GetSingle());

    private static void ReadChanges(int part, JsonElement data, List<ClipTrack> tracks, List<ClipEvent> events)
    {
        foreach (var member in data.EnumerateObject())
        {
            // A burst is read as if it were a picture, because its value is text too. Its keys
            // then become events that carry the particle style's name and the part, not a track.
            bool bursts = member.Name == "burst";
            var channel = bursts ? Channel.Picture : Enum.Parse<Channel>(member.Name, true);
            // Only a list of lists holds keys, which may stand in any order. [1, 2] is one
            // constant value of two numbers, while [[0, 1], [0.5, 2]] is two keys.
            ClipKey[] keys =
                IsList(member.Value) && member.Value.EnumerateArray().All(IsList)
                    ? [.. member.Value.EnumerateArray().Select(key => ReadKey(channel, key)).OrderBy(key => key.Time)]
                    : [ReadValue(channel, member.Value)];
            if (bursts)
                events.AddRange(keys.Select(key => new ClipEvent(key.Picture!, key.Time) { BurstPart = part }));
            else
                tracks.Add(new ClipTrack(part, channel, keys));
        }
    }

    /// <summary>[time, value, ease]: a value may take two numbers, and the ease may be left out.</summary>
    private static ClipKey ReadKey(Channel channel, JsonElement key)
    {
        var items = key.EnumerateArray().ToArray();
        bool isText = channel is Channel.Picture or Channel.Tint;
        int last = items.Length - 1;
        // A trailing string is the ease, except where the value itself is text: [0.5, "x"] is a
        // picture without an ease, and only a third item would be one.
        bool hasEase = items[last].ValueKind == JsonValueKind.String && (!isText || last > 1);
        var values = items[1..(hasEase ? last : last + 1)];
        var ease = hasEase ? Enum.Parse<Ease>(items[last].GetString()!, true) : Ease.InOutSine;
        // ReadValue knows neither time nor ease, so both are filled in here.
        return ReadValue(channel, values) with { Time = items[0].GetSingle(), Ease = ease };
    }

    private static ClipKey ReadValue(Channel channel, JsonElement value) =>
        ReadValue(channel, IsList(value) ? [.. value.EnumerateArray()] : [value]);

    private static ClipKey ReadValue(Channel channel, JsonElement[] values)
    {
        if (channel == Channel.Picture)
            return new ClipKey(0, default, Ease.Linear, values[0].GetString());
        if (channel == Channel.Tint)
        {
            var color = Color.Hex(values[0].GetString()!);
            return new ClipKey(0, new Vector4(color.R, color.G, color.B, color.A), Ease.Linear, null);
        }
        float x = values[0].GetSingle();
        // A single number fills both X and Y, so a scale of 2 enlarges evenly. Channels with one
        // number use X.
        return new ClipKey(0, new Vector4(x, values.Length > 1 ? values[1].GetSingle() : x, 0, 0), Ease.Linear, null);
    }

    /// <summary>
    /// A missing member gets its neutral value: 0 for a turn, and 1 for factors such as scale,
    /// alpha and tint.
    /// </summary>
    private static Vector4 Constant(JsonElement data, string name, Channel channel) =>
        data.TryGetProperty(name, out var value) ? ReadValue(channel, value).Value
        : channel == Channel.Turn ? default
        : Vector4.One;

    private int IndexOf(string part)
    {
        int index = parts.FindIndex(known => known.Name == part);
        return index >= 0 ? index : throw new FormatException($"There is no part \"{part}\" before it.");
    }

    /// <summary>
    /// A part without a known picture measures zero, so its default pivot falls exactly on its "at"
    /// point.
    /// </summary>
    private Vector2 PictureSize(JsonElement part) =>
        Text(part, "picture") is { } picture ? assets.Picture(picture)?.Size ?? Vector2.Zero : Vector2.Zero;

    private static bool IsList(JsonElement value) => value.ValueKind == JsonValueKind.Array;

    private static string? Text(JsonElement data, string name) => data.TryGetProperty(name, out var text) ? text.GetString() : null;

    private static Vector2? Point(JsonElement data, string name) =>
        data.TryGetProperty(name, out var point) ? new Vector2(point[0].GetSingle(), point[1].GetSingle()) : null;

    /// <summary>Converts a point in units from the top left to a fraction of the size from the bottom left.</summary>
    private static Vector2 ToPivot(Vector2 point, Vector2 size) =>
        size is { X: > 0, Y: > 0 } ? new Vector2(point.X / size.X, 1 - point.Y / size.Y) : new Vector2(0.5f, 0.5f);

    private static Vector2 ToVector2(Vector4 value) => new(value.X, value.Y);

    private static Color ColorOf(Vector4 value) => new(value.X, value.Y, value.Z, value.W);
}

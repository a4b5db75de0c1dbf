using System.Text.Json;

namespace Gemvault.Engine.Tests;

public class JsonTests
{
    private enum Kind
    {
        None = -1,
        First,
        Second,
    }

    private sealed class Record
    {
        public int count = 7;
        public long time;
        public float share = 0.5f;
        public bool on = true;
        public string name = "new";
        public string? note = "note";
        public Kind kind = Kind.None;
        public int[] list = [1, 2];
        public Dictionary<Kind, int> byKind = [];
        public Dictionary<int, string> byNumber = [];
        public Vector2 place;
        public Vector3 point;
        public Color color;
        public Curve curve = new();
        public Ease ease;
        public int Twice => count * 2;
    }

    [Fact]
    public void Reads_leniently_what_other_programs_have_written()
    {
        var record = Json.Read<Record>(
            """
            ﻿{
              // a remark
              "unknown": {"deep": [1, {}]}, "kind": 1, "share": 1, "time": 1.9e3, "count": 3.0, "name": null, "note": null, "list": null,
              "byKind": {"First": 1, "1": 2}, "byNumber": {"12": "twelve"}, "place": {"y": 2, "x": 1.5, "w": 9}, "point": [1, 2, 3],
              "color": "#ff0080", "curve": {"keys": [{"time": 1, "value": 4}, {"time": 0, "value": 2}]}, "ease": "inOutQuad",
            }
            """
        );
        Assert.Equal((Kind.Second, 1f, 1900L, 3), (record.kind, record.share, record.time, record.count));
        Assert.Equal(("new", null), (record.name, record.note));
        Assert.Equal([1, 2], record.list);
        Assert.Equal((1, 2, "twelve"), (record.byKind[Kind.First], record.byKind[Kind.Second], record.byNumber[12]));
        Assert.Equal((new Vector2(1.5f, 2), new Vector3(1, 2, 3), Color.Hex("#ff0080")), (record.place, record.point, record.color));
        Assert.Equal((3f, Ease.InOutQuad, true), (record.curve.At(0.5f), record.ease, record.on));
    }

    [Fact]
    public void What_is_written_reads_back_the_same()
    {
        var record = new Record
        {
            count = int.MinValue,
            time = long.MaxValue,
            share = 0.1f,
            name = "€ 5 💎 ⡽ \"",
            kind = Kind.Second,
            byKind = { [Kind.First] = 3 },
            byNumber = { [-4] = "x" },
            place = new(0.3f, -2),
            point = new(1, 2, 3),
            color = Color.Hex("#12345678"),
            curve = new(new CurveKey(0, 1), new CurveKey(1, 2)),
            ease = Ease.OutBack,
        };
        string text = Json.Write(record);
        Assert.Equal(text, Json.Write(Json.Read<Record>(text)));
        Assert.Equal(record.name, Json.Read<Record>(text).name);
        Assert.Contains("\"kind\":1,", text);
        Assert.Contains("{\"First\":3}", text);
        Assert.DoesNotContain(text, char.IsSurrogate);
        Assert.DoesNotContain("Twice", text);
    }

    [Theory]
    [InlineData("{\"count\": 99999999999}", int.MaxValue)]
    [InlineData("{\"count\": -1e300}", int.MinValue)]
    [InlineData("{\"count\": null}", 0)]
    [InlineData("{}", 7)]
    public void Numbers_that_do_not_fit_come_as_near_as_they_can(string text, int count) =>
        Assert.Equal(count, Json.Read<Record>(text).count);

    [Fact]
    public void An_invalid_member_costs_only_itself()
    {
        List<string> lost = [];
        const string text =
            """{"count": "many", "name": "kept", "list": [1, "two"], "byKind": {"Third": 1, "First": 2}, "color": "red", "time": 5}""";
        var record = Json.Salvage<Record>(text, lost.Add);
        Assert.Equal(["count", "list", "byKind.Third", "color"], lost);
        Assert.Equal((7, "kept", 5L, 2), (record.count, record.name, record.time, record.byKind[Kind.First]));
        Assert.ThrowsAny<JsonException>(() => Json.Salvage<Record>("""{"count": 3""", lost.Add));
        Assert.ThrowsAny<JsonException>(() => Json.Salvage<Record>("[]", lost.Add));
    }
}

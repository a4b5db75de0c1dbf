/*
 * Reads a file written by Recorder: a RunStart in JSON on the first line, then one event per line.
 * The constructor builds a stage from that start, with the saves in memory, and queues the events.
 * Step feeds the stage those that are due before advancing it, and the run is over when the queue
 * is empty. Live input, pauses and resizes are ignored, as they would make the run differ.
 */
using System.Globalization;
using System.Numerics;
using Gemvault.App;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Plays a recorded run again, step by step, with the files, the clock and the hands that it had. It changes nothing on the disk.</summary>
public sealed class Replay : Session
{
    private readonly DeviceClock clock;
    private readonly RecordedDevice device;
    private readonly Queue<(long Frame, string[] What)> coming;

    public Replay(string file, Assets assets)
    {
        var lines = File.ReadAllLines(file);
        var start = Json.Read<RunStart>(lines[0]);
        coming = new(
            lines
                .Skip(1)
                .Select(line => line.Split(' '))
                .Where(words => words.Length > 1)
                .Select(words => (long.Parse(words[0]), words[1..]))
        );
        clock = new DeviceClock(start.Time, TimeZoneInfo.TryFindSystemTimeZoneById(start.Zone, out var zone) ? zone : null);
        device = new RecordedDevice(start.Languages);
        var data = new MemoryFolder();
        foreach (var (name, text) in start.Files)
            data.Write(name, text);
        Stage = new Stage(
            new Platform
            {
                Assets = assets,
                DeviceClock = clock,
                Data = data,
                Device = device,
            },
            start.Seed
        );
        // Attached before Boot.Start, so that messages from starting up are printed too.
        Stage.Log.Written += line => Console.WriteLine($"{line.Frame} {line.Level}: {line.Text}");
        Boot.Start(Stage);
    }

    public override Stage Stage { get; }
    public override bool IsOver => coming.Count == 0;

    /// <summary>
    /// Follows the stage, whose size changes with each Size entry.
    /// </summary>
    public override (int Width, int Height)? WindowSize => ((int)Stage.Screen.Window.X, (int)Stage.Screen.Window.Y);

    /// <summary>A recording pauses by itself, and knows its own window.</summary>
    public override void Pause() { }

    public override void Resume() { }

    public override void Resize(int width, int height) { }

    public override void Take(SdlInput hands) => hands.Forget();

    public override void Step()
    {
        // Matches Recorder.Note, which writes the current frame plus one: at frame 41, entries up
        // to 42 are applied, in file order.
        while (coming.TryPeek(out var next) && next.Frame <= Stage.Clock.Frame + 1)
        {
            coming.Dequeue();
            Happen(next.What);
        }
        // Taking the last entry ends the run, so no step follows it.
        if (!IsOver)
            Stage.Step();
    }

    public override void Dispose() { }

    private void Happen(string[] what)
    {
        switch (what[0])
        {
            case "Clock":
                clock.Set(DateTimeOffset.FromUnixTimeMilliseconds(long.Parse(what[1])));
                break;
            case "Size":
                Stage.Screen.Resize(int.Parse(what[1]), int.Parse(what[2]));
                break;
            case "Pause":
                // Calls the stage directly, because this session's own Pause does nothing.
                Stage.Pause();
                break;
            case "Resume":
                Stage.Resume();
                break;
            case "Online" or "Offline":
                device.IsOnline = what[0] == "Online";
                break;
            default:
                // Other words are skipped. End has no case of its own, but keeps the queue from
                // emptying before its frame.
                if (!Enum.TryParse<InputKind>(what[0], out var kind))
                    break;
                var place = new Vector2(Number(what[1]), Number(what[2]));
                // The letter was written as its character code, 97 for "a", so a typed space can't
                // upset the splitting into words.
                Stage.Input.Send(new InputEvent(kind, place, int.Parse(what[3]), Enum.Parse<Key>(what[4]), (char)int.Parse(what[5])));
                break;
        }
    }

    /// <summary>
    /// Recorder writes a point as the decimal sign whatever the system's language, so it must be
    /// read that way.
    /// </summary>
    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private sealed class RecordedDevice(List<string> languages) : Device
    {
        public override IReadOnlyList<string> Languages => languages;
        /// <summary>
        /// RunStart holds no network state, so the device counts as online until an Offline entry.
        /// </summary>
        public bool IsOnline { get; set; } = true;
        public override bool HasNetwork => IsOnline;
    }
}

using System.Globalization;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Everything that a run began with.</summary>
public sealed record RunStart
{
    public ulong Seed { get; init; }
    public DateTimeOffset Time { get; init; }
    public string Zone { get; init; } = "";
    public List<string> Languages { get; init; } = [];
    public Dictionary<string, string> Files { get; init; } = [];
}

/// <summary>Writes down what happens to a stage, a line each, so that the same run can be played again. Only the last few runs are kept.</summary>
public sealed class Recorder : IDisposable
{
    private const int KeptRuns = 5;
    private readonly Stage stage;
    private readonly StreamWriter? file;

    public Recorder(Stage stage, string folder, RunStart start)
    {
        this.stage = stage;
        try
        {
            Directory.CreateDirectory(folder);
            foreach (string old in Directory.GetFiles(folder).OrderDescending().Skip(KeptRuns - 1))
                File.Delete(old);
            file = new StreamWriter(Path.Combine(folder, $"{start.Time.ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture)}.run"))
            {
                AutoFlush = true,
            };
            file.WriteLine(Json.Write(start));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            stage.Log.Warning($"This run is not recorded: {error.Message}");
        }
        stage.Input.Received += (frame, input) =>
            Write(
                frame,
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{input.Kind} {input.Place.X} {input.Place.Y} {input.Button} {input.Key} {(int)input.Letter}"
                )
            );
    }

    /// <summary>Notes something that happens before the next step.</summary>
    public void Note(string what) => Write(stage.Clock.Frame + 1, what);

    public void Dispose()
    {
        Note("End");
        try
        {
            file?.Dispose();
        }
        catch (IOException) { }
    }

    private void Write(long frame, string what)
    {
        try
        {
            file?.WriteLine($"{frame} {what}");
        }
        catch (IOException)
        {
            // A run that can't be recorded is still played.
        }
    }
}

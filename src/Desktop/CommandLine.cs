using System.CommandLine;

namespace Gemvault.Desktop;

/// <summary>What the command line asks for.</summary>
public sealed record LaunchOptions
{
    public required string DataFolder { get; init; }
    public required ulong Seed { get; init; }
    public bool HasKit { get; init; } = true;
    public bool OpensEditor { get; init; }
    public bool IsDebug { get; init; }
}

/// <summary>Parses the program's arguments. Wrong ones print the usage and never start the game.</summary>
public static class CommandLine
{
    private static string DefaultDataFolder =>
        Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "Gemvault"
        );

    /// <summary>Calls <paramref name="play"/> if the arguments ask for the game, and returns the exit code.</summary>
    public static int Run(string[] args, Func<LaunchOptions, int> play)
    {
        var data = new Option<string>("--data")
        {
            Description = $"The folder for the save and the log [default: {DefaultDataFolder}]",
            HelpName = "folder",
            Validators =
            {
                result =>
                {
                    if (result.Tokens.Any(token => string.IsNullOrWhiteSpace(token.Value) || token.Value.StartsWith("--")))
                        result.AddError("--data needs a folder.");
                },
            },
        };
        var seed = new Option<ulong?>("--seed")
        {
            Description = "The seed of all random numbers",
            HelpName = "number",
            CustomParser = result =>
            {
                if (ulong.TryParse(result.Tokens[0].Value, out ulong number))
                    return number;
                result.AddError($"--seed needs a whole number from 0 to {ulong.MaxValue}.");
                return null;
            },
        };
        var noKit = new Option<bool>("--no-kit") { Description = "Run without the test store, videos, seasons and leaderboard" };
        var editor = new Option<bool>("--editor") { Description = "Open the level editor in place of the game" };
        var debug = new Option<bool>("--debug") { Description = "Show the developer tools; without --data, play with a separate save" };

        var command = new RootCommand("Gemvault, a match-three game") { data, seed, noKit, editor, debug };
        command.SetAction(parsed =>
            play(
                new()
                {
                    // Debug mode overwrites coins and stock, so it keeps away from the player's save.
                    DataFolder = parsed.GetValue(data) ?? (parsed.GetValue(debug) ? $"{DefaultDataFolder}-debug" : DefaultDataFolder),
                    Seed = parsed.GetValue(seed) ?? (ulong)Random.Shared.NextInt64(),
                    HasKit = !parsed.GetValue(noKit),
                    OpensEditor = parsed.GetValue(editor),
                    IsDebug = parsed.GetValue(debug),
                }
            )
        );
        // The game handles termination signals itself, so that it can save.
        return command.Parse(args).Invoke(new() { ProcessTerminationTimeout = null });
    }
}

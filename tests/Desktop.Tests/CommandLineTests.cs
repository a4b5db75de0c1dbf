/*
 * Checks how the command line is turned into launch options and an exit code, with a callback in
 * place of the game.
 */
namespace Gemvault.Desktop.Tests;

public sealed class CommandLineTests
{
    /// <summary>
    /// The callback would return 99, so a result of 0 or 1 also proves that it was not called.
    /// </summary>
    [Theory]
    [InlineData("--help", 0)]
    [InlineData("--dat try", 1)]
    [InlineData("--data", 1)]
    [InlineData("--data --seed", 1)]
    [InlineData("--seed abc", 1)]
    [InlineData("try", 1)]
    public void Help_and_mistakes_never_start_the_game(string line, int exitCode) =>
        Assert.Equal(exitCode, CommandLine.Run(line.Split(' '), _ => 99));

    [Fact]
    public void Debug_mode_has_a_data_folder_of_its_own_unless_one_is_given()
    {
        List<LaunchOptions> runs = [];
        foreach (
            string[] args in (string[][])
                [
                    [],
                    ["--debug"],
                    ["--debug", "--data", "try"],
                ]
        )
            CommandLine.Run(
                args,
                options =>
                {
                    runs.Add(options);
                    return 0;
                }
            );
        // Only the last part of each path is compared, as the folder above it may differ between
        // machines. A given folder replaces the debug one but leaves debug mode on.
        Assert.Equal(
            [("Gemvault", false), ("Gemvault-debug", true), ("try", true)],
            runs.Select(run => (Path.GetFileName(run.DataFolder), run.IsDebug))
        );
    }

    /// <summary>
    /// The callback returns the seed only if the folder arrived too, so 7 proves both options and
    /// the way back of the exit code.
    /// </summary>
    [Fact]
    public void The_game_gets_its_options_and_gives_the_exit_code() =>
        Assert.Equal(7, CommandLine.Run(["--data", "try", "--seed", "7"], options => options.DataFolder == "try" ? (int)options.Seed : 0));
}

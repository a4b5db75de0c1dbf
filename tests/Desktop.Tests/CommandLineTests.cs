namespace Gemvault.Desktop.Tests;

public sealed class CommandLineTests
{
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
    public void The_game_gets_its_options_and_gives_the_exit_code() =>
        Assert.Equal(7, CommandLine.Run(["--data", "try", "--seed", "7"], options => options.DataFolder == "try" ? (int)options.Seed : 0));
}

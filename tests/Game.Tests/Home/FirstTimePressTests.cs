using Gemvault.Testing.Days;

namespace Gemvault.Home.Tests;

/// <summary>A few of the impatient players of tools/presses.cs, at the first building's tutorial and at the album's.</summary>
public class FirstTimePressTests
{
    [Theory, Trait("Speed", "Slow")]
    [InlineData(1, "BuildHome", 161)]
    [InlineData(51, "CardCollect", 81)]
    public void No_press_during_a_tutorial_locks_the_game(int lastLevel, string news, int firstSeed)
    {
        var tutorial = FirstTime.FindAll(lastLevel).First(time => time.HasTutorial && time.News.Contains(news));
        Assert.All(
            Enumerable.Range(firstSeed, 60).Select(seed => (ulong)seed),
            seed =>
            {
                var player = new HomePresser(tutorial.Start(seed), seed);
                player.Press(50);
                player.LetPersonGoOn();
            }
        );
    }
}

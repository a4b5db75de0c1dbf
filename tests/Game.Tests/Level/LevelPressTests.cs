using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;

namespace Gemvault.Level.Tests;

/// <summary>A level and all its pages, pressed without mercy.</summary>
public class LevelPressTests
{
    [Theory]
    [InlineData(1, 600)]
    [InlineData(2, 600)]
    public void No_press_ever_stops_a_level(ulong seed, int presses) => Press(seed, presses);

    [Theory, Trait("Speed", "Slow")]
    [InlineData(3, 10_000)]
    [InlineData(4, 10_000)]
    public void No_press_ever_stops_many_levels(ulong seed, int presses) => Press(seed, presses);

    private static void Press(ulong seed, int presses)
    {
        var game = new Driver(seed);
        Boot.Start(game.Stage);
        if (seed % 2 == 0) ShowEverything();
        var player = new LevelPlayer(game, seed);
        player.Wait();
        new RandomPlayer(game, () => ButtonBase.CanClick() && (PopupManager.IsOpen || player.CanMove || HomeSceneUIManager.Instance?.CanClick() == true), seed)
        {
            // By chance alone nobody ever wins.
            Before = random =>
            {
                if (UserDataManager.Life == 0) UserDataManager.AddLife(5, false, false);
                if (!player.CanMove || !random.Chance(0.5f)) return null;
                if (random.Chance(0.02f)) GameManager.Moves = 1;
                player.Move();
                return $"Move, {GameManager.Moves} left";
            },
        }.Play(presses);
    }

    /// <summary>What players meet only later, and what only phones have.</summary>
    private static void ShowEverything()
    {
        AbsentKit.Answers.HasAds = true;
        var rules = UserDataManager.GameConfigSO;
        rules.startItemUnlockLevel = rules.streakBonusUnlockLevel = 1;
        Array.Fill(rules.PropUnlockLevel, 1);
    }
}

using Gemvault.Interface;

namespace Gemvault.Testing.Days;

/// <summary>What must answer at home whenever nothing is under way: the back key and the tabs.</summary>
internal static class HomeCheck
{
    private const float LongestAnswer = 3;

    /// <summary>Checks it once, when home first comes to rest. Throws if something does nothing.</summary>
    public static void AtFirstRest(Person person, Driver game)
    {
        person.Rested += Check;

        void Check()
        {
            person.Rested -= Check;
            PressBack(game);
            Select(game, "Home_Areas_Tab");
            Select(game, "Home_Home_Tab");
        }
    }

    private static void PressBack(Driver game)
    {
        string question = game.Stage.Texts.Get("QuitGame_Title");
        game.Press(Key.Back);
        game.Until(() => game.Find(question) is not null, LongestAnswer, "The back key asks whether to quit");
        game.Seconds(0.5f);
        game.Press(Key.Back);
        game.Until(() => game.Find(question) is null, LongestAnswer, "The back key closes the question");
    }

    private static void Select(Driver game, string tab)
    {
        game.Seconds(0.5f);
        game.Tap(game.Find<ButtonBase>(tab)!);
        game.Until(() => game.Shown().OfType<Label>().Any(label => label.Key == tab), LongestAnswer, $"{tab} opens its page");
    }
}

using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Testing.Days;

/// <summary>A <see cref="Person"/> who gets through the arrival at home, plays one level and comes home again.</summary>
public static class SingleTry
{
    private const int LongestSitting = 20 * 60 * Stage.StepsPerSecond;

    /// <summary>Throws if an error is logged, if a <see cref="HomeCheck"/> fails, if no level is reached, or if home does not come to rest.</summary>
    /// <param name="game">A game that has been started.</param>
    /// <param name="seed">Another seed makes another person.</param>
    /// <param name="endsInLevel">Ends as soon as the level has begun.</param>
    public static void Play(Driver game, ulong seed, bool endsInLevel = false)
    {
        var sights = new Sights();
        var person = NewPerson(game, seed, sights);
        HomeCheck.AtFirstRest(person, game);
        bool hasPlayed = false;
        person.LevelStarted += () => hasPlayed = true;
        DismissSaveNotice(game);
        person.SitDown(1);
        for (long end = game.Stage.Clock.Frame + LongestSitting; !IsOver() && game.Stage.Clock.Frame < end; )
        {
            person.Act();
            if (game.Stage.Log.Errors > 0)
                throw Failure("An error was logged");
        }
        if (!hasPlayed)
            throw Failure("No level is reached");
        if (!IsOver())
            throw Failure("Home does not come to rest");

        bool IsOver() => person.IsDone || hasPlayed && endsInLevel;

        InvalidOperationException Failure(string what) =>
            new(
                $"""
                {what}; {ButtonBase.LockLevel} locks are up.
                {game.Errors.FirstOrDefault()}
                Clicks: {sights.RecentClicks}
                On the screen: {string.Join(" | ", game.Texts)}
                """
            );
    }

    /// <summary>The splash screen tells of a damaged save until it is clicked.</summary>
    private static void DismissSaveNotice(Driver game)
    {
        game.Until(() => UserDataManager.Instance.initialized);
        if (UserDataManager.Instance.LoadNotice is not { } text)
            return;
        game.WaitFor(text);
        game.Tap(Vector2.Zero);
    }

    /// <summary>A person whose books nobody checks.</summary>
    public static Person NewPerson(Driver game, ulong seed, Sights sights)
    {
        var ledger = new Ledger();
        return new Person(game, Habits.Of(seed), new RandomSource(seed), ledger, new LifeBook(ledger), sights);
    }
}

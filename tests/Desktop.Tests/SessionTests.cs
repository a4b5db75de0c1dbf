/*
 * Runs whole sessions in a temporary folder and checks what they leave on disk or report as a
 * failure. xUnit makes a new instance of the class for each test, so tests share no folder, and
 * Dispose deletes the folder with its contents. The session tests look at their result after the
 * using block, because closing the session is part of what they test. The last two tests take and
 * release the lock on a folder, first in turn and then from two threads at once.
 */
using Gemvault.Player;

namespace Gemvault.Desktop.Tests;

public sealed class SessionTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("gemvault").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Closing_the_window_saves_what_was_left_for_later()
    {
        using (var session = new Session(folder, 1, Assets.Open()))
        {
            while (!UserDataManager.Instance.initialized)
                session.Step();
            session.Step();
            // No step follows this change, so a save that waits for a later step can only come
            // from disposing the session.
            UserDataManager.ShowStarHint();
        }
        Assert.Contains("\"starHintShowed\":true", File.ReadAllText(Path.Combine(folder, "save", "UserData")));
    }

    [Fact]
    public void A_last_save_that_fails_is_reported()
    {
        // A folder in the place of the temporary file makes every write fail.
        Directory.CreateDirectory(Path.Combine(folder, "save", "UserData.new"));
        // Declared outside the using statement, so that Failure can still be read after disposal.
        var session = new Session(folder, 1, Assets.Open());
        using (session)
            UserDataManager.Instance.InitCheck(false);
        Assert.Contains("could not be saved", session.Failure);
    }

    [Fact]
    public void The_editor_writes_its_level_and_no_player()
    {
        using (var session = new Session(folder, 1, Assets.Open(), opensEditor: true))
        {
            while (session.Stage.Find<Editor.LevelEditorManager>() is null)
                session.Step();
            Editor.LevelEditorManager.instance.SaveLevel();
        }
        // Comparing the whole list also fails the test when a player's file lies beside the level.
        Assert.Equal(["u_level1.json"], Directory.GetFiles(Path.Combine(folder, "save")).Select(Path.GetFileName));
    }

    [Fact]
    public void A_level_that_the_editor_could_not_write_is_no_lost_progress()
    {
        // A folder under the level's own file name stands in the way of the write.
        Directory.CreateDirectory(Path.Combine(folder, "save", "u_level1.json"));
        var session = new Session(folder, 1, Assets.Open(), opensEditor: true);
        using (session)
        {
            while (session.Stage.Find<Editor.LevelEditorManager>() is null)
                session.Step();
            Editor.LevelEditorManager.instance.SaveLevel();
        }
        Assert.Null(session.Failure);
    }

    [Fact]
    public void Only_one_game_plays_in_a_folder()
    {
        using (var first = SingleInstanceLock.Enter(folder))
        {
            Assert.NotNull(first);
            Assert.Null(SingleInstanceLock.Enter(folder));
        }
        using var next = SingleInstanceLock.Enter(folder);
        Assert.NotNull(next);
        // A file at the folder's path makes it unwritable, and then no lock is needed.
        using var nowhere = SingleInstanceLock.Enter(Path.Combine(folder, "lock"));
        Assert.NotNull(nowhere);
    }

    [Fact]
    public void Of_games_that_start_at_the_same_moment_only_one_plays()
    {
        for (int round = 0; round < 200; round++)
        {
            // A new path for each round keeps an earlier round's lock from deciding this one.
            string fresh = Path.Combine(folder, $"{round}");
            using var start = new Barrier(2);
            var locks = new SingleInstanceLock?[2];
            Thread[] games = [.. Enumerable.Range(0, 2).Select(i => new Thread(() => Enter(i)))];
            Array.ForEach(games, game => game.Start());
            Array.ForEach(games, game => game.Join());
            Assert.Single(locks, entered => entered is not null);
            // The winner must let go before the test's folder is deleted.
            Array.ForEach(locks, entered => entered?.Dispose());

            void Enter(int i)
            {
                // Neither thread goes on until both have arrived, which brings the two calls as
                // close together as possible.
                start.SignalAndWait();
                locks[i] = SingleInstanceLock.Enter(fresh);
            }
        }
    }
}

/*
 * Checks which sounds AudioManager passes on to the speaker of a simulated game. The tests call
 * its static methods, let frames pass with Step where time matters, and read the effects, loops or
 * track from the speaker.
 */
namespace Gemvault.Foundation.Tests;

public class AudioManagerTests
{
    /// <summary>
    /// xUnit creates the class anew for each test, so each begins with its own game.
    /// </summary>
    private readonly Driver game = new();

    [Fact]
    public void An_effect_sounds_once_however_many_pieces_ask_for_it_at_once()
    {
        for (int i = 0; i < 5; i++)
            AudioManager.PlayAudio("g_match");
        game.Step();
        AudioManager.PlayAudio("g_match");
        Assert.Equal(["g_match"], game.Speaker.Played);

        // A suppressed call does not restart the delay.
        game.Step();
        // Two steps after the first sound the effect plays again; had the refused call in between
        // restarted the delay, this one would be refused too.
        AudioManager.PlayAudio("g_match");
        Assert.Equal(2, game.Speaker.Played.Count);
    }

    [Fact]
    public void A_loop_ends_with_its_last_user()
    {
        AudioManager.PlayLoopAudio("fuse");
        AudioManager.PlayLoopAudio("fuse");
        AudioManager.StopLoopAudio("fuse");
        Assert.Contains("fuse", game.Speaker.Loops);
        AudioManager.StopLoopAudio("fuse");
        Assert.Empty(game.Speaker.Loops);
        // A stop without any user left must pass quietly.
        AudioManager.StopLoopAudio("fuse");

        AudioManager.PlayLoopAudio("fuse");
        AudioManager.PlayLoopAudio("fuse");
        AudioManager.StopLoopAudio("fuse", forceStop: true);
        Assert.Empty(game.Speaker.Loops);
    }

    [Fact]
    public void Silence_ends_loops_and_forgets_who_used_them()
    {
        AudioManager.PlayLoopAudio("fuse");
        AudioManager.MuteSE = true;
        AudioManager.PlayLoopAudio("flight");
        AudioManager.PlayAudio("g_match");
        Assert.Empty(game.Speaker.Loops);
        Assert.Empty(game.Speaker.Played);

        AudioManager.MuteSE = false;
        AudioManager.PlayLoopAudio("fuse");
        AudioManager.StopAllAudio();
        // One start and one stop must suffice here. Had a user from before the mute or before
        // StopAllAudio still been counted, the loop would go on.
        AudioManager.PlayLoopAudio("fuse");
        AudioManager.StopLoopAudio("fuse");
        Assert.Empty(game.Speaker.Loops);
    }

    [Fact]
    public void Levels_take_turns_with_their_two_tracks()
    {
        List<string?> tracks = [];
        for (int i = 0; i < 3; i++)
        {
            AudioManager.PlayBGM("BGM_level");
            tracks.Add(game.Speaker.Track);
        }
        Assert.Equal(["BGM_level1", "BGM_level2", "BGM_level1"], tracks);
    }
}

/*
 * Checks the sound files, the mixing and the speaker. The first tests decode real assets, the
 * limiter and mixer tests calculate on made-up samples without a device, and the last one plays
 * through a real Speaker while time passes. Random input comes from fixed seeds, so the requests
 * and samples are the same in each run.
 */
namespace Gemvault.Desktop.Tests;

public class SoundTests
{
    private static readonly Assets assets = Assets.Open();

    [Fact]
    public void Every_sound_can_be_heard()
    {
        Assert.All(
            assets.List("sounds"),
            name =>
            {
                using var track = new OggReader(assets.PathOf($"sounds/{name}.ogg"));
                var samples = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, short>(track.ReadAll());
                // Widened to int before Abs, because Math.Abs throws for the short value -32768.
                int loudest = 0;
                foreach (short sample in samples)
                    loudest = Math.Max(loudest, Math.Abs((int)sample));
                Assert.Equal(Mixer.Rate, track.Rate);
                Assert.True(loudest > 1000, $"{loudest} at most");
            }
        );
    }

    [Fact]
    public void Music_goes_on_where_its_file_ends()
    {
        using var track = new OggReader(assets.PathOf("sounds/BGM_common.ogg"));
        int length = track.ReadAll().Length;
        using var again = new OggReader(assets.PathOf("sounds/BGM_common.ogg"));
        // Masking with ~3 rounds down to four bytes, two 16-bit samples. With a length of 1004,
        // 1506 becomes 1504; the 500 bytes after the end must then equal the first 500.
        var twice = new byte[length * 3 / 2 & ~3];
        again.ReadLooping(twice);
        Assert.Equal(twice[..(length / 2 & ~3)], twice[length..]);
    }

    [Fact]
    public void The_limiter_lets_no_peak_through_and_leaves_quiet_sound_alone()
    {
        var random = new Random(3);
        float[] levels = [0.5f, 9, 0.1f, 2, 30, 0.8f];
        // The level changes every 2000 frames, so the 60,000 frames go through the six levels five
        // times.
        var input = Enumerable.Range(0, 60_000).Select(i => new Vector2(levels[i / 2000 % 6] * (2 * random.NextSingle() - 1), 0)).ToArray();
        var output = input.ToArray();
        new Limiter().Apply(output);
        // The lower bound fails a limiter that merely silences everything.
        Assert.InRange(output.Max(frame => MathF.Abs(frame.X)), 0.7f, Limiter.Ceiling + 1e-3f);
        // Skipping leading zeros allows for a delayed output. The 1000 frames compared have level
        // 0.5; the jump to 9 comes only at frame 2000.
        Assert.Equal(input[..1000], output.SkipWhile(frame => frame == Vector2.Zero).Take(1000));
    }

    [Theory]
    [InlineData(0, false, 1000)]
    [InlineData(1, false, 500)]
    [InlineData(0, true, 3872)]
    public void An_effect_sounds_as_long_as_its_pitch_and_loop_say(float pitch, bool loops, int frames)
    {
        var mixer = new Mixer();
        // The samples are constant and positive, so counting positive frames measures the length.
        // Pitch 1 halves 1000 frames to 500.
        mixer.Add(new EffectVoice(new Sound("") { Samples = [.. Enumerable.Repeat((short)3000, 1000)] }, pitch, loops));
        var output = new Vector2[4000];
        mixer.Mix(output);
        Assert.Equal(frames, output.Count(frame => frame.X > 0));
    }

    [Fact]
    public void The_speaker_takes_whatever_a_wild_game_asks_of_it()
    {
        var log = new Driver().Stage.Log;
        var random = new Random(5);
        var names = assets.List("sounds").Append("missing").ToArray();
        var voices = new List<IVoice>();
        using var speaker = new Speaker(assets);
        for (int frame = 0; frame < 400; frame++)
        {
            for (int i = 0; i < 10; i++)
                speaker.Play(names[random.Next(names.Length)], 2 * random.NextSingle() - 1);
            if (frame % 20 == 0)
                voices.Add(speaker.Loop(names[random.Next(names.Length)]));
            if (frame % 50 == 0)
                voices.Add(speaker.Music(names[random.Next(names.Length)]));
            // Stopped voices stay in the list, so one may be stopped again. Frame 0 adds voices
            // first, so the list is not empty here.
            if (frame % 30 == 0)
                voices[random.Next(voices.Count)].Stop();
            // Passes true at frames 0, 140 and 280, and false at 70, 210 and 350.
            if (frame % 70 == 0)
                speaker.Pause(frame % 140 == 0);
            if (frame == 300)
                speaker.StopEffects();
            speaker.Update(log);
            Thread.Sleep(5);
        }
        Assert.Empty(log.Lines);
    }
}

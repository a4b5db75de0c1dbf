using Microsoft.Xna.Framework;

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
                int loudest = 0;
                foreach (short sample in samples)
                    loudest = Math.Max(loudest, Math.Abs((int)sample));
                Assert.True(loudest > 1500, $"{loudest} at most");
            }
        );
    }

    [Fact]
    public void Music_goes_on_where_its_file_ends()
    {
        using var track = new OggReader(assets.PathOf("sounds/BGM_common.ogg"));
        int length = track.ReadAll().Length;
        using var again = new OggReader(assets.PathOf("sounds/BGM_common.ogg"));
        var twice = new byte[length * 3 / 2 & ~3];
        again.ReadLooping(twice);
        Assert.Equal(twice[..(length / 2 & ~3)], twice[length..]);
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
            if (frame % 30 == 0)
                voices[random.Next(voices.Count)].Stop();
            if (frame % 70 == 0)
                speaker.Pause(frame % 140 == 0);
            if (frame == 300)
                speaker.StopEffects();
            speaker.Update(log);
            FrameworkDispatcher.Update();
            Thread.Sleep(5);
        }
        Assert.Empty(log.Lines);
    }
}

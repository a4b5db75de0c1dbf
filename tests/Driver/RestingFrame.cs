namespace Gemvault.Testing;

/// <summary>One frame in which the player does nothing: the bytes that it allocated, and the texts that appeared in it.</summary>
public sealed record RestingFrame(long Garbage, string[] NewTexts)
{
    /// <summary>By then nearly every idle motion, sparkle and hint has played once. What it allocates the first time is kept.</summary>
    public const int SecondsToSettle = 120;

    /// <summary>Plays and measures a number of frames.</summary>
    public static List<RestingFrame> Measure(Driver game, int count, Action playFrame)
    {
        List<RestingFrame> frames = [];
        string[] textsBefore = [.. game.Texts];
        while (frames.Count < count)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            playFrame();
            long garbage = GC.GetAllocatedBytesForCurrentThread() - before;
            string[] texts = [.. game.Texts];
            frames.Add(new(garbage, [.. texts.Where((text, i) => text != textsBefore.ElementAtOrDefault(i))]));
            textsBefore = texts;
        }
        return frames;
    }
}

using Gemvault.Desktop;
using Gemvault.Player;

namespace Gemvault.Benchmarks;

/// <summary>Measures a save on the game's thread. <see cref="FileFolder"/> does the writing on its own.</summary>
public static class Saves
{
    public static void Measure()
    {
        Action save = UserDataManager.Instance.EncodeSave;
        double time = Enumerable.Range(0, 51).Select(_ => Cost.OnThread(save)).Median();
        Console.WriteLine($"A save: {time:0.00} ms of the game's thread (under 1), {Cost.Garbage(save) / 1024} KB of garbage");
    }
}

using System.Globalization;
using Gemvault.App;
using Gemvault.Kit;

namespace Gemvault.Testing.Days;

/// <summary>The save of a <see cref="DaysRun"/> as a data folder, with the time at which it was written.</summary>
public static class SavedDay
{
    private const string TimeFile = "time.txt";

    public static void Write(DaysRun run, string folder)
    {
        var save = Directory.CreateDirectory(Path.Combine(folder, "save"));
        foreach (var (name, text) in run.Disk.Files)
            File.WriteAllText(Path.Combine(save.FullName, name), text);
        File.WriteAllText(Path.Combine(folder, TimeFile), TimeZoneInfo.ConvertTime(run.Game.Clock.UtcNow, DaysRun.Zone).ToString("O"));
    }

    /// <summary>The files and the clock for a <see cref="Driver"/> that goes on from there.</summary>
    public static (MemoryFolder Disk, DeviceClock Clock) Read(string folder)
    {
        var disk = new MemoryFolder();
        foreach (string file in Directory.GetFiles(Path.Combine(folder, "save")))
            disk.Write(Path.GetFileName(file), File.ReadAllText(file));
        var time = DateTimeOffset.Parse(File.ReadAllText(Path.Combine(folder, TimeFile)), CultureInfo.InvariantCulture);
        return (disk, new DeviceClock(time.ToUniversalTime(), DaysRun.Zone));
    }

    /// <summary>Starts the game from these files, with the kit and without a display.</summary>
    public static Driver Start(ulong seed, MemoryFolder disk, DeviceClock clock)
    {
        var game = new Driver(seed, disk, clock, hasDisplay: false);
        DeviceBridge.Attach(new DesktopKit());
        Boot.Start(game.Stage);
        return game;
    }
}

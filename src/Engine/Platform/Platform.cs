namespace Gemvault.Engine;

/// <summary>The platform services of a stage. The defaults suit tests: files in memory and no sound.</summary>
public sealed class Platform
{
    public required Assets Assets { get; init; }
    public DeviceClock DeviceClock { get; init; } = new DeviceClock();
    public IDataFolder Data { get; init; } = new MemoryFolder();
    public ISpeaker Speaker { get; init; } = new SilentSpeaker();
    public Device Device { get; init; } = new();

    /// <summary>
    /// False when nothing will ever be drawn. Particles are then not emitted and looping clips not posed; play is the same.
    /// </summary>
    public bool HasDisplay { get; init; } = true;
}

namespace Gemvault.Engine;

/// <summary>The platform services of a stage. The defaults suit tests: files in memory and no sound.</summary>
public sealed class Platform
{
    public required Assets Assets { get; init; }
    public DeviceClock DeviceClock { get; init; } = new DeviceClock();
    public IDataFolder Data { get; init; } = new MemoryFolder();
    public ISpeaker Speaker { get; init; } = new SilentSpeaker();
    public Device Device { get; init; } = new();
}

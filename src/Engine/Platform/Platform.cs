namespace Gemvault.Engine;

/// <summary>What the machine below lends to a stage. The defaults suit a check: memory for a disk, silence for a speaker.</summary>
public sealed class Platform
{
    public required Assets Assets { get; init; }
    public DeviceClock DeviceClock { get; init; } = new DeviceClock();
    public IDataFolder Data { get; init; } = new MemoryFolder();
    public ISpeaker Speaker { get; init; } = new SilentSpeaker();
    public Device Device { get; init; } = new();
}

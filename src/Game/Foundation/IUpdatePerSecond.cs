namespace Gemvault.Foundation;

/// <summary>Something that changes with every second of the clock.</summary>
public interface IUpdatePerSecond
{
    void Tick();
}

namespace Gemvault.Foundation;

/// <summary>Ticked once a second after <see cref="MainClock.RegisterCUPS"/>.</summary>
public interface IUpdatePerSecond
{
    void Tick();
}

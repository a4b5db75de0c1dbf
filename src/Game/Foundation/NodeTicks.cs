namespace Gemvault.Foundation;

/// <summary>Connects nodes to the once-a-second clock.</summary>
public static class NodeTicks
{
    /// <summary>Calls <paramref name="tick"/> when the node is shown, and then every second until it is hidden.</summary>
    public static void EverySecond(this Node node, Action tick)
    {
        var receiver = new Receiver(tick);
        node.WhileShown(() => MainClock.RegisterCUPS(receiver), () => MainClock.UnregisterCUPS(receiver));
    }

    private sealed class Receiver(Action tick) : IUpdatePerSecond
    {
        public void Tick() => tick();
    }
}

using System.Globalization;
using Gemvault.Foundation;

namespace Gemvault.DeveloperTools;

/// <summary>The time spent in a level. It is hidden; to use it, show it and pass it to <see cref="MainClock.RegisterCUPS"/>.</summary>
internal sealed class TestTimer : Label, IUpdatePerSecond
{
    private readonly DateTimeOffset startTime = Now;

    private static DateTimeOffset Now => Stage.Current.Platform.DeviceClock.UtcNow;

    public void Init() => IsActive = false;

    public void Tick() => Text = (Now - startTime).ToString(@"mm\:ss", CultureInfo.InvariantCulture);
}

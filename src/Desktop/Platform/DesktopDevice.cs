/*
 * Answers the engine's questions about the computer from .NET and SDL, and hands downloads to
 * HttpDownload and links to the system. Network state passes through two fields: a system event
 * sets isOnline at any moment, and RefreshNetwork copies it to hasNetwork, the one the game reads.
 * A link that can't be opened costs only a warning in the log.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>The <see cref="Device"/> of a desktop computer.</summary>
public sealed class DesktopDevice : Device
{
    /// <summary>
    /// Volatile, because the event that sets it can come on another thread than the one that calls
    /// RefreshNetwork.
    /// </summary>
    private volatile bool isOnline = NetworkInterface.GetIsNetworkAvailable();
    /// <summary>
    /// Stays true until the first RefreshNetwork, even on a computer that starts offline.
    /// </summary>
    private bool hasNetwork = true;

    public DesktopDevice() => NetworkChange.NetworkAvailabilityChanged += (_, change) => isOnline = change.IsAvailable;

    /// <summary>Changes only between two steps.</summary>
    public override bool HasNetwork => hasNetwork;

    /// <summary>Updates <see cref="HasNetwork"/>; called before each step.</summary>
    public void RefreshNetwork() => hasNetwork = isOnline;

    public override IReadOnlyList<string> Languages => Sdl.Languages();
    public override string Name => Environment.MachineName;
    public override string Model => $"{RuntimeInformation.OSArchitecture}";
    public override string System => RuntimeInformation.OSDescription;

    public override Download StartDownload(string address) => HttpDownload.Start(address);

    protected override void LaunchUrl(Uri address)
    {
        try
        {
            using var opened = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
        }
        catch (Exception error) when (error is Win32Exception or PlatformNotSupportedException or FileNotFoundException)
        {
            Stage.Current.Log.Warning($"{address} can't be opened: {error.Message}");
        }
    }
}

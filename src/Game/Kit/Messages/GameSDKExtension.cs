using System.Globalization;

namespace Gemvault.Kit;

/// <summary>Operations of the receiver that no message of the kit reaches.</summary>
public static class GameSDKExtension
{
    /// <summary>Leaves full screen and resizes the window to a size such as "1080,1920".</summary>
    public static void OnResolutionChanged(this GameSDKCallbackListener listener, string resolutionStr)
    {
        string[] fields = resolutionStr.Split(',');
        int width = int.Parse(fields[0], CultureInfo.InvariantCulture);
        int height = int.Parse(fields[1], CultureInfo.InvariantCulture);
        Stage.Current.Log.Info($"Android resolution changed: {width}x{height}");
        Stage.Current.Platform.Device.RequestedWindowSize = (width, height);
    }
}

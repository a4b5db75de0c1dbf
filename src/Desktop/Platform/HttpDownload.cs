/*
 * Fetches a text on a pool thread and reports the outcome through the Download that Start has
 * already returned, as Succeed or as Fail.
 */
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Carries out a <see cref="Download"/> over HTTP, in the background.</summary>
public static class HttpDownload
{
    /// <summary>
    /// An answer over 1 &lt;&lt; 20 = 1,048,576 bytes makes GetStringAsync throw, as a timeout
    /// does, and so ends in Fail.
    /// </summary>
    private static readonly HttpClient client = new() { Timeout = TimeSpan.FromSeconds(15), MaxResponseContentBufferSize = 1 << 20 };

    public static Download Start(string address)
    {
        var download = new Download();
        _ = Task.Run(() => Fetch(address, download));
        return download;
    }

    private static async Task Fetch(string address, Download download)
    {
        try
        {
            download.Succeed(await client.GetStringAsync(address, download.Aborted));
        }
        catch (Exception error)
        {
            download.Fail(error.Message);
        }
    }
}

/*
 * Tests the bundle loader's downloads against a small HTTP server that runs inside the test
 * itself. A test starts a download, which returns a flow, then serves the request with Answer, and
 * at last calls Finish to step the stage until the flow is done. Answer comes before Finish
 * because it blocks until a connection is waiting, without stepping the stage. Loaders made by
 * NewLoader share the cache, so a bundle fetched by one can be loaded by the next.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Gemvault.Restoration;

namespace Gemvault.Desktop.Tests;

/// <summary>The download source of the bundle loader, against a server on the loopback address.</summary>
public sealed class BundleDownloadTests : IDisposable
{
    private const string Bundle = """{"name": "extra", "assets": {"gate": "areas/area_01_b1"}}""";

    /// <summary>
    /// Port 0 lets the system choose a free port. NewLoader reads the chosen one from
    /// LocalEndpoint, which works because the constructor has started the server by then.
    /// </summary>
    private readonly TcpListener server = new(IPAddress.Loopback, 0);
    private readonly Stage stage = new(new Platform { Assets = Assets.Open(), Device = new DesktopDevice() }, seed: 1);

    public BundleDownloadTests() => server.Start();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// The cases are an error status, an asset path that climbs out of its folder, and a bundle
    /// with another name than the requested one and no assets. Each must end in an IOException and
    /// must not stop the next attempt.
    /// </summary>
    [Theory]
    [InlineData("404 Not Found", "")]
    [InlineData("200 OK", """{"name": "extra", "assets": {"gate": "../../save/UserData"}}""")]
    [InlineData("200 OK", """{"name": "area_01"}""")]
    public void A_failed_download_is_tried_again_and_a_good_one_is_cached(string status, string body)
    {
        var loader = NewLoader();
        var failed = loader.DownLoadAssetBundleAsync("extra");
        Assert.StartsWith("GET /gemvault/extra ", Answer(status, body));
        Assert.Throws<IOException>(() => Finish(failed));

        var load = loader.DownLoadAssetBundleAsync("extra");
        Answer("200 OK", Bundle);
        Finish(load)!.Unload();

        // With the server gone, a fresh loader can only succeed from the cache. The same request
        // failing after ClearCache confirms it.
        server.Stop();
        Assert.Equal("areas/area_01_b1", Finish(NewLoader().DownLoadAssetBundleAsync("extra"))!.LoadAsset("gate"));

        NewLoader().ClearCache();
        Assert.Throws<IOException>(() => Finish(NewLoader().DownLoadAssetBundleAsync("extra")));
    }

    [Fact]
    public void A_request_for_another_name_aborts_the_earlier_one()
    {
        var loader = NewLoader();
        var first = loader.DownLoadAssetBundleAsync("slow");
        loader.CacheAssetBundleAsync("extra");
        // The server answers neither request, so this failure has to come from the loader.
        Assert.Throws<IOException>(() => Finish(first));
        Assert.Null(Finish(loader.DownLoadAssetBundleAsync("../secret")));
    }

    private BuildAssetBundleManager NewLoader() => new() { testABuri = $"http://{server.LocalEndpoint}/gemvault/" };

    /// <summary>Answers one request, and returns its first line.</summary>
    private string? Answer(string status, string body)
    {
        Assert.True(SpinWait.SpinUntil(server.Pending, TimeSpan.FromSeconds(20)));
        using var client = server.AcceptTcpClient();
        using var reader = new StreamReader(client.GetStream());
        string? request = reader.ReadLine();
        // Skips the headers up to the blank line that ends them.
        while (reader.ReadLine() is { Length: > 0 }) { }
        // Content-Length counts bytes, and body.Length counts characters. They agree because the
        // bodies here are plain ASCII.
        client
            .GetStream()
            .Write(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n{body}"));
        return request;
    }

    private AssetBundle? Finish(Flow<AssetBundle?> load)
    {
        while (!load.IsDone)
        {
            Thread.Sleep(1);
            stage.Step();
        }
        // GetResult throws the exception of a failed load, which is what the tests for IOException
        // catch.
        return load.GetAwaiter().GetResult();
    }
}

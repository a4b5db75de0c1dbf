using Gemvault.Foundation;

namespace Gemvault.Restoration;

// The download source and its cache.
public sealed partial class BuildAssetBundleManager
{
    private const string cachePath = "AssetBundleCache";

    /// <summary>The content of each downloaded bundle by its name, as stored in the data folder.</summary>
    private Dictionary<string, string>? localCache;
    private Download? uwr;
    private string? lastABName;

    /// <summary>The base address of downloads, which ends with "gemvault/"; empty while there is no server.</summary>
    public string testABuri { get; set; } = Configs.Get<Settings>().testABuri;

    /// <summary>Returns a bundle from the cache or the server; null for a name that no bundle may have.</summary>
    /// <exception cref="IOException">The download failed, was aborted, or brought something other than the bundle.</exception>
    public async Flow<AssetBundle?> DownLoadAssetBundleAsync(string abName)
    {
        if (!IsBundleName(abName))
            return null;
        CacheAssetBundleAsync(abName);
        var request = uwr!;
        await Flow.Until(() => request.IsDone);
        Store(abName, request);
        if (!IsBundle(abName, request))
            throw new IOException($"The download of {abName} failed: {request.Error ?? "The answer is not that bundle."}");
        return FindLoaded(abName) ?? AssetBundles.Instance.LoadFromText(request.Text!);
    }

    /// <summary>Starts to download a bundle into the cache, and aborts an unfinished download of another one.</summary>
    public void CacheAssetBundleAsync(string abName)
    {
        if (abName == lastABName || !IsBundleName(abName))
            return;
        CacheCheck();
        uwr?.Abort();
        lastABName = abName;
        var request = Request(abName);
        uwr = request;
        Flow.Run(StoreWhenDone());

        async Flow StoreWhenDone()
        {
            await Flow.Until(() => request.IsDone);
            Store(abName, request);
        }
    }

    /// <summary>Reads the cache, once. A damaged one counts as empty.</summary>
    public void CacheCheck()
    {
        if (localCache is not null)
            return;
        try
        {
            localCache = Json.Read<Dictionary<string, string>>(Stage.Current.Platform.Data.Read(cachePath) ?? "{}");
        }
        catch (System.Text.Json.JsonException)
        {
            localCache = [];
        }
    }

    public void ClearCache()
    {
        localCache = [];
        Stage.Current.Platform.Data.Delete(cachePath);
    }

    private static bool IsBundle(string abName, Download request) => request.Text is { } text && AssetBundle.Read(text)?.name == abName;

    private Download Request(string abName)
    {
        if (localCache!.GetValueOrDefault(abName) is not { } text || AssetBundle.Read(text) is null)
            return Stage.Current.Platform.Device.StartDownload(testABuri + abName);
        var cached = new Download();
        cached.Succeed(text);
        return cached;
    }

    /// <summary>Caches a finished download. A failed one is forgotten, so that the next request tries again.</summary>
    private void Store(string abName, Download request)
    {
        if (!IsBundle(abName, request))
        {
            if (request == uwr)
                lastABName = null;
            return;
        }
        if (localCache!.GetValueOrDefault(abName) == request.Text)
            return;
        localCache![abName] = request.Text!;
        Stage.Current.Platform.Data.Write(cachePath, Json.Write(localCache));
    }

    /// <summary>The address from which bundles are downloaded.</summary>
    [ConfigFile("BuildAssetBundleManager")]
    public sealed class Settings
    {
        public string testABuri = "";
    }
}

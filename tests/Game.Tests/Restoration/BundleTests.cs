/*
 * Checks how asset bundles are found, refused, shared and freed. BuildAssetBundleManager loads an
 * area from the shipped files or through the store, whose answers reach it as callbacks; SilentKit
 * takes the store's place and never answers, so a test can send those callbacks by hand or let the
 * loader run out of time. AssetBundles is checked with damaged text, and AssetBundleManager with
 * the swap from one chapter's bundle to the next.
 */
using Gemvault.Kit;
using Gemvault.Player;
using static Gemvault.Restoration.BuildAssetBundleManager;

namespace Gemvault.Restoration.Tests;

/// <summary>The shipped files, the store's packs, and the holder of the card and chapter bundles.</summary>
public class BundleTests
{
    private readonly Driver game = new();
    /// <summary>
    /// Callbacks must go to the same loader that started the load, so a test uses this one instance
    /// for both.
    /// </summary>
    private readonly BuildAssetBundleManager loader = new();

    [Theory]
    [InlineData(LoadFrom.StreamingAsset, false)]
    [InlineData(LoadFrom.PlayAssetDelivery_InstallTime, false)]
    [InlineData(LoadFrom.PlayAssetDelivery_FastFollow, false)]
    [InlineData(LoadFrom.PlayAssetDelivery_InstallTime, true)]
    [InlineData(LoadFrom.PlayAssetDelivery_FastFollow, true)]
    public void A_source_gives_the_bundle_or_nothing(LoadFrom source, bool hasKit)
    {
        if (hasKit)
            game.AttachKit();
        Assert.Null(game.Await(loader.LoadBuildAssetBundle("missing", source)));
        // A name that climbs out of the folder must give nothing, even though it leads to a bundle
        // that exists.
        Assert.Null(game.Await(loader.LoadBuildAssetBundle("../PackagedAssets/area_01", source)));
        var bundle = game.Await(loader.LoadBuildAssetBundle("area_01", source));
        Assert.Equal("areas/area_01", bundle!.LoadAsset("building_001_SkeletonData"));
        // The night name leads to the bundle already loaded for area_01, and the same instance is
        // returned.
        Assert.Same(bundle, game.Await(loader.LoadBuildAssetBundle("area_01_night", source)));
    }

    [Theory]
    [InlineData(LoadFrom.PlayAssetDelivery_InstallTime)]
    [InlineData(LoadFrom.PlayAssetDelivery_FastFollow)]
    public void A_store_that_never_answers_ends_in_no_bundle(LoadFrom source)
    {
        // The loader has to give up by itself: the load must end, with null, within the 21 s
        // allowed here.
        DeviceBridge.Attach(new SilentKit());
        Assert.Null(game.Await(loader.LoadBuildAssetBundle("area_01", source), seconds: 21));
    }

    /// <summary>
    /// The store reports completion after the given seconds. After 14 s the pack still counts,
    /// after 16 s the loader has given up, and an error code spoils even a quick completion.
    /// </summary>
    [Theory]
    [InlineData(14, 0, true)]
    [InlineData(16, 0, false)]
    [InlineData(1, 7, false)]
    public void A_pack_that_is_not_installed_is_fetched(float seconds, int errorCode, bool isLoaded)
    {
        var store = new SilentKit();
        DeviceBridge.Attach(store);
        var load = loader.LoadBuildAssetBundle("area_02", LoadFrom.PlayAssetDelivery_FastFollow);
        // The order follows the loader's questions: the first path request fails, the status says
        // not installed, which leads to fetchAssets, and after completion the path is delivered.
        loader.SimpleFailCallback("area_02");
        game.Step(2);
        loader.PADAssetStatusUpdatedCallback("area_02", (int)PADAssetStatus.NOT_INSTALLED, 0, 9, 0, 0);
        game.Seconds(seconds);
        Assert.Contains("fetchAssets", store.Calls);
        loader.PADAssetStatusUpdatedCallback("area_02", (int)PADAssetStatus.COMPLETED, errorCode, 9, 9, 100);
        game.Step(2);
        loader.SimpleSuccessCallback("area_02", "AssetBundles/PackagedAssets/area_02/src/main/assets/area_02");
        Assert.Equal(isLoaded, game.Await(load) is not null);
    }

    /// <summary>
    /// Text that can't be read, a bundle without a name, and asset paths that climb upwards or
    /// start at the root all give null rather than an exception.
    /// </summary>
    [Theory]
    [InlineData("no bundle")]
    [InlineData("""{"name": ""}""")]
    [InlineData("""{"name": "a", "assets": {"x": "../save/UserData"}}""")]
    [InlineData("""{"name": "a", "assets": {"x": "/etc/passwd"}}""")]
    public void A_damaged_or_prying_bundle_is_refused(string text) => Assert.Null(AssetBundles.Instance.LoadFromText(text));

    [Fact]
    public void The_holder_serves_cards_and_the_current_chapter_and_frees_the_previous_one()
    {
        var freed = new List<string>();
        AssetBundles.Instance.Unloaded += bundle => freed.Add(bundle.name);
        var holder = new AssetBundleManager();
        var chapter = new Area2InfoListSO { assetBundleName = "story_1", fullAssetPath = "stories/" };
        BuildEventDataMgr.Instance.Initialize([chapter]);
        game.Await(holder.LoadAssets());
        Assert.Equal("cards/card_03_1", holder.LoadCardSprite("021011"));
        Assert.Equal("stories/chapter_1_s1", holder.LoadSkeletonDataAsset("chapter_1_s1"));

        chapter.assetBundleName = "story_2";
        game.Await(holder.LoadBuildEventAsset());
        // Loading the same chapter again must change nothing, so story_1 appears only once among
        // the freed bundles.
        game.Await(holder.LoadBuildEventAsset());
        holder.UnloadCardAsset();
        Assert.Equal(["story_1", "ab_scene_snowfield"], freed);
        Assert.Null(holder.LoadCardSprite("021011"));
        Assert.Null(holder.LoadSkeletonDataAsset("chapter_1_s1"));
        Assert.Equal(0, UserDataManager.HomeSceneLoadingCount);
    }

    /// <summary>Records calls and answers none.</summary>
    private sealed class SilentKit : IDeviceKit
    {
        public List<string> Calls { get; } = [];
        public Queue<KitMessage> Outbox { get; } = [];
        public bool IsInFront => false;

        public object GetStatic(string className, string field) => field;

        public object New(string className, object[] args) => className;

        public object? CallOn(object target, string method, object[] args, Type resultKind) => null;

        /// <summary>
        /// Only the method's name is recorded; null is returned for every call, so a loader waiting
        /// for an answer depends on callbacks or its own time limit.
        /// </summary>
        public object? Call(string className, string method, object[] args, Type resultKind)
        {
            Calls.Add(method);
            return null;
        }
    }
}

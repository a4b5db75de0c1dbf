using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Foundation.Tests;

public sealed class ConfigsTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("config");

    public void Dispose() => folder.Delete(true);

    /// <summary>The player can't mend it: the game must begin all the same.</summary>
    [Fact]
    public void A_damaged_file_leaves_the_usual_rules()
    {
        string config = Directory.CreateDirectory(Path.Combine(folder.FullName, "config")).FullName;
        File.WriteAllText(Path.Combine(config, "GameConfigSO.json"), "{ \"maxLife\": 7, \"maxLev");
        File.WriteAllText(Path.Combine(config, "RemoteConfig.json"), "{ \"Ad_Interstitial_CDTime\": 40 }");
        var stage = new Stage(new Platform { Assets = new Assets(folder.FullName) }, 1);
        Assert.Equal(
            (5, 40, 0),
            (
                Configs.Get<GameConfigSO>().maxLife,
                FirebaseSdk.GetIntRemoteConfig("Ad_Interstitial_CDTime"),
                FirebaseSdk.GetIntRemoteConfig("Nothing")
            )
        );
        Assert.Equal(1, stage.Log.Errors);
    }
}

/*
 * Follows a purchase whose save fails, from the tap in the shop to its consumption in the store.
 * An obstacle folder blocks one of the save files, and the test then either restarts the game or
 * goes on playing before the obstacle is removed. Start and Close stand for one run of the game
 * over the same root folder, so what the second run knows comes from the disk or the store.
 */
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Shop;

namespace Gemvault.Desktop.Tests;

/// <summary>Purchases with the real save folder, which reports a failed write instead of throwing.</summary>
public sealed class PurchaseTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("gemvault").FullName;
    private FileFolder? files;
    private TestKit kit = null!;

    public void Dispose()
    {
        files?.Dispose();
        Directory.Delete(root, true);
    }

    [Theory]
    [InlineData("UserData", true)]
    [InlineData("UserData", false)]
    [InlineData("UserData.spare", true)]
    [InlineData("UserData.spare", false)]
    public void A_purchase_that_can_not_be_saved_is_granted_once_and_stays_in_the_store(string file, bool closesGame)
    {
        var game = Start();
        int coins = UserDataManager.Coin;
        PopupManager.OpenShop();
        game.Seconds(1);
        game.Tap(PopupManager.CurrentPage!.Find<Bundle>("Coins_1000")!.Find<TextButton>("Buy")!);
        // A folder in the place of the temporary file makes every write fail.
        string obstacle = Directory.CreateDirectory(Path.Combine(root, $"{file}.new")).FullName;
        kit.Buy();
        AskStore();
        // The coins are granted in memory although nothing could be saved. The purchase must not
        // be consumed yet, or a restart would lose it with the coins.
        Assert.Equal((coins + 1000, false), (UserDataManager.Coin, GameSDKConfig.Instance.HasRestoreItem()));
        Assert.DoesNotContain(kit.Calls, call => call.Name == "BillingSdk.handleConsumePurchase");

        if (closesGame)
            Close();
        Directory.Delete(obstacle);
        if (closesGame)
            Start();
        AskStore();
        GameSDKConfig.Instance.ConsumeAllPurchase();
        // The store has offered the purchase again, and the total must still be 1000 more, not
        // 2000.
        Assert.Equal(coins + 1000, UserDataManager.Coin);
        Close();
        // An empty list on disk shows that the purchase was consumed in the end, once saving
        // worked.
        Assert.Contains("\"unconsumed\":[]", File.ReadAllText(Path.Combine(root, "DesktopKit")));
    }

    private Driver Start()
    {
        files = new FileFolder(root);
        var game = new Driver(data: files);
        kit = game.AttachKit();
        SampleHome.Open(game);
        return game;
    }

    private void AskStore()
    {
        Purchase.RefreshProducts();
        kit.Settle();
    }

    private void Close()
    {
        // Saves while the folder still accepts writes, as Dispose is what finishes them. Clearing
        // the field keeps the test's own Dispose from closing the folder again.
        UserDataManager.SaveToFile();
        files!.Dispose();
        files = null;
    }
}

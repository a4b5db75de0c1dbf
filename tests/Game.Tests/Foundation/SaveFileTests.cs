/*
 * Checks that a new player is written to the data folder and that a second game over the same
 * folder reads the changed coins back.
 */
using Gemvault.Foundation;

namespace Gemvault.Tests.Foundation;

public class SaveFileTests
{
    private readonly MemoryFolder folder = new();

    private UserDataManager Start(out Driver driver)
    {
        driver = new Driver(data: folder);
        var player = UserDataManager.Instance;
        player.InitCheck(false);
        driver.Step();
        return player;
    }

    [Fact]
    public void A_new_player_is_saved_once_and_found_again()
    {
        var player = Start(out _);
        Assert.Equal((2, 2000, 1), (folder.Writes, UserDataManager.Coin, UserDataManager.NextLevelID));
        player.userData.coins = 77;
        player.SaveMe();
        player.SaveMe();
        // No step runs between SaveMe and the restart, so the data is written here directly.
        UserDataManager.SaveToFile();
        Start(out _);
        Assert.Equal(77, UserDataManager.Coin);
    }
}

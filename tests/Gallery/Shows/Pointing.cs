using Gemvault.Interface;

namespace Gemvault.Gallery.Shows;

/// <summary>How the game answers the mouse and the keyboard.</summary>
public static class Pointing
{
    /// <summary>The mouse is over "Play".</summary>
    public static void Button(Driver driver)
    {
        LevelPages.StartFirst(driver);
        driver.Stage.Input.SendMove(driver.Find("Common_Play_Button")!.WorldPosition);
        driver.Seconds(0.3f);
    }

    /// <summary>A page lies over another, which has stepped back.</summary>
    public static void Stacked(Driver driver)
    {
        LevelPages.Revive(driver);
        PopupManager.Show("NoADPopup", overlap: true);
        driver.Seconds(1);
    }

    /// <summary>The message leaves the field free.</summary>
    public static void RefusedLetter(Driver driver)
    {
        HomePages.Name(driver);
        foreach (char letter in "Zoë")
            driver.Stage.Input.Send(new(InputKind.Text, Character: letter));
        driver.Seconds(0.3f);
    }

    /// <summary>The first move: the collected gems shrink as they leave.</summary>
    [Film(8, 6)]
    public static void FirstMove(Driver driver)
    {
        var player = LevelPlayer.Enter(driver, 1, withTutorial: true);
        driver.Seconds(2);
        player.FollowTutorial();
    }
}

using Gemvault.Interface;

namespace Gemvault.Home.Tests;

/// <summary>A simple home screen, over which pages are opened.</summary>
public abstract class HomePageFixture
{
    protected Driver driver = new();

    protected HomePageFixture() => SampleHome.Open(driver);

    protected static string Top => EventPlayer.Top;

    protected PopupPage Open(string page)
    {
        var shown = driver.Await(PopupManager.ShowPopPageAsync(page))!;
        driver.Seconds(0.5f);
        return shown;
    }

    /// <summary>Taps something, and waits until that has had its effect.</summary>
    protected void Tap(string what)
    {
        driver.Tap(what);
        driver.Seconds(0.3f);
    }

    protected void Type(string text)
    {
        foreach (char letter in text)
            driver.Stage.Input.Send(new InputEvent(InputKind.Text, Character: letter));
        driver.Step();
    }
}

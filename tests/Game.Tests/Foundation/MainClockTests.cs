/*
 * Checks the clock that ticks its registered listeners once a second, the back key's handling of
 * popups, and the formats for time left. Open puts a MainClock and a PopupManager into a bare
 * scene, so the tests need no real home or level scene. Popup pages are registered before Open,
 * and Top then tells which page is in front.
 */
using Gemvault.Interface;

namespace Gemvault.Foundation.Tests;

public class MainClockTests
{
    private readonly Driver game = new();

    private sealed class Counter(Action<Counter>? onTick = null) : IUpdatePerSecond
    {
        public int Ticks { get; private set; }

        public void Tick()
        {
            // Counts before the callback runs, so the callback sees the new number and a tick that
            // throws is still counted.
            Ticks++;
            onTick?.Invoke(this);
        }
    }

    private void Open(string scene)
    {
        game.Stage.Scenes.Register(scene, () => new Scene { Children = { new MainClock(), new PopupManager() } });
        game.Stage.Scenes.Load(scene);
        game.Step(2);
    }

    [Fact]
    public void Everybody_ticks_once_a_second_whoever_comes_goes_or_fails()
    {
        Open("HomeScene");
        Counter leaver = new(counter =>
        {
            if (counter.Ticks == 2)
                MainClock.UnregisterCUPS(counter);
        });
        Counter failing = new(counter =>
        {
            if (counter.Ticks > 1)
                throw new InvalidOperationException("a bad second");
        });
        Counter steady = new();
        foreach (var counter in new[] { leaver, failing, steady, steady })
            MainClock.RegisterCUPS(counter);
        // Registering ticks a listener at once, so two registrations give 2 before any second has
        // passed.
        Assert.Equal(2, steady.Ticks);

        game.Seconds(10);
        // One tick came from registering and one from the first second, in which the listener
        // removed itself while the clock was going round.
        Assert.Equal(2, leaver.Ticks);
        // 2 from registering plus 10 seconds: the double registration does not double the ticks.
        // The ten errors are the failing listener's, which threw in each second but not on
        // registering.
        Assert.Equal(12, steady.Ticks);
        Assert.Equal(10, game.Errors.Count());
    }

    [Theory]
    [InlineData("GameScene", "QuitPopup")]
    [InlineData("HomeScene", "CommonConfirmPopup")]
    public void The_back_key_asks_before_it_leaves_and_closes_what_is_open(string scene, string question)
    {
        PopupPages.Instance.Register("QuitPopup", () => new PopupPage());
        PopupPages.Instance.Register("CommonConfirmPopup", () => new CommonConfirmPopupDisplayer());
        PopupPages.Instance.Register("SettingPopup", () => new PopupPage());
        _ = new Level.GameManager();
        Open(scene);

        game.Press(Key.Back);
        game.Seconds(1);
        Assert.Equal(question, Top());
        game.Press(Key.Back);
        game.Seconds(1);
        // "Home" is the name reported when no popup is open, in the level scene too.
        Assert.Equal("Home", Top());

        Flow.Run(PopupManager.ShowPopPageAsync("SettingPopup"));
        game.Seconds(1);
        game.Press(Key.Back);
        game.Seconds(1);
        Assert.Equal("Home", Top());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(1, 3, 0, 0, "1d 3h", "1d 3h")]
    [InlineData(0, 0, 59, 5, "00:59:05", "59:05")]
    [InlineData(0, 5, 7, 9, "05:07:09", "5h 7m")]
    public void Time_left_is_formatted_with_its_largest_units(int days, int hours, int minutes, int seconds, string full, string brief)
    {
        var left = new TimeSpan(days, hours, minutes, seconds);
        // From a day up both formats agree. Below that the full one keeps hours, minutes and
        // seconds, while the brief one gives two units: 5:07:09 becomes "5h 7m".
        Assert.Equal((full, brief), (MainClock.GetLeftTimeFormat(left), MainClock.GetShotLeftTimeFormat(left)));
    }

    private static string Top()
    {
        PopupManager.GetCurPopPage(out string page);
        return page;
    }
}

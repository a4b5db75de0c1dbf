/*
 * Places two plain buttons and a slider in the popup scene and sends them taps or single input
 * events. The cooldown and the lock are static in ButtonBase, so what happens to one button
 * affects the others.
 */
using Gemvault.Kit;

namespace Gemvault.Interface.Tests;

/// <summary>The lock and the click cooldown that all buttons share.</summary>
public sealed class ButtonTests : PopupFixture
{
    private readonly SimpleButton left = new()
    {
        Name = "Left",
        Size = new(100, 100),
        X = -100,
        screen_module_name = "left",
        popup_module_name = "unused",
    };
    private readonly SimpleButton right = new()
    {
        Name = "Right",
        Size = new(100, 100),
        X = 100,
    };
    private readonly SettingSlider slider;
    /// <summary>
    /// Both buttons raise this one counter, so it shows whether a tap on either came through.
    /// </summary>
    private int clicks;

    public ButtonTests()
    {
        slider = new() { Y = 300 };
        left.clickEvent = right.clickEvent = () => clicks++;
        driver.Stage.Scenes.Active!.Children.Add([left, right, slider]);
        driver.Seconds(1);
    }

    [Fact]
    public void Two_quick_taps_count_as_one_even_on_two_buttons()
    {
        driver.Tap(left);
        driver.Tap(right);
        Assert.Equal(1, clicks);
        driver.Seconds(0.1f);
        driver.Tap(right);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_locked_button_animates_and_logs_analytics_but_does_nothing()
    {
        // Locks are counted: two locks and one unlock leave one, so the buttons are still locked.
        ButtonBase.Lock();
        ButtonBase.Lock();
        ButtonBase.Unlock();
        driver.Stage.Input.Send(new(InputKind.Down, left.WorldPosition));
        driver.Seconds(0.15f);
        Assert.Equal(0.92f, left.UniformScale, 0.001f);
        driver.Stage.Input.Send(new(InputKind.Up, left.WorldPosition));
        driver.Seconds(0.3f);
        Assert.Equal(1, left.UniformScale);
        Assert.Equal(0, clicks);
        Assert.Equal("left", Analytics.Log.Last("screen_module_click")!["screen_module_name"]);
        // No popup is open, so only the screen's module name is logged and the button's popup name
        // goes unused.
        Assert.Null(Analytics.Log.Last("popup_module_click"));

        driver.Tap(slider);
        Assert.False(slider.isOn);
    }

    [Fact]
    public void A_hold_that_was_reset_does_not_release_a_later_one()
    {
        var old = ButtonBase.Hold();
        ButtonBase.ResetLockLevel();
        Assert.True(ButtonBase.CanClick());
        using var later = ButtonBase.Hold();
        // The reset has already cancelled this hold. If disposing it still lowered the count, the
        // later hold would be undone and buttons would work too early.
        old.Dispose();
        old.Dispose();
        Assert.False(ButtonBase.CanClick());
    }
}

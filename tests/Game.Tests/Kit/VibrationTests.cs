/*
 * Checks what the vibration calls send to a silent vibrator that records them. The constructor
 * switches vibration on and makes one step, so a test starts with the distance between ticks
 * already kept. Tests then vary the player's switch, the device's abilities or the pattern.
 */
using Gemvault.Player;

namespace Gemvault.Kit.Tests;

/// <summary>What reaches the vibrator.</summary>
public class VibrationTests
{
    private readonly Driver game = new();

    public VibrationTests()
    {
        UserDataManager.SetVibration(true);
        game.Step();
    }

    private SilentVibrator Vibrator => game.Vibrator;

    [Fact]
    public void Ticks_keep_a_distance_even_from_one_that_was_switched_off()
    {
        // Ticks is a running total. Ticks one step apart count once, and two steps apart count
        // twice. The call made while switched off adds nothing but still starts the distance, so
        // the next one a step later is dropped too.
        foreach (var (isOn, steps, ticks) in new[] { (true, 0, 1), (true, 1, 1), (true, 1, 2), (false, 2, 2), (true, 1, 2), (true, 1, 3) })
        {
            game.Step(steps);
            UserDataManager.SetVibration(isOn);
            Vibration.SimpleVibrate(false);
            Assert.Equal(ticks, Vibrator.Ticks);
        }
    }

    /// <summary>
    /// A negative amplitude becomes 255, 0 is raised to 1 and 300 is cut to 255. Without amplitude
    /// control 40 turns into 255, and at level 25 no amplitude is sent.
    /// </summary>
    [Theory]
    [InlineData(29, true, -5, 255)]
    [InlineData(29, true, 0, 1)]
    [InlineData(29, true, 40, 40)]
    [InlineData(29, true, 300, 255)]
    [InlineData(26, false, 40, 255)]
    [InlineData(25, true, 40, null)]
    public void A_one_shot_fits_the_device(int apiLevel, bool hasControl, int amplitude, int? sent)
    {
        Vibrator.ApiLevel = apiLevel;
        Vibrator.HasAmplitudeControl = hasControl;
        Vibration.Vibrate(10, amplitude, false);
        Assert.Equal((10, sent), Vibrator.LastOneShot);
    }

    [Fact]
    public void A_long_vibration_runs_until_it_is_cancelled_whatever_the_switch_says()
    {
        Vibration.SimpleLongVibrate(true, hf: true);
        Assert.Equal([2, 15], Vibrator.LastWaveform.Pattern);
        Assert.Equal([1, 30], Vibrator.LastWaveform.Amplitudes!);
        // The switch prevents a new vibration but does not stop a running one; that takes Cancel.
        UserDataManager.SetVibration(false);
        Assert.True(Vibrator.IsRunning);
        Vibration.Cancel();
        Vibration.SimpleLongVibrate(false, hf: false);
        Assert.False(Vibrator.IsRunning);
    }

    [Fact]
    public void A_pattern_from_a_text_plays_without_amplitudes_that_do_not_match_it()
    {
        // The space in the text is ignored. Three durations come with a single amplitude, so the
        // amplitudes are dropped and the pattern is played alone.
        Vibration.Vibrate(Vibration.ParsePattern("0, 40,15"), [Vibration.GetDefaultAmplitude()], repeat: -1, cancel: false);
        Assert.Equal([0, 40, 15], Vibrator.LastWaveform.Pattern);
        Assert.Null(Vibrator.LastWaveform.Amplitudes);
        Assert.Equal(1, Vibration.GetDefaultAmplitude());
    }
}

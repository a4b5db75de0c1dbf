/*
 * Builds a page where presses start or stop vibrations and one button toggles the buyer state.
 * Moving a slider only rewrites the labels; the values reach Vibration when a press handler calls
 * SetTestValues just before it starts a vibration. Holds end on release through a shared cancel,
 * while the timed run ends itself after a delay and keeps a lock for that long.
 */
using System.Globalization;
using Gemvault.Editor;
using Gemvault.Kit;
using Gemvault.Player;
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.DeveloperTools;

/// <summary>Tries out vibrations with other times and strengths, and switches whether the player counts as a buyer.</summary>
public sealed class VibrateTest : TestPage
{
    /// <summary>
    /// Turns slider steps into amplitude: the starting value 10 gives 100, and the maximum 25 gives
    /// 250.
    /// </summary>
    private const int AmplitudeStep = 10;

    /// <summary>
    /// A name's index is the id that its button hands to VibrateTest2, so reordering the names
    /// changes what each button plays.
    /// </summary>
    private static readonly string[] presetNames = ["Click", "Double", "Heavy", "Tick"];

    private readonly Slider slider1 = MakeSlider("Time", maximum: 100, value: 10);
    private readonly Slider slider2 = MakeSlider("Amplitude", maximum: 25, value: 10);
    private readonly Slider slider3 = MakeSlider("Gap", maximum: 500, value: 100);
    private readonly Label text1 = Text("");
    private readonly Label text2 = Text("");
    private readonly Label text3 = Text("");
    private readonly NumberInput longTime = new("Seconds", 2);
    private readonly TestButton adRemoveButton;
    /// <summary>
    /// True while a timed vibration runs, from its press until the finally block.
    /// </summary>
    private bool buttonLock;

    public VibrateTest()
    {
        adRemoveButton = new TestButton("Counts as a buyer", ToggleAd);
        slider1.Changed += _ => UpdateText();
        slider2.Changed += _ => UpdateText();
        slider3.Changed += _ => UpdateText();
        // The labels start empty and Changed has not fired yet, so they are filled once here.
        UpdateText();
        Build(
            "Vibration test",
            text1,
            slider1,
            text2,
            slider2,
            text3,
            slider3,
            RowOf(
                new TestButton("Short", TestButton1),
                new TestButton("Hold: long") { downEvent = TestButton2Down, upEvent = TestButton2Up },
                new TestButton("Hold: plain") { downEvent = TestButton2aDown, upEvent = TestButton2Up }
            ),
            RowOf(new TestButton("Long, for seconds:") { downEvent = () => Flow.Run(TestButton3Down()) }, longTime),
            RowOf([.. presetNames.Select((name, id) => new TestButton(name) { downEvent = () => TestButton4Down(id) })]),
            RowOf(adRemoveButton)
        );
    }

    private int Time => (int)slider1.Value;
    private int Amplitude => (int)slider2.Value * AmplitudeStep;
    private int Gap => (int)slider3.Value;

    protected override void OnShown() => UpdateAdButton();

    private static Slider MakeSlider(string name, int maximum, int value) =>
        new()
        {
            Name = name,
            Size = new(RowWidth, 48),
            IsTouchable = true,
            IsDraggable = true,
            Maximum = maximum,
            Value = value,
            MinBarWidth = 32,
            Children = { Background(FieldColor) },
            Bar = new Sprite("ui/flat") { Tint = ToolColor, Height = 48 },
        };

    private void UpdateText()
    {
        text1.Text = $"Time:{Time}";
        text2.Text = $"Amplitude:{Amplitude}";
        text3.Text = $"Long Vibrate Gap:{Gap}";
    }

    private void SetTestValues() => Vibration.SetTestVibrate(Time, Amplitude, Gap);

    private void TestButton1()
    {
        SetTestValues();
        Vibration.SimpleVibrate(true);
    }

    private void TestButton2Down()
    {
        SetTestValues();
        Vibration.SimpleLongVibrate(true, false);
    }

    private void TestButton2aDown()
    {
        SetTestValues();
        Vibration.SimpleLongVibrate2();
    }

    private static void TestButton2Up() => Vibration.Cancel();

    /// <summary>
    /// Vibrates for the typed number of seconds. The vibration starts before the text is parsed, so
    /// text that is no finite number reaches the finally block and cancels it at once.
    /// </summary>
    private async Flow TestButton3Down()
    {
        // Returning before the try matters: a second press during the delay must not run the
        // finally block, which would cancel the first run and release its lock.
        if (buttonLock)
            return;
        buttonLock = true;
        TestButton2Down();
        try
        {
            if (!float.TryParse(longTime.Text, CultureInfo.InvariantCulture, out float seconds) || !float.IsFinite(seconds))
                return;
            Stage!.Log.Info(longTime.Text);
            await Flow.Delay(seconds);
        }
        finally
        {
            Vibration.Cancel();
            buttonLock = false;
        }
    }

    private void TestButton4Down(int id)
    {
        SetTestValues();
        Vibration.VibrateTest2(id);
    }

    private void ToggleAd()
    {
        UserDataManager.Instance.TestModeToggleAd();
        UpdateAdButton();
    }

    /// <summary>
    /// Reads the state afresh instead of tracking it, so the button is also right when the page is
    /// shown after a change made elsewhere.
    /// </summary>
    private void UpdateAdButton() => adRemoveButton.Alpha = AlphaOf(UserDataManager.IsPurchasedAny);
}

namespace Gemvault.Level;

/// <summary>
/// The helper character beside the goals. Its mood follows the level (idle, worried, sad, cheering), and it plays a small gesture at random
/// intervals.
/// </summary>
public sealed class ExpressionController : Node, IStep
{
    private const float HelperScale = 232f / 300;

    /// <summary>Smaller, so that the jumps stay below the window's upper edge.</summary>
    private const float CheeringScale = 0.84f * HelperScale;
    private const int Idle = 0;
    private const int Worried = 1;
    private const int Sad = 2;
    private const int GestureTrack = 1;
    private const int WinksBeforeLookAround = 3;

    private static readonly string[] moods = ["idle", "worried", "sad"];
    private static readonly string[] animation_switch = ["startle", "sigh"];
    private static readonly string[] animation_wink = ["wink", "blink", "blink"];

    private readonly Puppet helper = new("character/helper") { UniformScale = HelperScale, Y = -81 };
    private readonly Vector2 winkTimeRange = LevelSettings.Current.ExpressionController.winkTimeRange;
    private bool winkUpdateFlag;
    private int winkCount;
    private double nextWinkTime;

    public ExpressionController()
    {
        // Clips only at the lower edge, so that the ears can stick out above the bar.
        Size = new(300, 200);
        Pivot = new(0.5f, 0);
        ClipsChildren = true;
        Children.Add(helper);
    }

    /// <summary>The mood: 0 at the start, 1 with few moves left or after a revive, 2 when out of moves.</summary>
    public int phase { get; private set; }

    public void Init()
    {
        winkCount = 0;
        winkUpdateFlag = true;
        phase = Idle;
        helper.Stop();
        helper.UniformScale = HelperScale;
        ShowMood();
        ScheduleNextWink();
    }

    /// <summary>Advances to the next worse mood, after the running gesture.</summary>
    public void SwitchPhase()
    {
        if (phase < Sad)
            ChangeMood(phase + 1, isQueued: true);
    }

    public void OnRevive() => ChangeMood(Worried);

    public void OnFail()
    {
        if (phase < Sad)
            ChangeMood(Sad);
    }

    public void Congrats()
    {
        winkUpdateFlag = false;
        helper.Stop(GestureTrack);
        helper.ScaleTo(CheeringScale, 0.15f);
        helper.Play("hooray");
        helper.Queue("cheer", loop: true);
    }

    public void Step()
    {
        // A gesture plays over the mood's loop, which shows again once it has ended.
        if (helper.CurrentOn(GestureTrack) is { HasEnded: true })
            helper.Stop(GestureTrack);
        if (!winkUpdateFlag || Stage!.Clock.Time <= nextWinkTime)
            return;
        string gesture = phase == Idle && winkCount == WinksBeforeLookAround ? "look" : animation_wink[phase];
        helper.PlayReusing(gesture, track: GestureTrack);
        winkCount++;
        ScheduleNextWink();
    }

    private void ChangeMood(int to, bool isQueued = false)
    {
        phase = to;
        string clip = animation_switch[to - 1];
        var run = isQueued ? helper.Queue(clip, track: GestureTrack) : helper.Play(clip, track: GestureTrack);
        run.On("change", ShowMood);
        ScheduleNextWink();
    }

    private void ShowMood() => helper.Play(moods[phase], loop: true);

    private void ScheduleNextWink() => nextWinkTime = Stage!.Clock.Time + Stage.VisualRandom.Float(winkTimeRange.X, winkTimeRange.Y);
}

namespace Gemvault.Level;

/// <summary>
/// The helper behind the field beside the goals. He looks on, worries when few moves are left, is sad when none is, and leaps when all is done.
/// Now and then he does something small.
/// </summary>
public sealed class ExpressionController : Node, IStep
{
    private const float Small = 232f / 300;
    private const int Gestures = 1,
        LookAround = 3;

    private static readonly string[] moods = ["idle", "worried", "sad"],
        animation_wink = ["wink", "blink", "blink"];

    private readonly Puppet helper = new("character/helper") { UniformScale = Small, Y = -81 };
    private readonly Vector2 winkTimeRange = LevelSettings.Current.ExpressionController.winkTimeRange;
    private bool winkUpdateFlag;
    private int winkCount;
    private double nextWinkTime;

    public ExpressionController()
    {
        // Only the lower edge of the field cuts him; his ears stand out above.
        (Size, Pivot, Clips) = (new(300, 200), new(0.5f, 0), true);
        Children.Add(helper);
    }

    /// <summary>0 at the start, 1 when it gets tight or goes on after all, 2 when the moves have run out.</summary>
    public int phase { get; private set; }

    public void Init()
    {
        (winkCount, winkUpdateFlag) = (0, true);
        Feel(0);
    }

    /// <summary>It gets worse.</summary>
    public void SwitchPhase()
    {
        if (phase < 2)
            Change(phase + 1);
    }

    public void OnRevive() => Change(1);

    public void OnFail()
    {
        if (phase < 2)
            Change(2);
    }

    public void Congrats()
    {
        winkUpdateFlag = false;
        helper.Stop(Gestures);
        helper.Play("cheer", loop: true);
    }

    public void Step()
    {
        if (!winkUpdateFlag || Stage!.Clock.Time <= nextWinkTime)
            return;
        helper
            .Play(phase == 0 && winkCount == LookAround ? "look" : animation_wink[phase], track: Gestures)
            .OnEnd(() => helper.Stop(Gestures));
        winkCount++;
        DrawNextWink();
    }

    private void Change(int to)
    {
        Feel(to);
        helper.PlayMotion(Motion.Wobble);
    }

    private void Feel(int mood)
    {
        phase = mood;
        helper.Stop(Gestures);
        helper.Play(moods[mood], loop: true);
        DrawNextWink();
    }

    private void DrawNextWink() => nextWinkTime = Stage!.Clock.Time + Stage.ShowRandom.Float(winkTimeRange.X, winkTimeRange.Y);
}

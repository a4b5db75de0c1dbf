using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Board;

/// <summary>The icon of a collected piece flying to its HUD counter, along a drop curve and then a lift curve.</summary>
public class Collectable : Node, IStep
{
    private const float CollectEffectCooldown = 0.15f;
    private const float SoundCooldown = 0.15f;
    private const float LandingHandle = 150;
    private const float SizeAtCounter = 98;
    private const float SizeOverBoard = 56;
    private const float ShrinkSeconds = 0.1f;
    private static readonly Vector2 dropStartHandle = new(-25, -70);

    private readonly Particles trail = new("sparkTrail");
    private readonly Sprite shine = new("fx/glow") { Blend = Blend.Add, Tint = Color.Hex("#ffe9a8") };
    private readonly Puppet mainSprite;
    private readonly Sprite shadowSprite;
    private BezierWalkerForCollectable? walker;
    private BezierPath dropCurve = null!;
    private Vector2 counter;
    private float flownSeconds;
    private Action onArrival = () => { };

    private protected Collectable(string picture, int collectId)
    {
        this.collectId = collectId;
        Layer = Engine.Layer.ForegroundUICanvas;
        mainSprite = new Puppet(picture);
        if (mainSprite.Data.Clips.ContainsKey("fly"))
            mainSprite.Play("fly", loop: true);
        shadowSprite = new Sprite(mainSprite.Picture)
        {
            Tint = Color.Black,
            Position = new(12, -16),
            Alpha = 0.4f,
        };
        Children.Add([trail, shadowSprite, shine, mainSprite]);
        shine.FitInto(2 * mainSprite.Width);
    }

    /// <summary>The collect id of the counter that it flies to.</summary>
    public int collectId { get; }

    /// <summary>Creates an icon above the board.</summary>
    public static Collectable At(Vector2 worldPosition, string picture, int collectId)
    {
        var icon = picture == Collectable_Mail.Letter ? new Collectable_Mail(collectId) : new Collectable(picture, collectId);
        GameBoardManager.instance.Parent!.Children.Add(icon);
        icon.WorldPosition = worldPosition;
        return icon;
    }

    /// <summary>Flies to its goal's counter and decrements it on arrival.</summary>
    public virtual void StartMoveToLevelTargetDisplay() => StartBezierMoveToLevelTargetDisplay();

    public void StartBezierMoveToLevelTargetDisplay()
    {
        var display = MainGameUIManager.Instance;
        FlyTo(
            display.GetLevelTargetDisplayWorldPosition(collectId),
            100,
            60,
            () =>
            {
                AudioManager.PlayAudio(BoardSettings.Current.Collectable.SoundOf(collectId), SoundCooldown);
                display.UpdateLevelTargetDisplay(collectId, -1);
            }
        );
    }

    /// <summary>Flies to the coin counter along a randomised path.</summary>
    public void StartBezierMoveToRewardDisplay()
    {
        var display = MainGameUIManager.Instance;
        var random = Stage!.VisualRandom;
        float spread = GameBoardManager.instance.slotOriginalInterval;
        FlyTo(
            display.GetRewardDisplayWorldPosition(collectId),
            100 + random.Float(0, 0.75f * spread),
            60 - random.Float(0, 0.4f * spread),
            () =>
            {
                if (GameManager.LevelProgress == LevelProgress.Rewarding)
                    AudioManager.PlayAudio("g_gold_levelAdd", SoundCooldown);
                display.UpdateRewardDisplay(collectId, 1, false, false);
            }
        );
    }

    /// <param name="aside">Horizontal distance of the drop curve's end.</param>
    /// <param name="handle">Length of the Bézier handle at that end.</param>
    private void FlyTo(Vector2 counter, float aside, float handle, Action onArrival)
    {
        this.counter = counter;
        this.onArrival = onArrival;
        MainGameUIManager.Instance.OnGenerateCollectable(this, out int order);
        Order = order;
        // Drops to the left unless that would leave the screen.
        var start = WorldPosition;
        float side = start.X - 1.5f * GameBoardManager.instance.slotOriginalInterval <= -Stage!.Screen.Size.X / 2 ? 1 : -1;
        var end = start + new Vector2(side * aside, -125);
        dropCurve = new BezierPath(start, start + dropStartHandle, end - new Vector2(side * handle, 0), end);
        walker = new BezierWalkerForCollectable(this, shadowSprite, dropCurve);
    }

    public void Step()
    {
        if (walker is null)
            return;
        walker.Execute(Stage!.Clock.Delta);
        Resize(walker.DropCurveCompleted ? walker.NormalizedT : 0);
        if (walker.NormalizedT < 1 && !GameManager.instance.GameCancellation.IsCancellationRequested)
            return;
        if (!walker.DropCurveCompleted)
        {
            walker.SwitchToLiftCurve(dropCurve.ContinueTo(counter, LandingHandle));
            return;
        }
        walker = null;
        Arrive();
    }

    /// <summary>Shrinks at once, so that it is not taken for a piece of the board, and grows again just before the counter.</summary>
    private void Resize(float lift)
    {
        flownSeconds += Stage!.Clock.Delta;
        float growth = lift * lift * lift;
        float scale = Math2D.Lerp(SizeOverBoard, SizeAtCounter, growth) / MathF.Max(mainSprite.Width, mainSprite.Height);
        UniformScale = Math2D.Lerp(1, scale, MathF.Min(1, flownSeconds / ShrinkSeconds));
        shine.Alpha = 1 - growth;
    }

    private void Arrive()
    {
        onArrival();
        trail.StopAndDetach();
        this.ScaleTo(UniformScale * 0.6f, 0.12f);
        this.FadeTo(0, 0.12f);
        Flow.Run(LeaveAfter(ShowArrival()));
    }

    /// <summary>The end of a level waits for all icons, so an icon stays until its last spark is gone.</summary>
    private async Flow LeaveAfter(Particles? arrival)
    {
        await Flow.Until(() => trail.IsDestroyed && arrival is null or { IsDestroyed: true });
        MainGameUIManager.Instance.OnDestroyCollectable(this);
        Destroy();
    }

    /// <summary>Plays sparks at the counter, at most once per <see cref="CollectEffectCooldown"/>.</summary>
    private Particles? ShowArrival()
    {
        var last = Stage!.Get<LastArrival>();
        if (Stage.Clock.Time - last.Time <= CollectEffectCooldown)
            return null;
        last.Time = Stage.Clock.Time;
        return Particles.Play("arrive", this);
    }

    private sealed class LastArrival
    {
        public double Time = double.MinValue;
    }
}

using Gemvault.Foundation;
using Gemvault.Level;

namespace Gemvault.Board;

/// <summary>The icon of a collected piece on its way to its counter: it dips, swings round and rises.</summary>
public class Collectable : Node, IStep
{
    private const float CollectEffectCooldown = 0.15f,
        SoundGuard = 0.15f,
        LandingHandle = 150,
        SizeAtCounter = 98;
    private static readonly Vector2 dropStartHandle = new(-25, -70);

    private readonly Particles trail = new("sparkTrail");
    private readonly Puppet mainSprite;
    private readonly Sprite shadowSprite;
    private BezierWalkerForCollectable? walker;
    private BezierPath dropCurve = null!;
    private Vector2 counter;
    private Action atCounter = () => { };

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
        Children.Add([trail, shadowSprite, mainSprite]);
    }

    /// <summary>The counter that it flies to.</summary>
    public int collectId { get; }

    /// <summary>Lays an icon over the board.</summary>
    public static Collectable At(Vector2 worldPosition, string picture, int collectId)
    {
        var icon = picture == Collectable_Mail.Letter ? new Collectable_Mail(collectId) : new Collectable(picture, collectId);
        GameBoardManager.instance.Parent!.Children.Add(icon);
        icon.WorldPosition = worldPosition;
        return icon;
    }

    /// <summary>Flies to the counter of its goal, which counts down when it arrives.</summary>
    public virtual void StartMoveToLevelTargetDisplay() => StartBezierMoveToLevelTargetDisplay();

    public void StartBezierMoveToLevelTargetDisplay()
    {
        var display = MainGameUIManager.Instance;
        // Icons of one match spread a little, so that each of them is seen and heard.
        FlyTo(
            display.GetLevelTargetDisplayWorldPosition(collectId),
            100 + Stage!.ShowRandom.Float(0, 60),
            60,
            () =>
            {
                AudioManager.PlayAudio(BoardSettings.Current.Collectable.SoundOf(collectId), SoundGuard);
                display.UpdateLevelTargetDisplay(collectId, -1);
            }
        );
    }

    /// <summary>Flies to the counter of coins, each coin on a way of its own.</summary>
    public void StartBezierMoveToRewardDisplay()
    {
        var display = MainGameUIManager.Instance;
        var random = Stage!.ShowRandom;
        float spread = GameBoardManager.instance.slotOriginalInterval;
        FlyTo(
            display.GetRewardDisplayWorldPosition(collectId),
            100 + random.Float(0, 0.75f * spread),
            60 - random.Float(0, 0.4f * spread),
            () =>
            {
                if (GameManager.LevelProgress == LevelProgress.Rewarding)
                    AudioManager.PlayAudio("g_gold_levelAdd", SoundGuard);
                display.UpdateRewardDisplay(collectId, 1, false, false);
            }
        );
    }

    /// <param name="aside">How far to the side the drop ends.</param>
    /// <param name="handle">How long the path already runs sideways there.</param>
    private void FlyTo(Vector2 counter, float aside, float handle, Action atCounter)
    {
        (this.counter, this.atCounter) = (counter, atCounter);
        MainGameUIManager.Instance.OnGenerateCollectable(this, out int order);
        Order = order;
        // To the left, unless the screen ends there.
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
        if (walker.DropCurveCompleted)
            UniformScale = Math2D.Lerp(1, SizeAtCounter / MathF.Max(mainSprite.Width, mainSprite.Height), walker.NormalizedT);
        if (walker.NormalizedT < 1 && !GameManager.instance.GameCancellation.IsCancellationRequested)
            return;
        if (!walker.DropCurveCompleted)
        {
            walker.SwitchToLiftCurve(dropCurve.OnTo(counter, LandingHandle));
            return;
        }
        walker = null;
        Arrive();
    }

    private void Arrive()
    {
        atCounter();
        trail.LetGo();
        ShowArrival();
        MainGameUIManager.Instance.OnDestroyCollectable(this);
        this.ScaleTo(UniformScale * 0.6f, 0.12f);
        this.FadeTo(0, 0.12f).OnEnd(Destroy);
    }

    /// <summary>Sparks at the counter; when many icons come at once, only some of them bring any.</summary>
    private void ShowArrival()
    {
        var last = Stage!.Get<LastArrival>();
        if (Stage.Clock.Time - last.Time <= CollectEffectCooldown)
            return;
        last.Time = Stage.Clock.Time;
        Particles.Play("arrive", this);
    }

    private sealed class LastArrival
    {
        public double Time = double.MinValue;
    }
}

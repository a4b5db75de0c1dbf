using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>
/// Shows the home screen's tutorials: a mask darkens and blocks everything but the target, with an arrow and a text bubble. Only one
/// tutorial runs at a time, until <see cref="OverGuide"/> ends it.
/// </summary>
public sealed class GuideManager : Node, IStep
{
    /// <summary>The draw order of what lies above the highlighted target.</summary>
    public const int CalloutOrder = 102;

    private const int MaskOrder = 100;
    private const int TargetOrder = 101;
    private const float FadeSeconds = 0.25f;
    private const float MaskAlpha = 0.72f;
    private const float ArrowBob = 26;

    private readonly Node guideRoot = new()
    {
        Fill = Vector2.Zero,
        Layer = Engine.Layer.GuideLayer,
        Order = MaskOrder,
        IsActive = false,
    };
    private readonly Sprite guideMask = new("") { Fill = Vector2.Zero, IsTouchable = true };
    private readonly Sprite arrowIcon = new("ui/guide_arrow") { Pivot = new(0.5f, 0.05f) };
    private readonly Node guideArrow;
    private readonly Node callout = new() { Order = CalloutOrder };
    private readonly Sprite guideContextRoot = new("ui/bubble");
    private readonly DarkText guideContextText = new(40) { Wraps = true };

    private bool bIsGuiding;
    private GuideConfigData curGuideData = new();
    private GuideModelKey curGuideKey;
    private int curGuideStep;
    private Node? target;
    private Layer? savedLayer;
    private int? savedOrder;

    public GuideManager()
    {
        Fill = Vector2.Zero;
        guideArrow = new Node { Children = { arrowIcon } };
        guideContextRoot.Children.Add(guideContextText);
        callout.Children.Add([guideArrow, guideContextRoot]);
        guideRoot.Children.Add([guideMask, callout]);
        Children.Add(guideRoot);
        Stage.Current.Set(this);
    }

    public static GuideManager? Instance => Stage.Current.Find<GuideManager>();

    /// <summary>True while a tutorial runs, even between its steps.</summary>
    public static bool IsGuiding => Instance is { bIsGuiding: true };

    /// <summary>True while a step is on the screen, and its mask leaves only the target to click.</summary>
    public static bool IsPointing => Instance is { target: not null };

    /// <summary>True when any input ends the current step.</summary>
    public static bool IsLeakGuide => Instance is { curGuideData.isLeakGuide: true };

    /// <summary>The tutorial overlay, to which popups may add nodes of their own.</summary>
    public static Node? GuideRoot => Instance?.guideRoot;

    /// <summary>
    /// Shows a tutorial step on a target. False when the step is already complete or can't be shown now; ask again at the next arrival.
    /// </summary>
    public bool ShowGuide(GuideModelKey guideKey, int stepIndex, Node curGuideTrans)
    {
        if (!IsAlwaysShown(guideKey) && UserDataManager.Instance.IsGuideComplete(guideKey, stepIndex))
            return false;
        if (guideKey == GuideModelKey.BuildFirstScene && PopupManager.IsOpen)
            return false;
        if (bIsGuiding && curGuideKey != guideKey)
            return false;
        var step = Configs.Get<GuideConfigSO>().GetGuideConfigDataByKey(guideKey, stepIndex);
        if (!curGuideTrans.IsShown || !IsInFront(step))
            return false;

        RestoreTarget();
        curGuideData = step;
        curGuideKey = guideKey;
        curGuideStep = stepIndex;
        bIsGuiding = true;
        if (LocksPager)
            HomeSceneUIManager.DisablePageSlider();
        HighlightTarget(curGuideTrans);
        PointAt(curGuideTrans);
        // A press in progress may be on the target, and would end the step unseen.
        Stage!.Input.CancelClick();
        return true;
    }

    /// <summary>Ends the current step, and with <paramref name="overImm"/> the whole tutorial.</summary>
    public void OverGuide(bool overImm)
    {
        if (!bIsGuiding)
            return;
        if (!curGuideData.canRepeat)
            UserDataManager.Instance.SaveGuideStep(curGuideKey, curGuideStep);
        HideStep();
        if (overImm)
            bIsGuiding = false;
    }

    /// <summary>Ends the tutorial without saving its current step as complete.</summary>
    public void StopGuiding()
    {
        if (target is not null)
            HideStep();
        bIsGuiding = false;
    }

    public void Step()
    {
        if (bIsGuiding && curGuideData.isLeakGuide && Stage!.Input.AnyDown)
            OverGuide(true);
        // Without its target, the mask would leave nothing to click.
        if (target is { IsShown: false })
            StopGuiding();
    }

    /// <summary>Follows the target, which may be anchored to an edge of the window.</summary>
    protected override void OnResized()
    {
        if (target is { IsDestroyed: false } node)
            PointAt(node);
    }

    /// <summary>False for tutorials that lead to another page, which must leave the pager enabled.</summary>
    private bool LocksPager => !IsAlwaysShown(curGuideKey) && curGuideKey != GuideModelKey.CardCollect;

    /// <summary>
    /// Whether the player sees the page that a step belongs to. At home a tutorial begins only on the home page; its later steps are
    /// shown by the page that it has led to.
    /// </summary>
    private bool IsInFront(GuideConfigData step)
    {
        PopupManager.GetCurPopPage(out string page);
        if (!page.Contains(step.PopupName))
            return false;
        return step.popName.Length > 0
            || !PopupManager.IsBusy && (bIsGuiding || HomeSceneUIManager.Instance is { IsHomePageInFront: true });
    }

    private static bool IsAlwaysShown(GuideModelKey key) => key is GuideModelKey.BuildHome or GuideModelKey.BuildGuide2;

    /// <summary>Fades the mask in and draws the target above it, without moving the target.</summary>
    private void HighlightTarget(Node node)
    {
        target = node;
        savedLayer = node.Layer;
        savedOrder = node.Order;
        node.Layer = Engine.Layer.GuideLayer;
        node.Order = TargetOrder;

        bool isPlain = curGuideData.maskSprite.Length == 0;
        guideMask.Picture = curGuideData.maskSprite;
        guideMask.Tint = isPlain ? Theme.DarkNavy.WithAlpha(MaskAlpha) : Color.White;
        guideMask.IsTouchable = !curGuideData.isLeakGuide;
        guideMask.IsActive = !curGuideData.isLeakGuide;
        Stage!.Tweens.Kill(guideRoot);
        guideRoot.IsActive = true;
        callout.IsActive = true;
        // What can't be seen at all catches no press.
        guideRoot.Alpha = 0.01f;
        guideRoot.FadeTo(1, FadeSeconds);
    }

    private void HideStep()
    {
        if (LocksPager)
            HomeSceneUIManager.EnablePageSlider();
        RestoreTarget();
        FadeOutMask();
    }

    /// <summary>Unblocks input at once but fades the mask out, because a popup's shade may be fading in.</summary>
    private void FadeOutMask()
    {
        callout.IsActive = false;
        guideMask.IsTouchable = false;
        Stage!.Tweens.Kill(guideRoot);
        guideRoot.FadeTo(0, FadeSeconds).OnEnd(() => guideRoot.IsActive = false);
    }

    private void RestoreTarget()
    {
        if (target is { IsDestroyed: false } node)
        {
            node.Layer = savedLayer;
            node.Order = savedOrder;
        }
        target = null;
    }

    private void PointAt(Node node)
    {
        var middle = guideRoot.ToLocal(node.ToWorld(node.Bounds.Center));
        guideArrow.IsActive = curGuideData.guideType == GuideType.ArrowType;
        guideArrow.Position = middle + ToVector2(curGuideData.offsetPos);
        guideArrow.Rotation = AngleOf(curGuideData.arrowDir);
        Stage!.Tweens.Kill(arrowIcon);
        arrowIcon.Y = ArrowBob;
        arrowIcon.MoveYTo(0, 0.45f).Oscillate();

        guideContextRoot.IsActive = curGuideData.hasTextTip;
        if (!curGuideData.hasTextTip)
            return;
        bool hasOwnSize = curGuideData.textRectSize != Vector2.Zero;
        guideContextText.MaxWidth = (hasOwnSize ? curGuideData.textRectSize.X : 760) - 100;
        guideContextText.Key = curGuideData.textKey;
        guideContextRoot.Size = hasOwnSize
            ? curGuideData.textRectSize
            : new(guideContextText.TextWidth + 100, guideContextText.Height + 90);
        guideContextRoot.Position = OnScreen(new(0, middle.Y), guideContextRoot.Size / 2);
        guideContextRoot.UniformScale = 0;
        guideContextRoot.ScaleTo(1, 0.35f).Ease(Ease.OutBack).Delay(0.15f);

        Vector2 OnScreen(Vector2 position, Vector2 half)
        {
            var edge = guideRoot.Size / 2 - half - new Vector2(24);
            return Vector2.Clamp(position + ToVector2(curGuideData.textOffsetPos), -edge, edge);
        }
    }

    private static Vector2 ToVector2(System.Numerics.Vector3 position) => new(position.X, position.Y);

    /// <summary>The arrow's rotation in degrees. Its picture points down.</summary>
    private static float AngleOf(ArrowDir direction) =>
        90
        + direction switch
        {
            ArrowDir.Up => 90,
            ArrowDir.Down => -90,
            ArrowDir.Left => 180,
            ArrowDir.LeftDown => -135,
            ArrowDir.RightDown => -45,
            ArrowDir.LeftUp => 135,
            ArrowDir.RightUp => 45,
            _ => 0,
        };
}

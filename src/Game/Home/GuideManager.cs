using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Home;

/// <summary>
/// Teaches one thing at a time: everything else goes dark and can't be touched, an arrow points at the thing, and a bubble says what
/// it is for. A lesson runs until it is ended for good, and as long as it runs no other may begin.
/// </summary>
public sealed class GuideManager : Node, IStep
{
    private const int MaskOrder = 100,
        SubjectOrder = 101,
        SpeechOrder = 102;
    private const float FadeSeconds = 0.25f,
        Shade = 0.72f,
        Nod = 26;

    private readonly Node guideRoot = new()
    {
        Fill = Vector2.Zero,
        Layer = Engine.Layer.GuideLayer,
        Order = MaskOrder,
        IsActive = false,
    };
    private readonly Sprite guideMask = new("") { Fill = Vector2.Zero, IsTouchable = true };
    private readonly Sprite arrowIcon = new("ui/guide_arrow") { Pivot = new(0.5f, 0.05f) };
    private readonly Node guideArrow,
        speech = new() { Order = SpeechOrder };
    private readonly Sprite guideContextRoot = new("ui/bubble");
    private readonly DarkText guideContextText = new(40) { Wraps = true };

    private bool bIsGuiding;
    private GuideConfigData curGuideData = new();
    private GuideModelKey curGuideKey;
    private int curGuideStep;
    private Node? subject;
    private (Layer? Layer, int? Order) subjectPlace;

    public GuideManager()
    {
        Fill = Vector2.Zero;
        guideArrow = new Node { Children = { arrowIcon } };
        guideContextRoot.Children.Add(guideContextText);
        speech.Children.Add([guideArrow, guideContextRoot]);
        guideRoot.Children.Add([guideMask, speech]);
        Children.Add(guideRoot);
        Stage.Current.Set(this);
    }

    public static GuideManager? Instance => Stage.Current.Find<GuideManager>();

    /// <summary>A lesson has begun and is not over, even if it shows nothing just now.</summary>
    public static bool IsGuiding => Instance is { bIsGuiding: true };

    /// <summary>The running step ends with whatever the player does.</summary>
    public static bool IsLeakGuide => Instance is { curGuideData.isLeakGuide: true };

    /// <summary>What lies over everything, for popups that put something of their own there.</summary>
    public static Node? GuideRoot => Instance?.guideRoot;

    /// <summary>Shows a step on a thing; false when it is known already, or not its time.</summary>
    public bool ShowGuide(GuideModelKey guideKey, int stepIndex, Node curGuideTrans)
    {
        PopupManager.GetCurPopPage(out string page);
        if (!IsAlwaysShown(guideKey) && UserDataManager.Instance.IsGuideComplete(guideKey, stepIndex))
            return false;
        if (guideKey == GuideModelKey.BuildFirstScene && PopupManager.IsOpen)
            return false;
        if (bIsGuiding && curGuideKey != guideKey)
            return false;
        var step = Configs.Get<GuideConfigSO>().GetGuideConfigDataByKey(guideKey, stepIndex);
        if (!page.Contains(step.PopupName))
            return false;

        PutBack();
        (curGuideData, curGuideKey, curGuideStep, bIsGuiding) = (step, guideKey, stepIndex, true);
        if (HoldsPages)
            HomeSceneUIManager.DisablePageSlider();
        Lift(curGuideTrans);
        Point(curGuideTrans);
        return true;
    }

    /// <summary>Ends the running step; the lesson itself only when told so.</summary>
    public void OverGuide(bool overImm)
    {
        if (!bIsGuiding)
            return;
        if (!curGuideData.canRepeat)
            UserDataManager.Instance.SaveGuideStep(curGuideKey, curGuideStep);
        if (HoldsPages)
            HomeSceneUIManager.EnablePageSlider();
        if (overImm)
            bIsGuiding = false;
        PutBack();
        Brighten();
    }

    public void Step()
    {
        if (bIsGuiding && curGuideData.isLeakGuide && Stage!.Input.AnyDown)
            OverGuide(true);
    }

    /// <summary>The thing has moved with the edges of the window.</summary>
    protected override void OnResized()
    {
        if (subject is { IsDestroyed: false } thing)
            Point(thing);
    }

    /// <summary>The pages may be turned in lessons that lead to another one.</summary>
    private bool HoldsPages => !IsAlwaysShown(curGuideKey) && curGuideKey != GuideModelKey.CardCollect;

    private static bool IsAlwaysShown(GuideModelKey key) => key is GuideModelKey.BuildHome or GuideModelKey.BuildGuide2;

    /// <summary>Raises the thing above the dark, where it stands.</summary>
    private void Lift(Node thing)
    {
        subject = thing;
        subjectPlace = (thing.Layer, thing.Order);
        (thing.Layer, thing.Order) = (Engine.Layer.GuideLayer, SubjectOrder);

        bool isPlain = curGuideData.maskSprite.Length == 0;
        guideMask.Picture = curGuideData.maskSprite;
        guideMask.Tint = isPlain ? Theme.Night.Fade(Shade) : Color.White;
        guideMask.IsActive = guideMask.IsTouchable = !curGuideData.isLeakGuide;
        Stage!.Tweens.Kill(guideRoot);
        (guideRoot.IsActive, speech.IsActive, guideRoot.Alpha) = (true, true, 0);
        guideRoot.FadeTo(1, FadeSeconds);
    }

    /// <summary>The dark goes slowly, for it may make way for the shade of a page, but it holds nobody any longer.</summary>
    private void Brighten()
    {
        guideMask.IsTouchable = speech.IsActive = false;
        Stage!.Tweens.Kill(guideRoot);
        guideRoot.FadeTo(0, FadeSeconds).OnEnd(() => guideRoot.IsActive = false);
    }

    private void PutBack()
    {
        if (subject is { IsDestroyed: false } thing)
            (thing.Layer, thing.Order) = subjectPlace;
        subject = null;
    }

    private void Point(Node thing)
    {
        var middle = guideRoot.ToLocal(thing.ToWorld(thing.Bounds.Middle));
        guideArrow.IsActive = curGuideData.guideType == GuideType.ArrowType;
        guideArrow.Position = middle + Flat(curGuideData.offsetPos);
        guideArrow.Rotation = AngleOf(curGuideData.arrowDir);
        Stage!.Tweens.Kill(arrowIcon);
        arrowIcon.Y = Nod;
        arrowIcon.MoveYTo(0, 0.45f).Ease(Ease.InOutSine).Loop(-1, backAndForth: true);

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

        Vector2 OnScreen(Vector2 place, Vector2 half)
        {
            var edge = guideRoot.Size / 2 - half - new Vector2(24);
            return Vector2.Clamp(place + Flat(curGuideData.textOffsetPos), -edge, edge);
        }
    }

    private static Vector2 Flat(System.Numerics.Vector3 place) => new(place.X, place.Y);

    /// <summary>The arrow is drawn pointing down.</summary>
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

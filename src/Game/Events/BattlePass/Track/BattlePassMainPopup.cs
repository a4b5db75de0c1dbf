/*
 * Builds the season pass page and drives it each time it is shown. The constructor makes the rows
 * once; ShowMe then stops an earlier replay, reads the last displayed and the current stage, and
 * starts InitAllItems. That fills the rows and the bank, and either starts the tutorial or jumps
 * to the last seen tier and replays the new keys. Claims come back from the rows through
 * claimRewardEvent, which shows the reward tip and can lead on to the next tutorial step or a card
 * pack. A new token for each showing keeps an older run from working on the page.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The track of the season pass: its tiers with their rewards, and the bank at the end.</summary>
public sealed partial class BattlePassMainPopup : PopupPage, IStep
{
    private const float ListTop = 700;
    private const float FirstRowY = 250;

    /// <summary>How far the lanes reach beyond the list, which can be dragged past its ends.</summary>
    private const float Overscroll = 560;
    private const GuideModelKey Tutorial = GuideModelKey.BattlePassGuide2;

    private readonly BattlePassDataMgr model = BattlePassDataMgr.Instance;
    private readonly BattlePassTopBar topBar = new() { Position = At(540, 687) };
    /// <summary>
    /// Holds the special first row from the start. Track adds the ordinary ones, and a row's place
    /// in the list is its tier index.
    /// </summary>
    private readonly List<BattlePassItem> battlePassItems = [new BattlePassFirstItem()];
    private readonly BattlePassBonusBankItem battlePassBonusBankItem = new();
    private readonly Scroll scrollRect = new() { Pivot = new(0.5f, 1), Y = -ListTop };
    private readonly TextButton activateBtn = new(Hue.Green, "BattlePassMainPopup_Activate_Button")
    {
        Position = At(860, 548),
        Size = new(380, 116),
    };
    private readonly Sprite activatedBtn = new("ui/button_yellow")
    {
        Position = At(860, 548),
        Size = new(380, 92),
        CornerScale = 0.66f,
        Children =
        {
            new LightText(42, "Product_TravelPass", Hue.Yellow) { Position = new(-14, 3), MaxWidth = 240 },
            new Sprite("pass/done") { X = 152 }.FitInto(88),
        },
    };
    private readonly Node flights = new() { Order = 2 };
    private readonly Node guideInfoBtn;
    private CancellationTokenSource cancelTokenSource = new();
    /// <summary>
    /// The list's offset at the previous Step, kept to notice movement.
    /// </summary>
    private float lastOffset;

    public BattlePassMainPopup()
    {
        Fit = BannerFit.BannerAndShorter;
        activateBtn.clickEvent = OnClickBuyBtn;
        // Track also fills battlePassItems, so the rows exist from here on.
        scrollRect.Content = Track();
        var header = new EventPageHeader(Hue.Purple, "BattlePassMainPopup_Title", () => Flow.Run(OnClickInfoBtn()));
        guideInfoBtn = header.Info;
        var content = new Node
        {
            Anchor = new(0.5f, 1),
            Children =
            {
                scrollRect,
                new Sprite("pass/header") { Position = At(540, 340) },
                BattlePassScenery.Airship(At(280, 384), 0.69f),
                new TimeLeft(model.GetLeftTimeStr) { Position = At(860, 452) },
                activateBtn,
                activatedBtn,
                BattlePassScenery.Ticket(At(604, 528), 180),
                Flag("pass/flag_free", "Free", Hue.Blue, 270),
                Flag("pass/flag_gold", "Product_TravelPass", Hue.Yellow, 810),
                topBar,
            },
        };
        Children.Add([content, header, flights]);
    }

    public override void ShowMe()
    {
        GuideManager.Instance?.OverGuide(true);
        // The old run is cancelled before the source is replaced, since afterwards nothing here
        // could reach its token. A cancelled source can't be used again, hence the new one.
        StopReplay();
        cancelTokenSource = new();
        HomeSceneUIManager.ScreenViewLog("screen_BattlePass");
        base.ShowMe();
        curStageInfo = model.CurrentStage;
        // Both stages are read before the top bar and the replay use them. InitAllItems later
        // calls TweenCompleteAll, and the replay goes on from the stage taken here.
        lastStageInfo = model.DisplayedStage;
        activateBtn.IsActive = !model.IsAdvanced;
        activatedBtn.IsActive = model.IsAdvanced;
        topBar.InitTopData(lastStageInfo);
        Flow.Run(InitAllItems(cancelTokenSource.Token));
        UserDataManager.LevelLog.lives_get_scene = "pass";
    }

    public override Flow HideMe()
    {
        StopReplay();
        HideTipAuto();
        return base.HideMe();
    }

    public override void OnClickCloseBtn()
    {
        HomeSceneUIManager.ScreenViewLog("screen_homePage");
        base.OnClickCloseBtn();
    }

    /// <summary>Neither the tutorial nor a tip follows the list, so the first holds it still and the second closes when it moves.</summary>
    public void Step()
    {
        scrollRect.IsDraggable = !GuideManager.IsGuiding;
        // Movement of one unit or less doesn't count, so tiny shifts leave an open tip alone.
        if (MathF.Abs(scrollRect.Offset - lastOffset) > 1)
            HideTipAuto();
        lastOffset = scrollRect.Offset;
    }

    /// <summary>
    /// The list takes the height that is left under its top edge, and never less than 0 on a very
    /// short page.
    /// </summary>
    protected override void OnResized() => scrollRect.Size = new(Screen.Width, Math.Max(0, Height - ListTop));

    /// <summary>
    /// Turns a point measured from the top left corner, with y downwards, into one relative to the
    /// top centre. If Screen.Width is 1080, At(540, 687) gives (0, -687).
    /// </summary>
    private static Vector2 At(float x, float y) => new(x - Screen.Width / 2, -y);

    private static Sprite Flag(string picture, string textKey, Hue hue, float x) =>
        new(picture)
        {
            Position = At(x, 776),
            Children =
            {
                new LightText(38, textKey, hue) { Y = 4, MaxWidth = 250 },
            },
        };

    private static void HideTipAuto() => PopupManager.HideTip();

    private static async Flow OnClickInfoBtn()
    {
        await PopupManager.ShowPopPageAsync(BattlePassPages.Rules, overlap: true);
        GuideManager.Instance?.OverGuide(true);
    }

    private void OnClickBuyBtn()
    {
        if (!model.IsAdvanced)
            PopupManager.Show(BattlePassPages.Offer, overlap: true);
    }

    private Node Track()
    {
        // The first row is in the list already, so only TierCount - 1 rows are added.
        while (battlePassItems.Count < model.TierCount)
            battlePassItems.Add(new BattlePassItem());
        foreach (var (index, row) in battlePassItems.Index())
        {
            row.Y = -FirstRowY - index * BattlePassItem.RowHeight;
            // Subscribed once, when the page is built. Doing this at each showing would show a tip
            // several times for one claim.
            row.claimRewardEvent += (position, rewards) => Flow.Run(OnClaimReward(position, rewards));
        }
        // Distances here count downwards from the top of the track, while Y is negative. With 10
        // tiers the last row is at -250 - 9 * 280 = -2770, so the bank begins at 2890.
        float bankTop = 120 - battlePassItems[^1].Y;
        float height = bankTop + BattlePassBonusBankItem.RowHeight;
        // The bank's Y is the middle between its top edge and the end of the track.
        battlePassBonusBankItem.Y = -(bankTop + height) / 2;
        return new Node
        {
            Pivot = new(0.5f, 1),
            Size = new(Screen.Width, height),
            Children =
            {
                Strip("pass/lanes", Screen.Width, -Overscroll, height - 100, repeats: true),
                Strip("pass/rail", 56, -Overscroll, bankTop + 200, repeats: false),
                new Sprite("")
                {
                    Y = -height - Overscroll / 2 + 2,
                    Size = new(Screen.Width, Overscroll),
                    Tint = Color.Hex("#c9c0f7"),
                },
                battlePassItems,
                battlePassBonusBankItem,
            },
        };

        // Takes the edges as distances below the track's top and works out centre and height. A
        // strip from -560 to 1000 gets Y -220 and height 1560, so it starts above the first row
        // and covers the overdrag.
        static Sprite Strip(string picture, float width, float top, float bottom, bool repeats) =>
            new(picture)
            {
                Y = -(top + bottom) / 2,
                Size = new(width, bottom - top),
                Repeats = repeats,
            };
    }

    private async Flow InitAllItems(CancellationToken cancellation)
    {
        foreach (var (index, row) in battlePassItems.Index())
            row.SetData(index);
        battlePassBonusBankItem.SetData();
        // With the tutorial on screen, nothing is replayed and TweenCompleteAll isn't called, nor
        // is the unlock flag cleared.
        if (ShowTutorial())
            return;
        await Flow.Frame();
        // The page may have been hidden or shown again during that frame, in which case this run
        // must not touch the list.
        if (cancellation.IsCancellationRequested)
            return;
        bool hasNewKeys = model.LastDisplayKeyCount < model.TotalKeyCount;
        // Without new keys the list stays where the player left it, unless it is still at its top.
        if (hasNewKeys || scrollRect.Offset == 0)
            JumpTo(GetItemNormalizedPos(lastStageInfo.curIndex));
        if (hasNewKeys)
        {
            // Called before the replay rather than after it, so it has happened even if the player
            // closes the page halfway.
            model.TweenCompleteAll();
            await StartShowTween(cancellation);
        }
        // The flag goes only when the run reaches its end. If it is cancelled, the flag stays set
        // and SetData plays the unlock again at the next showing.
        if (cancellation.IsCancellationRequested || !model.IsNeedShowAdvanceUnlock)
            return;
        AudioManager.PlayAudio("c_lock_unlock");
        model.IsNeedShowAdvanceUnlock = false;
    }

    /// <summary>Points at the first free reward, and at a later showing at the paid track. Returns false when both are done.</summary>
    private bool ShowTutorial()
    {
        var player = UserDataManager.Instance;
        if (player.IsGuideComplete(Tutorial, 2) || !model.ActiveCheck())
            return false;
        // The cells pointed at are in the first row, so the list has to be at its top.
        JumpTo(1);
        // If the game was closed right after the claim, there is no button left to point at.
        bool isFirstStep = !player.IsGuideComplete(Tutorial, 0) && !model.IsClaimReward(0, false);
        var first = battlePassItems[0];
        // Starts with step 0 on the free reward or goes straight to step 2 on the paid one. Step 1
        // is started by OnClaimReward. If there is no GuideManager the result is false, and the
        // page carries on as usual.
        return GuideManager.Instance?.ShowGuide(Tutorial, isFirstStep ? 0 : 2, isFirstStep ? first.freeReward : first.advanceReward)
            == true;
    }

    private async Flow OnClaimReward(Vector2 pos, CommonReward[] claimRewards)
    {
        // During the tutorial the tip becomes a child of the guide's root instead of this page. It
        // gets its world position only after that, because its local position depends on the
        // parent.
        var tip = new BattlePassClaimRewardTip { Order = GuideManager.CalloutOrder };
        (GuideManager.IsGuiding ? GuideManager.GuideRoot! : this).Children.Add(tip);
        tip.WorldPosition = pos;
        tip.Y += 90;
        await tip.ShowRewardTip(new() { rewards = claimRewards }, isPlayAudio: false);
        tip.Destroy();
        // Another page may have opened while the tip was showing. In that case neither the
        // tutorial nor a card pack is started over it.
        if (!IsOnTop)
            return;
        // A claim made during step 0 leads to step 1, which points at the information button.
        if (GuideManager.IsGuiding && !UserDataManager.Instance.IsGuideComplete(Tutorial, 0))
        {
            GuideManager.Instance!.OverGuide(false);
            GuideManager.Instance.ShowGuide(Tutorial, 1, guideInfoBtn);
        }
        // The claim may have put card packs in the queue, and they are opened once the tip is
        // gone.
        if (CardCollectDataMgr.PackQueue.Count > 0)
            PopupManager.Show(CardCollectPages.Pack, overlap: true);
    }
}

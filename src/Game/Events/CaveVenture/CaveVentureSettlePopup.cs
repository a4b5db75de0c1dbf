using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The treasure at the end of a won run, and those who share it. The player's share is granted already.</summary>
public sealed class CaveVentureSettlePopup : PopupPage
{
    private const float RobotWidth = 116;

    private readonly CaveVentureDataMgr model = CaveVentureDataMgr.Instance;
    private readonly AvatarDisplayer playerAvatar = CaveVentureScenery.Avatar(default, 210);
    private readonly Node robotAvatars = new() { Position = FromTopLeft.OfScreen(540, 1640) };
    private readonly LightText getCoinNumTex = new(108, null, Hue.Purple) { X = 65, MaxWidth = 380 };
    private readonly LightText shareDesTip = new(42, null, Hue.Purple) { Position = FromTopLeft.OfScreen(540, 1530), MaxWidth = 900 };
    private readonly TapHint tapTrans = CaveVentureScenery.Hint("Common_TapToClaim", 110);
    private readonly Sprite amount = new("ui/panel_cave") { Position = FromTopLeft.OfScreen(540, 1120), Size = new(600, 180) };
    private readonly RewardCoinsDisplayer rewardCoins;
    private readonly Node[] showTween;

    /// <summary>Stands in for the home screen's counter, which this page covers.</summary>
    private readonly Counter coinCounter = new("ui/coin")
    {
        Anchor = new(0.5f, 1),
        Y = -56,
        Size = new(280, 72),
    };
    private int getCoinNum;

    public CaveVentureSettlePopup()
    {
        enterType = EnterType.None;
        rewardCoins = new() { coinTarget = coinCounter.Icon, coinText = coinCounter.Text };
        amount.Children.Add([new Sprite("ui/coin") { X = -195 }.FitInto(124), getCoinNumTex]);
        var title = CaveVentureScenery.Title(Hue.Yellow, "CaveVentureSettlePopup_Title");
        var chest = new Node
        {
            Position = FromTopLeft.OfScreen(540, 770),
            Children = { new Rays(12, 520, Color.White.WithAlpha(0.5f)), CaveVentureScenery.Chest(default, 540, isOpen: true) },
        };
        var player = new Node { Position = FromTopLeft.OfScreen(540, 1365), Children = { playerAvatar } };
        var vault = new Backdrop("cave/vault_back")
        {
            Children =
            {
                chest,
                new Sprite("ui/coin_pile_3") { Position = FromTopLeft.OfScreen(215, 985) }.FitInto(240),
                new Sprite("ui/coin_pile_2") { Position = FromTopLeft.OfScreen(865, 985) }.FitInto(220),
                new Sprite("ui/coin_pile_4") { Position = FromTopLeft.OfScreen(860, 1365) }.FitInto(230),
                CaveVentureScenery.Miner(FromTopLeft.OfScreen(220, 1476), 280, "cheer"),
                amount,
                player,
                shareDesTip,
                robotAvatars,
            },
        };
        showTween = [title, chest, amount, player, shareDesTip];
        Children.Add([vault, new Confetti(30), title, tapTrans, coinCounter, rewardCoins, new TapArea(OnClickCloseBtn)]);
    }

    public override void ShowMe()
    {
        getCoinNum = model.Share;
        getCoinNumTex.SetKey("Number", 0);
        coinCounter.IsActive = false;
        playerAvatar.UpdateDisplay();
        InitRobots();
        shareDesTip.SetKey("CaveVenture_ShareReward", model.CurPlayerNum - 1);
        Node[] parts = [.. showTween, .. robotAvatars.Children];
        CaveVentureScenery.Collapse([.. parts, tapTrans]);
        base.ShowMe();
        Flow.Run(Celebrate(parts));
    }

    public override Flow HideMe()
    {
        AudioManager.UnPauseBGM();
        HomeSceneUIManager.UpdateCoinCount();
        return base.HideMe();
    }

    public override void OnClickCloseBtn() => Flow.Run(OnClickTapBtn());

    private void InitRobots()
    {
        var robots = model.GetRobotIcons().Take(12).ToArray();
        float distance = Math.Min(122, (950 - RobotWidth) / Math.Max(1, robots.Length - 1));
        robotAvatars.Children.Clear();
        foreach (var (index, robot) in robots.Index())
        {
            var avatar = CaveVentureScenery.Avatar(default, RobotWidth);
            avatar.UpdateDisplay(robot.icon, robot.frame);
            robotAvatars.Children.Add(new Node { X = (index - (robots.Length - 1) / 2f) * distance, Children = { avatar } });
        }
    }

    private async Flow Celebrate(Node[] parts)
    {
        using var hold = ButtonBase.Hold();
        await Flow.Delay(0.3f);
        AudioManager.PauseBGM();
        AudioManager.PlayAudio("e_lava_win");
        _ = getCoinNumTex.CountTo(0, getCoinNum, 1, coins => LocalizationUtil.GetTextTableString("Number", coins)).Delay(1);
        await CaveVentureScenery.PopIn(parts);
        tapTrans.PopIn(0.5f);
        await Flow.Delay(0.3f);
    }

    private async Flow OnClickTapBtn()
    {
        using var touchLock = new TouchLock();
        tapTrans.PopOut();
        coinCounter.FadeIn();
        rewardCoins.UpdateShowStartCoin(getCoinNum);
        await rewardCoins.CoinGo(getCoinNum, parentTrans: amount);
        await PopupManager.BackToHome();
    }
}

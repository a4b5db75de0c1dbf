/*
 * Builds the page after a won level from three blocks: the celebration group, the win streak panel
 * and the weekly league bar. The constructor assembles them hidden or at rest, ShowMe decides how
 * high the group sits and which of the other two blocks appears, and TweenPage starts two flows
 * side by side, one for the moving parts and one for the sound and the streak slide. Where both
 * could show, the league takes the place of the streak. Continue and close share one handler.
 */
using Gemvault.Board;
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level;

/// <summary>The popup after a won level, with the coins and the star earned.</summary>
public sealed class SuccessGamePopupDisplayer : PopupPage
{
    private const float LiftForLeague = 205;
    private const float LiftForLeagueOnTall = 180;
    private const float LiftForStreak = 130;
    /// <summary>
    /// Any lift beyond this is taken back from the stars: a lift of 205 moves them down by 60
    /// inside the group and one of 180 by 35, so both end 145 higher. Lifts of 130 and 0 need no
    /// correction.
    /// </summary>
    private const float MaxLiftOfStars = 145;
    private const float StarsY = 380;
    /// <summary>
    /// Width divided by height. A screen of 1080 by 1920 gives 0.56 and gets the full league lift,
    /// while 1080 by 2400 gives 0.45 and counts as tall.
    /// </summary>
    private const float TallAspectRatio = 0.5f;

    private readonly bool champMode;
    private readonly bool hasStar;
    private readonly Node starTrans = new() { Size = new(Screen.Width, Screen.ReferenceHeight) };
    private readonly Puppet hammerLightGraphic = new("level/stars_light") { Position = FromTopLeft.OfScreen(540, 790) };
    private readonly Puppet hammerGraphic;
    private readonly Puppet dog = new("character/helper") { Position = FromTopLeft.OfScreen(540, 1048), UniformScale = 1.87f };
    private readonly Ribbon ribbon;
    private readonly LevelGains gains;
    private readonly TextButton continueButton = new(Hue.Green, "Continue_Button")
    {
        Size = TextButton.MainSize,
        Position = FromTopLeft.OfScreen(540, 1591),
    };
    private readonly Confetti confetti = new();
    private readonly WinStreakDisplayer streakDisplayer = new(hasFrame: true);
    private readonly SimpleSlideTweener streakTweener;
    private readonly WeeklyLeaderBottomCom weeklyBottomCom = new() { Anchor = new(0.5f, 0), IsActive = false };
    /// <summary>
    /// Set by the first continue and not reset, so a second tap during the scene change cannot
    /// start another one.
    /// </summary>
    private bool isLeaving;

    /// <param name="champMode">The level was a champions league round.</param>
    public SuccessGamePopupDisplayer(bool champMode = false)
    {
        this.champMode = champMode;
        // A round gives no star either if its season has ended meanwhile, although it then gets the ordinary popup.
        hasStar = !champMode && !ChampionsLeagueDataMgr.Instance.BIsInChampionState();
        Shade = 0.87f;
        Fit = BannerFit.Banner;
        enterType = EnterType.None;
        popup_name = "popup_success";
        hammerLightGraphic.Part("rays").Children.Add(new Rays(14, 1250, Theme.RayBlue.WithAlpha(0.62f)));
        hammerGraphic = new Puppet(champMode ? "level/crown" : "level/stars") { Position = FromTopLeft.OfScreen(540, StarsY) };
        ribbon = new Ribbon(Hue.Yellow, champMode ? "SuccessChampPopup_Title" : "SuccessPopup_Title")
        {
            Size = new(884, 172),
            Position = FromTopLeft.OfScreen(540, 1095),
        };
        gains = new LevelGains(hasStar) { Position = FromTopLeft.OfScreen(540, 1336) };
        continueButton.clickEvent = OnClickContinueBtn;
        continueButton.popup_module_name = "continue";
        starTrans.Children.Add([hammerLightGraphic, confetti, hammerGraphic, dog, ribbon, gains, continueButton]);
        // The tweener moves the panel that it also holds as a child. Y grows upwards here, so the
        // slide starts from below.
        streakTweener = new SimpleSlideTweener
        {
            Anchor = new(0.5f, 0),
            Y = 180,
            fromPos = new(0, -400),
            parentObject = streakDisplayer,
            Children = { streakDisplayer },
        };
        // Stays hidden unless ShowMe reaches InitDisplayer, which activates it. With a league or a
        // locked streak it therefore does not appear.
        streakDisplayer.IsActive = false;
        Children.Add([starTrans, streakTweener, weeklyBottomCom]);
    }

    private static bool HasLeague => WeeklyLeaderDataMgr.Instance.ActivityState == EActivityState.Unlock;

    public override void ShowMe()
    {
        // The page must already be on the stage, as the lifts depend on the real screen size.
        var screen = Stage!.Screen.Size;
        if (HasLeague)
            starTrans.Y = screen.X / screen.Y >= TallAspectRatio ? LiftForLeague : LiftForLeagueOnTall;
        else
            starTrans.Y = WinStreakDisplayer.IsUnlocked ? LiftForStreak : 0;
        // The stars rise less, or they would leave the screen.
        hammerGraphic.Y = FromTopLeft.OfScreen(540, StarsY).Y - Math.Max(0, starTrans.Y - MaxLiftOfStars);
        base.ShowMe();
        if (HasLeague)
        {
            weeklyBottomCom.IsActive = true;
            weeklyBottomCom.ShowMe();
        }
        else if (WinStreakDisplayer.IsUnlocked)
        {
            // InitDisplayer also stores the current streak as the last one shown, so a second call
            // would find no change left to animate. HideMe then makes the panel wait for the
            // TweenIn of PlayHammer.
            streakDisplayer.InitDisplayer();
            streakTweener.HideMe();
        }
    }

    public override void TweenPage()
    {
        base.TweenPage();
        // Neither flow is awaited, so they overlap and this method returns while the animations
        // still run.
        Flow.Run(Celebrate());
        Flow.Run(PlayHammer());
    }

    public override void OnClickCloseBtn() => OnClickContinueBtn();

    public void OnClickContinueBtn()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        Stage.Current.Log.Info("Success popup: continue");
        UserDataManager.CloseSuccessPopup();
        GameManager.instance.SwitchSceneBack();
    }

    /// <summary>Animates the parts in, one after the other. Input is never blocked meanwhile.</summary>
    private async Flow Celebrate()
    {
        // The clips start before the first wait, and so do the starting values below, so that no
        // part is seen at its final place first.
        PlayStars("01", "02");
        // The resting place is read before the dog is moved 1300 units down, and is then the
        // target of its jump.
        var feet = dog.Position;
        dog.Position = feet - new Vector2(0, 1300);
        _ = dog.Play("cheer", loop: true);
        gains.Clear();
        ribbon.Scale = new(0, 0.6f);
        gains.UniformScale = 0;
        continueButton.UniformScale = 0;
        confetti.Alpha = 0;

        // The tweens run in parallel and only their delays stagger them: dog 0 to 0.5 s, button
        // 0.15 to 0.45 s, gains 0.25 to 0.6 s, ribbon 0.3 to 0.7 s, confetti 0.5 to 1.3 s. Only
        // the gains are awaited, as the coins need their target in place.
        _ = dog.MoveTo(feet, 0.5f).Ease(Ease.OutBack, 1.2f);
        _ = ribbon.ScaleTo(Vector2.One, 0.4f).Delay(0.3f).Ease(Ease.OutBack);
        _ = continueButton.ScaleTo(1, 0.3f).Delay(0.15f).Ease(Ease.OutBack);
        _ = confetti.FadeTo(1, 0.8f).Delay(0.5f);
        await gains.ScaleTo(1, 0.35f).Delay(0.25f).Ease(Ease.OutBack);
        // Not awaited, so the star follows half a second after the coins set off, whether or not
        // they have all arrived.
        Flow.Run(gains.FillCoins(UserDataManager.NewCoinToAdd, dog.ToWorld(new(0, 50))));
        await Flow.Delay(0.5f);
        if (hasStar)
            await gains.FillStar(hammerGraphic.Part("middle").WorldPosition, 270);
    }

    private void PlayStars(string introClip, string idleClip)
    {
        // A champions round ignores both arguments and picks its clip by difficulty; SuperHard
        // plays "ani_purple" and then loops "ani_purple_idle". A missing GameLevel falls to the
        // blue clip.
        if (champMode)
            introClip = UserDataManager.GameLevel?.levelType switch
            {
                GameLevel.SuperHard => "ani_purple",
                GameLevel.Hard => "ani_red",
                _ => "ani_blue",
            };
        hammerGraphic.Play(introClip);
        hammerGraphic.Queue(champMode ? $"{introClip}_idle" : idleClip, loop: true);
        hammerLightGraphic.Play("01_glow");
        hammerLightGraphic.Queue("02_glow", loop: true);
    }

    /// <summary>Plays the sound of the stars, and then slides the win streak in.</summary>
    private async Flow PlayHammer()
    {
        // Asks for the current season state, not champMode. The sound comes after 0.75 s or 0.1 s,
        // and the slide may start after 0.85 s or 0.5 s in total.
        bool isLong = ChampionsLeagueDataMgr.Instance.BIsInChampionState();
        await Flow.Delay(isLong ? 0.75f : 0.1f);
        AudioManager.PlayAudio("g_continue_hammer");
        await Flow.Delay(isLong ? 0.1f : 0.4f);
        // Tested after the waits, because the player may have left meanwhile. The league condition
        // must match that of ShowMe, or a panel that was not set up would slide in.
        if (WinStreakDisplayer.IsUnlocked && !HasLeague && !GameManager.instance.GameSceneCancellation.IsCancellationRequested)
            await streakTweener.TweenIn();
    }
}

/*
 * Shows the track and settles the race. Lane 0 is the player's, and each robot drives in the lane
 * after its index. A completed race is closed by the claim button and leads to the prize page, or
 * to the invitation if the place is unpaid. A race whose time ran out is closed by leaving the
 * page, which also leads to the invitation.
 */
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The race track: the three prizes above five lanes. The player claims a prize in the first lane.</summary>
public sealed class KartRaceMainPopup : PopupPage
{
    private const float LanesTop = 781;
    private const float TopMargin = 82;
    private const string EngineSound = "e_speed_background";

    private readonly KartRaceDataMgr model = KartRaceDataMgr.Instance;
    private readonly KartRaceItem[] lanes = [.. Enumerable.Range(0, KartRaceRecord.RobotCount + 1).Select(lane => new KartRaceItem(lane))];
    private readonly SimpleButton[] boxes;
    private readonly TextButton claimButton = new(Hue.Green) { Position = new(-400, 14), Size = new(380, 132) };
    private readonly LightText description = new(40, null, Hue.Red)
    {
        Position = At(540, 706),
        Wraps = true,
        MaxWidth = 820,
        MaxHeight = 104,
    };
    private readonly Node content = new() { Anchor = new(0.5f, 1) };

    public KartRaceMainPopup()
    {
        boxes = [Box(0, At(540, 358), 250), Box(1, At(304, 438), 200), Box(2, At(776, 470), 190)];
        claimButton.clickEvent = OnClickClaimReward;
        // As children of the reward group, both buttons appear only when the player's kart has
        // given way to it, which takes all fifteen wins.
        lanes[0].RewardGroup.Children.Add([new SimpleButton { Size = new(300, 200), clickEvent = OnClickClaimReward }, claimButton]);
        content.Children.Add([
            new Sprite("race/back") { Pivot = new(0.5f, 1) },
            new Sprite("race/podium") { Position = At(540, 540) },
            .. boxes,
            new Particles("twinkle") { Position = At(540, 340), UniformScale = 2.2f },
            KartRaceScenery.Marshal(At(978, 540)),
            new Sprite("race/wall") { Position = At(540, 705) },
            description,
            .. lanes,
            new EventPageHeader(Hue.Red, "KartRaceMainPopup_Title", OnClickInfoBtn),
            new TimeLeft(model.GetLeftTimeStr) { Position = At(540, 196) },
        ]);
        // A stretched copy of the canyon fills the rest of a tall screen.
        Children.Add([new Sprite("race/back") { Fill = Vector2.Zero }, content]);
    }

    public override void ShowMe()
    {
        base.ShowMe();
        Arrange();
        lanes[0].SetPlayerInfo();
        for (int index = 0; index < model.eventData.robotInfos.Count; index++)
            lanes[index + 1].SetRobotInfo(index);
        // Places 4 and 5 still need the button, because it closes the race for them too.
        claimButton.Key = model.GetPlayerRank() <= KartRaceDataMgr.PaidPlaces ? "Common_Claim_Button" : "Continue_Button";
        ShowState();
        model.DoFinishUI();
        AudioManager.PlayLoopAudio(EngineSound);
    }

    public override Flow HideMe()
    {
        AudioManager.StopLoopAudio(EngineSound);
        AudioManager.StopAllAudio();
        return base.HideMe();
    }

    public override void OnClickCloseBtn()
    {
        // The page that follows a settlement could not open now.
        if (PopupManager.IsBusy)
            return;
        // Succeeds only for a race whose time ran out. A running race goes on after the page
        // closes, and a completed one stays claimable.
        if (model.FailSettle())
        {
            PopupManager.ShowAlone(KartRacePages.Invitation);
            return;
        }
        base.OnClickCloseBtn();
        model.OnRefreshRank();
    }

    public void ShowFirstRewardTip() => OnClickBoxBtn(0);

    protected override void OnResized() => Arrange();

    /// <summary>
    /// Turns a point measured from the left and top into one relative to the content's top centre,
    /// with Y pointing up. On a screen 1080 wide, At(304, 438) gives (-236, -438).
    /// </summary>
    private static Vector2 At(float x, float y) => new(x - Screen.Width / 2, -y);

    private static void OnClickInfoBtn() => PopupManager.Show(KartRacePages.Invitation);

    private SimpleButton Box(int index, Vector2 position, float width) =>
        new()
        {
            Name = $"Box{index}",
            Position = position,
            Size = new(width, width),
            clickEvent = () => OnClickBoxBtn(index),
            Children = { KartRaceScenery.Chest(index + 1, Vector2.Zero, width) },
        };

    /// <summary>
    /// The index counts from 0 and the place from 1, so box 2 shows the third prize. The tips of
    /// the second and third boxes are shifted 180 to opposite sides.
    /// </summary>
    private void OnClickBoxBtn(int index)
    {
        var tip = new CommonTipParams
        {
            type = CommonTipType.Reward,
            rewards = model.GetCanClaimReward(index + 1),
            pos = boxes[index].WorldPosition,
            tipDir = CommonTipDir.Down,
            clickObj = boxes[index],
            offsetY = 50,
            extraWidth = 100,
        };
        if (index == 0)
            PopupManager.ShowTip(tip);
        else
            PopupManager.ShowBattlePassTip(tip with { offsetX = index == 1 ? -180 : 180, isBattlePassAdvance = index == 2 });
    }

    private void OnClickClaimReward()
    {
        // Place and prize are read before the claim, which closes the race and refreshes the rank.
        int rank = model.GetPlayerRank();
        var rewards = model.GetCanClaimReward(rank);
        // The busy check comes first, so that no prize is granted while the page that should show
        // it could not open.
        if (PopupManager.IsBusy || !model.ClaimReward())
            return;
        // Places 4 and 5 have no prize, but the claim has closed their race, so the next
        // invitation replaces the track.
        if (rewards is null)
        {
            PopupManager.ShowAlone(KartRacePages.Invitation);
            return;
        }
        var prize = new CommonRewardParams
        {
            type = RewardUIType.KartRaceReward,
            rewards = rewards,
            kartRaceParams = new()
            {
                startPos = lanes[0].ChestPosition,
                rank = rank,
                winDes = LocalizationUtil.GetTextTableString($"KartRace_YouWin{rank}"),
            },
        };
        PopupManager.ShowCommonRewardPopup(prize, jumpTo: true);
    }

    private void ShowState()
    {
        foreach (var lane in lanes)
            lane.FinishLine.IsActive = model.IsRunning;
        // The key for a completed race ends in the place, so texts are needed for places 1 to 5,
        // paid or not.
        description.Key = model.ActivityState switch
        {
            EKartRaceActivityState.Complete => $"KartRace_CongratulationWin{model.GetPlayerRank()}",
            EKartRaceActivityState.Finished => "KartRace_GameOver",
            _ => "KartRace_StartTip",
        };
    }

    /// <summary>On a taller screen the lanes lie further apart.</summary>
    private void Arrange()
    {
        content.Y = UserDataManager.TopMargin ? -TopMargin : 0;
        // The lanes share the height below LanesTop, less 9 units at the bottom. A height of 1920
        // gives (1920 - 781 - 9) / 5 = 226, with the first lane centred at -894. With the top
        // margin the content moves down 82 and the pitch shrinks to 209.6, so the last lane ends
        // at the same height on the screen.
        float pitch = (Height + content.Y - LanesTop - 9) / lanes.Length;
        foreach (var (index, lane) in lanes.Index())
            lane.Y = -LanesTop - (index + 0.5f) * pitch;
    }
}

/*
 * Shows one fixed place whose occupant changes: UpdateDisplay fills in the avatar, name and score
 * of whoever holds it now. The prize is kept apart from that, since it belongs to the place;
 * InitReward checks it every second and rebuilds it when the rewards change. ShowRankChangeAni and
 * OnClaimReward are the two effects that WeeklyLeaderMainUI plays, for a climb onto the podium and
 * for a claim.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Kit;
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The stand of one of the weekly league's first three places. Its position is the middle of its foot.</summary>
public sealed class WeeklyPodium : Node
{
    private const float RewardPitch = 74;

    private readonly int place;
    private readonly AvatarDisplayer avatar = new();
    private readonly Node avatarEff = new()
    {
        Children =
        {
            new Sprite("fx/glow") { Size = new(520, 520), Tint = Theme.GlowGold },
            new Particles("twinkle") { UniformScale = 2.4f },
        },
    };
    private readonly Node avatarRoot = new();
    private readonly Node detailObjRoot = new() { Y = 84 };
    private readonly LightText nameText;
    private readonly LightText levelText;
    private readonly ProfileNameColorController battlePassNameCtr;
    private readonly Vector2 endPos;
    /// <summary>
    /// The array that the prize was built from; null until the first InitReward.
    /// </summary>
    private CommonReward[]? shownRewards;
    private Node? prize;
    /// <summary>
    /// Kept from UpdateDisplay, because the jump's sound is chosen only later, when the jump
    /// starts.
    /// </summary>
    private bool isPlayer;

    /// <param name="place">From 1 to 3.</param>
    /// <param name="hue">The colour of its cloth.</param>
    public WeeklyPodium(int place, Hue hue)
    {
        this.place = place;
        bool isFirst = place == 1;
        float avatarSize = isFirst ? 230 : 190;
        var stand = new Sprite($"weekly/podium_{place}") { Pivot = new(0.5f, 0) };
        nameText = new(isFirst ? 46 : 40, null, hue) { Y = stand.Height - (isFirst ? 120 : 112), MaxWidth = 256 };
        levelText = new(isFirst ? 36 : 30, null, hue) { Y = nameText.Y - (isFirst ? 52 : 46), MaxWidth = 256 };
        battlePassNameCtr = new(nameText);
        // Puts the avatar's lower edge 40 below the stand's top. For the first place, with size
        // 230, the centre is 75 above the top; for the others, with 190, it is 55 above.
        endPos = new(0, stand.Height - 40 + avatarSize / 2);
        avatar.UniformScale = avatarSize / 240;
        avatarRoot.Position = endPos;
        avatarRoot.Children.Add([
            avatarEff,
            avatar,
            new Sprite($"ranks/medal_{place}") { Position = new Vector2(0.46f, -0.33f) * avatarSize }.FitInto(avatarSize * 0.44f),
        ]);
        Children.Add([stand, nameText, levelText, detailObjRoot, avatarRoot]);
        this.EverySecond(InitReward);
    }

    /// <summary>
    /// Asks the model on each read, so it follows a change of prizes; an empty array stands for no
    /// prize.
    /// </summary>
    private CommonReward[] Rewards => WeeklyLeaderDataMgr.Instance.GetRewardByIndex(place) ?? [];

    public void UpdateDisplay(RankEntry entry)
    {
        isPlayer = entry.IsPlayer;
        avatarEff.IsActive = isPlayer;
        avatar.UpdateDisplay(entry.AvatarID, entry.FrameID);
        nameText.Text = entry.Name;
        battlePassNameCtr.ShowBattlePassColor(entry.HasGoldName);
        levelText.Text = $"{LocalizationUtil.GetTextTableString("WeeklyLeader_Score")} : {entry.Score}";
    }

    /// <summary>The avatar jumps up from behind the stand, the third place first.</summary>
    public void ShowRankChangeAni()
    {
        // Stops a jump that is still running, so that two do not pull at the same nodes. The
        // values set below then give each run the same start.
        Stage.Current.Tweens.Kill(this);
        // Index 0 puts the avatar behind the stand; BringToFront in the sequence undoes this, or
        // it would stay hidden there.
        avatarRoot.Index = 0;
        avatarRoot.Position = endPos - new Vector2(0, 160);
        avatarRoot.UniformScale = 0;
        nameText.UniformScale = 0;
        // The wait grows towards the first place: 0.1 s for the third, 0.2 s for the second and
        // 0.3 s for the first.
        new Sequence(this)
            .Wait(0.3f - 0.1f * (place - 1))
            .Call(PlayJumpSound)
            .Append(avatarRoot.JumpTo(endPos, 80, 1, 0.5f))
            .Join(avatarRoot.ScaleTo(1, 0.5f).Ease(Ease.OutBack))
            .Join(nameText.ScaleTo(1, 0.5f).Ease(Ease.OutBack))
            .Insert(0.2f, new Sequence().Call(avatarRoot.BringToFront));
    }

    /// <summary>Lets the claimed rewards rise from the stand.</summary>
    public async Flow OnClaimReward(CommonReward[] rewards)
    {
        // The rewards come from the caller, because the claim has already closed the week.
        // Awaiting the flight lets the caller hold back the podiums' exit until it is over.
        var flight = new BattlePassClaimRewardTip { Position = detailObjRoot.Position + new Vector2(0, 90) };
        Children.Add(flight);
        await flight.ShowRewardTip(new() { rewards = rewards }, isPlayAudio: true);
        flight.Destroy();
    }

    private void PlayJumpSound()
    {
        AudioManager.PlayAudio(isPlayer ? "e_prop_double" : "e_weekly_other3rankup");
        if (isPlayer)
            Vibration.SimpleVibrate(false);
    }

    /// <summary>The prize changes when an album begins.</summary>
    private void InitReward()
    {
        // Compares the arrays by reference, not by content: another array with the same rewards
        // also rebuilds the prize.
        if (shownRewards == Rewards)
            return;
        shownRewards = Rewards;
        prize?.Destroy();
        prize = place == 1 ? Gift() : RewardBar(shownRewards);
        detailObjRoot.Children.Add(prize);
    }

    /// <summary>The first prize is wrapped; a click shows what is in it.</summary>
    private SimpleButton Gift()
    {
        var gift = new Sprite("rewards/reward_bundle") { Y = -88 }.FitInto(150);
        // Tied to the gift and not to the podium, so that the Kill in ShowRankChangeAni leaves
        // this loop running.
        new Sequence(gift).Wait(1.6f).Append(gift.JumpTo(gift.Position, 16, 2, 0.6f)).Loop();
        // Much larger than the gift, which is fitted into 150, so that a click near it counts too.
        var button = new SimpleButton
        {
            Name = "FirstPrize",
            Y = 122,
            Size = new(320, 380),
            SimpleZoomIn = false,
            Children = { gift },
        };
        button.clickEvent = () => OnClickFirstDisplayer(gift);
        return button;
    }

    /// <summary>
    /// Reads Rewards at the click, so the tip lists the prize as it is then.
    /// </summary>
    private void OnClickFirstDisplayer(Node gift) =>
        PopupManager.ShowTip(
            new()
            {
                type = CommonTipType.Reward,
                rewards = Rewards,
                pos = gift.WorldPosition,
                offsetY = 60,
                clickObj = this,
            }
        );

    private static Sprite RewardBar(CommonReward[] rewards)
    {
        // Each reward takes 74 and the ends share 6 more: three rewards make a bar 228 wide.
        var bar = new Sprite("ui/counter") { Size = new(rewards.Length * RewardPitch + 6, 72), CornerScale = 0.9f };
        foreach (var (index, reward) in rewards.Index())
        {
            // Centres the row on the bar: three rewards stand at -74, 0 and 74, with a plus half a
            // step before each but the first, at -37 and 37.
            float x = (index - (rewards.Length - 1) / 2f) * RewardPitch;
            bar.Children.Add(new CommonRewardCom(reward, noNum: true) { X = x, UniformScale = 0.22f });
            if (index > 0)
                bar.Children.Add(new LightText(26) { Text = "+", X = x - RewardPitch / 2 });
        }
        return bar;
    }
}

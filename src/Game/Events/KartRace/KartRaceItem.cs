/*
 * Draws one driver's lane on the track. SetPlayerInfo and SetRobotInfo turn the model's data into
 * a RankEntry for Show, which resets the lane to the wins last shown and then lets the kart stand,
 * drive on, cross the line or give way to the chest. Both drives are sequences kept in one field,
 * so that a new Show or hiding the lane can stop them. The lane reads the model and changes
 * nothing in it.
 */
using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>A lane whose kart drives from the wins last shown to the current ones, and at the end gives way to a chest.</summary>
public sealed class KartRaceItem : Node
{
    private const float StartX = -200;
    /// <summary>
    /// With StartX this puts 0 wins at X -200, 14 wins at 290 and 15 wins at 325, still short of
    /// the finish line at 444.
    /// </summary>
    private const float UnitsPerWin = 35;
    private const float IdleRoadSpeed = -0.05f;
    private const float FastRoadSpeed = -0.1f;
    private const string DrivingSound = "e_speed_progressPlus";

    private readonly AvatarDisplayer avatar = new() { Position = new(-444, 24), UniformScale = 132 / 240f };
    private readonly KartRaceMedal rankTag = new() { Position = new(-356, 52), UniformScale = 0.62f };
    private readonly KartRaceMedal winnerTag = new() { X = -122, UniformScale = 0.85f };
    private readonly RewardChest chest = KartRaceScenery.Chest(1, new(0, 14), 200);
    private readonly Sprite chestShadow = new("fx/glow")
    {
        Y = -68,
        Size = new(300, 70),
        Tint = Theme.DarkNavy,
    };
    private readonly Sprite finishFlag = new Sprite("race/finish_flag") { Y = 14 }.FitInto(170);
    private readonly DarkText winsText = new(40) { MaxWidth = 64 };
    private readonly Puppet car = new("race/kart");
    private readonly Puppet finishAnimation = new("race/finish") { X = 400 };
    private readonly Node carHolder = new() { Y = 20 };
    private readonly Sprite bubble = new("ui/bubble")
    {
        Position = new(96, 44),
        Size = new(92, 66),
        CornerScale = 0.6f,
    };
    private readonly OffsetUV road;
    private readonly SimpleProgressBar slider;
    private readonly LightText nameText;
    /// <summary>
    /// The last drive started, finished or not; null until the lane first has new wins to show.
    /// </summary>
    private Sequence? drive;

    /// <param name="lane">0 for the player, 1 to 4 for the robots.</param>
    public KartRaceItem(int lane)
    {
        bool isPlayer = lane == 0;
        var hue = isPlayer ? Hue.Yellow : Hue.Blue;
        road = new OffsetUV(isPlayer ? "race/road_player" : "race/road") { Size = new(Screen.Width, 200) };
        slider = new SimpleProgressBar(hue) { Position = new(45, -84), Size = new(690, 30) };
        slider.progressText.IsActive = false;
        slider.Init(0, KartRaceDataMgr.MaxLevels);
        nameText = new(32, null, hue) { Position = new(-436, -72), MaxWidth = 186 };
        // Pictures count from 1: the player's lane 0 takes car_1, and the robots' lanes 1 to 4
        // take car_2 to car_5.
        car.SetPartPicture("body", $"race/car_{lane + 1}");
        car.SetPartPicture("driver", isPlayer ? "race/driver_dog" : $"race/driver_{lane + 1}");
        car.UniformScale = 220 / 170f;
        car.Part("exhaust").Children.Add(new Particles("exhaust"));
        bubble.Children.Add(winsText);
        carHolder.Children.Add([car, bubble]);
        RewardGroup.Children.Add([new Sprite("fx/glow") { Size = new(380, 260), Alpha = 0.5f }, chestShadow, winnerTag, chest, finishFlag]);
        var pit = new Sprite(isPlayer ? "race/pit_player" : "race/pit") { X = -425 };
        Children.Add([road, FinishLine, slider, carHolder, RewardGroup, finishAnimation, pit, avatar, nameText, rankTag]);
    }

    public Sprite FinishLine { get; } = new("race/finish_line") { X = 444 };

    /// <summary>What stands at the line in place of a kart that has crossed it.</summary>
    public Node RewardGroup { get; } = new() { X = 360 };
    /// <summary>
    /// Where the prize page lets its chest start, so that it seems to jump out of this lane.
    /// </summary>
    public Vector2 ChestPosition => chest.WorldPosition;

    private static KartRaceDataMgr Race => KartRaceDataMgr.Instance;

    public void SetPlayerInfo() => Show(RankEntry.OfPlayer(Race.GetPlayerRank(), Race.CurWinLevel), Race.LastShowLevel);

    /// <summary>
    /// The index counts robots from 0, so it is one less than the number of the lane.
    /// </summary>
    public void SetRobotInfo(int index)
    {
        var robot = Race.RobotInfo(index);
        Show(RankEntry.OfRobot(Race.GetRobotRank(index), robot), robot.lastShowWinLevelCount);
    }

    protected override void OnHidden() => StopDriving();

    /// <summary>Shows a driver at the wins last shown, and drives on to the entry's score.</summary>
    private void Show(RankEntry driver, int lastShownWins)
    {
        // An old drive must end first, or it would go on moving the kart after the reset below.
        StopDriving();
        avatar.UpdateDisplay(driver.AvatarID, driver.FrameID);
        nameText.Text = driver.Name;
        // Wins move carHolder, while crossing the line moves the car inside it to 1000; a lane
        // shown again needs the car back at 0.
        car.X = 0;
        car.Play("ani_idle", loop: true);
        carHolder.IsActive = true;
        bubble.IsActive = true;
        RewardGroup.IsActive = false;
        // CrossLine grows the group from zero height, and a drive stopped halfway would leave it
        // squashed.
        RewardGroup.UniformScale = 1;
        road.speed = IdleRoadSpeed;
        UpdatePlayerText(lastShownWins);
        // Also brings back the place tag, which ShowFinished hides.
        SetRankTag(driver.Place);
        // From 3 wins to 5 the kart drives along the lane; from 12 to 15 it crosses the line; at
        // 15 and 15 the chest stands there at once; at 5 and 5 the kart stays idle.
        if (lastShownWins < driver.Score)
            drive = driver.Score < KartRaceDataMgr.MaxLevels ? RefreshSliderInfo(lastShownWins, driver.Score) : CrossLine();
        else if (lastShownWins >= KartRaceDataMgr.MaxLevels)
            ShowFinished();
    }

    private void StopDriving()
    {
        drive?.Kill();
        // The car's run over the line is started from an animation callback, outside the sequence,
        // so killing the sequence alone would not stop it.
        Stage.Current.Tweens.Kill(car);
    }

    private void SetRankTag(int rank)
    {
        rankTag.SetRankTag(rank);
        winnerTag.SetRankTag(rank);
        // Places 1 to 3 get the chest with its shadow, and places 4 and 5 the finish flag instead.
        chest.IsActive = rank <= KartRaceDataMgr.PaidPlaces;
        chestShadow.IsActive = chest.IsActive;
        finishFlag.IsActive = !chest.IsActive;
        KartRaceScenery.ShowPlace(chest, rank);
        chest.Play("ani_picture");
    }

    private void UpdatePlayerText(float wins)
    {
        slider.ShowFractionalProgress(wins);
        carHolder.X = StartX + wins * UnitsPerWin;
        // Rounded up, so the bubble counts the next win as soon as the kart sets off: 3.2 shows 4.
        winsText.Text = $"{MathF.Ceiling(wins)}";
    }

    private void ShowFinished()
    {
        slider.ShowFractionalProgress(KartRaceDataMgr.MaxLevels);
        carHolder.IsActive = false;
        rankTag.IsActive = false;
        RewardGroup.IsActive = true;
    }

    /// <summary>
    /// Used only for a target below MaxLevels. The drive takes 0.8 seconds however many wins it
    /// covers, and the last call sets the exact end value.
    /// </summary>
    private Sequence RefreshSliderInfo(int from, int to) =>
        new Sequence(this)
            .Wait(0.2f)
            .Call(() =>
            {
                car.Play("ani_run", loop: true);
                AudioManager.PlayLoopAudio(DrivingSound);
                road.speed = FastRoadSpeed;
            })
            .Append(this.TweenValue(from, to, 0.8f, UpdatePlayerText))
            .Call(() =>
            {
                road.speed = IdleRoadSpeed;
                AudioManager.StopLoopAudio(DrivingSound);
                car.Play("ani_idle", loop: true);
                UpdatePlayerText(to);
            });

    /// <summary>
    /// The second wait equals the 0.6 seconds of the car's run, so the finish animation starts
    /// about when the car has left. The slider stays at the old wins until ShowFinished fills it.
    /// </summary>
    private Sequence CrossLine() =>
        new Sequence(this)
            .Wait(0.2f)
            .Call(() =>
            {
                AudioManager.PlayAudio("e_speed_run");
                bubble.IsActive = false;
                road.speed = FastRoadSpeed;
                car.Play("ani_success").On("start", () => car.MoveXTo(1000, 0.6f).Ease(Ease.InQuad));
            })
            .Wait(0.6f)
            .Call(() =>
            {
                rankTag.IsActive = false;
                finishAnimation.Play("ani_success");
            })
            .Wait(0.2f)
            .Call(() =>
            {
                ShowFinished();
                // Flattened in the same call that makes the group visible, so it is not seen at
                // full height before it grows.
                RewardGroup.Scale = new(0, 1);
                AudioManager.PlayAudio("g_chest_appear");
                road.speed = IdleRoadSpeed;
            })
            .Append(RewardGroup.ScaleTo(1, 0.4f).Ease(Ease.OutBack));
}

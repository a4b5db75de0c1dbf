using Gemvault.Interface;

namespace Gemvault.Events;

/// <summary>The lava lake with its stones, the chest at the far end, and the group that crosses it.</summary>
public sealed class CaveVentureTrack : Backdrop
{
    private static readonly (float X, float Y, float Width)[] Stones =
    [
        (340, 1665, 480),
        (790, 1500, 400),
        (320, 1345, 390),
        (770, 1205, 370),
        (330, 1085, 350),
        (745, 975, 330),
        (340, 880, 310),
        (650, 815, 290),
    ];

    private readonly CaveVentureDataMgr model = CaveVentureDataMgr.Instance;
    private readonly CaveVentureAvatar playerAvatar = new(116);
    private readonly CaveVentureAvatar[] robotAvatars =
    [
        .. Enumerable.Range(0, CaveVentureLevelItem.RobotPlaces).Select(_ => new CaveVentureAvatar(84)),
    ];

    /// <summary>How many robots miss the running jump.</summary>
    private int failNum;

    public CaveVentureTrack()
        : base("cave/track_back")
    {
        levelItem = [.. Stones.Select((stone, i) => new CaveVentureLevelItem(i, FromTopLeft.OfScreen(stone.X, stone.Y), stone.Width))];
        boxReward.Children.Add(CaveVentureScenery.Chest(default, 210));
        avatarRoot.Children.Add([.. robotAvatars, playerAvatar]);
        Children.Add([
            new Particles("lavaBubbles") { Y = -380 },
            boxReward,
            .. Enumerable.Reverse(levelItem),
            PlayersButton,
            avatarRoot,
            CaveVentureScenery.Embers(new(0, -300)),
        ]);
    }

    /// <summary>The start, and the seven steps.</summary>
    public CaveVentureLevelItem[] levelItem { get; }
    public Node avatarRoot { get; } = new();
    public SimpleButton PlayersButton { get; } = new() { Name = "Players", Size = new(300, 200) };
    public SimpleButton boxReward { get; } =
        new()
        {
            Name = "Chest",
            Position = FromTopLeft.OfScreen(540, 604),
            Size = new(240, 220),
        };

    /// <summary>The stone that the group stands on.</summary>
    public CaveVentureLevelItem Current => levelItem[model.CurShowLevel];

    /// <summary>The jump that started last.</summary>
    public Flow LastJump { get; private set; } = Flow.Done;

    /// <summary>Hides the stones that lie behind the group.</summary>
    public void InitLevels()
    {
        foreach (var stone in levelItem)
        {
            stone.IsActive = stone.levelIndex >= model.CurShowLevel;
            stone.Reset();
            if (stone != Current)
                stone.SetIdle2();
        }
    }

    public void InitPlayers()
    {
        ResetAvatarSibiling();
        playerAvatar.UpdateDisplay();
        playerAvatar.Reset(Current, 0);
        PlayersButton.Position = Current.Pos(0) + new Vector2(0, 60);
        var robots = model.GetRobotIcons();
        foreach (var (index, avatar) in robotAvatars.Index())
        {
            avatar.IsActive = index < robots.Count;
            avatar.Reset(Current, index + 1);
            if (avatar.IsActive)
                avatar.UpdateDisplay(robots[index].icon, robots[index].frame);
        }
    }

    /// <summary>Starts everybody's jump to the next stone. Some robots miss it, and after a loss so does the player.</summary>
    public async Flow Jump(bool winFlag, CancellationToken token)
    {
        failNum = Stage!.Random.IntInclusive(1, winFlag ? 3 : 2);
        var next = levelItem[Math.Min(model.CurShowLevel + 1, CaveVentureDataMgr.Steps)];
        bool jumpIsLeft = Current.X < next.X;
        var target = next.Pos(0);
        await Flow.Delay(0.5f, token);
        next.Reset();
        PlayersButton.Position = target + new Vector2(0, 60);
        if (winFlag)
        {
            LastJump = playerAvatar.PlayJumpSuccessAni(target, next.Zoom, jumpIsLeft);
            await Flow.Delay(0.3f, token);
        }
        for (int i = failNum; i < robotAvatars.Length; i++)
        {
            target = next.Pos(i + 1);
            LastJump = robotAvatars[i].PlayJumpSuccessAni(target, next.Zoom, jumpIsLeft);
            await Flow.Delay(0.05f, token);
        }
        await Flow.Delay(0.12f, token);
        ShowStepBreakAni();
        if (!winFlag)
            Fall(playerAvatar, 0, target, isLeft: Stage.VisualRandom.Chance(0.5f));
        for (int i = 0; i < failNum; i++)
        {
            bool isLeft = robotAvatars[i].X < Current.X;
            Fall(robotAvatars[i], i + 1, next.Pos(i) + GetFailPlayerOffsetPos(isLeft), isLeft);
            model.RemoveRobot(i);
            await Flow.Delay(0.08f, token);
        }

        void Fall(CaveVentureAvatar avatar, int place, Vector2 edge, bool isLeft) =>
            LastJump = avatar.PlayJumpFailAni(edge, next.Zoom, isLeft, isLeft ? next.FailPosL(place) : next.FailPosR(place), jumpIsLeft);
    }

    /// <summary>On the last stone there can be fewer robots left than have jumped.</summary>
    public void ThinOut()
    {
        foreach (var avatar in robotAvatars.Skip(failNum + model.GetRobotIcons().Count))
            avatar.Vanish();
    }

    private void ResetAvatarSibiling()
    {
        foreach (var avatar in robotAvatars)
            avatar.Index = 0;
        playerAvatar.BringToFront();
    }

    /// <summary>The start is solid ground.</summary>
    private void ShowStepBreakAni()
    {
        if (model.CurShowLevel > 0)
            Current.LevelSuccess();
    }

    private Vector2 GetFailPlayerOffsetPos(bool isLeft)
    {
        float angle = (isLeft ? Stage!.VisualRandom.Int(51, 101) : Stage!.VisualRandom.Int(50, 100)) / 100f;
        return new((isLeft ? -95 : 95) * MathF.Cos(angle), -28 * MathF.Sin(angle));
    }
}

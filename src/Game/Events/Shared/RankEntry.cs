using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>One line of a ranking. Its place counts from 1.</summary>
public readonly record struct RankEntry(int Place, string Name, int AvatarID, int FrameID, int Score, bool IsPlayer = false)
{
    private const int GoldPassFrame = 5;

    /// <summary>The crowns that decide between equal scores on the leaderboard.</summary>
    public int Cups { get; init; }

    /// <summary>The gold pass's frame comes with a golden name.</summary>
    public bool HasGoldName => FrameID == GoldPassFrame;

    public static RankEntry OfPlayer(int place, int score) =>
        new(place, UserDataManager.UserName, UserDataManager.UserAvatarID, UserDataManager.UserAvatarFrameID, score, IsPlayer: true);

    public static RankEntry OfRobot(int place, Robot robot) => new(place, robot.robotName, robot.robotIcon, robot.robotFrame, robot.Score);

    public RankEntry WithCurrentProfile() => OfPlayer(Place, Score) with { Cups = Cups };

    /// <summary>A whole ranking: the sorted robots, with the player among them at an index.</summary>
    public static RankEntry[] Table(IEnumerable<Robot> robots, int playerIndex, int playerScore) =>
        [
            .. robots.Take(playerIndex).Select((robot, i) => OfRobot(i + 1, robot)),
            OfPlayer(playerIndex + 1, playerScore),
            .. robots.Skip(playerIndex).Select((robot, i) => OfRobot(playerIndex + i + 2, robot)),
        ];
}

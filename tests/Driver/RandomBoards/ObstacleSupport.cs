using System.Collections.Frozen;
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Obstacles;
using Gemvault.Pieces;
using Gemvault.Player;
using Gemvault.Powerups;

namespace Gemvault.Testing;

/// <summary>
/// How <see cref="BoardPlayer"/> places and counts an obstacle, and what <see cref="MoveJudge"/> knows of it. Every
/// <see cref="Obstacle"/> is played with these defaults. A class that needs more, or has another base, gets a subclass named after it,
/// which is found by that name: see <see cref="GrassSupport"/>.
/// </summary>
public partial class ObstacleSupport
{
    /// <summary>A kind is placed at most once for so many cells of the board.</summary>
    private const int CellsPerPiece = 8;

    private static readonly ObstacleSupport defaults = new();
    private static readonly FrozenDictionary<string, ObstacleSupport> byName = typeof(ObstacleSupport)
        .Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(ObstacleSupport)) && !type.IsAbstract)
        .ToFrozenDictionary(type => type.Name.Replace("Support", ""), type => (ObstacleSupport)Activator.CreateInstance(type)!);

    public static IEnumerable<RegisteredPiece> PlayableObstacles =>
        AllKinds.Where(kind => Is<Obstacle>(kind) || byName.ContainsKey(kind.piecePrefab));

    /// <summary>Basic pieces, powerups and <see cref="PlayableObstacles"/>.</summary>
    public static IEnumerable<RegisteredPiece> PlayableKinds =>
        AllKinds.Where(kind => Is<BasicPiece>(kind) || Is<Powerup>(kind)).Concat(PlayableObstacles);

    public static ObstacleSupport Of(RegisteredPiece kind) => byName.GetValueOrDefault(kind.piecePrefab, defaults);

    public static ObstacleSupport Of(Piece piece) => Of(piece.Registered);

    /// <summary>Draws some pieces of a kind.</summary>
    public virtual void Place(RandomBoard board, RegisteredPiece kind)
    {
        var entry = new LegendEntry(kind.pieceId);
        for (int tries = board.Random.IntInclusive(1, board.Width * board.Height / CellsPerPiece); tries > 0; tries--)
            board.TryPlace(entry, board.RandomCell());
    }

    /// <summary>A number that rises by one with each unit that the kind takes off its goal. Only its changes matter.</summary>
    public virtual int CountCollected(GameBoardManager board, RegisteredPiece kind) =>
        UserDataManager.Instance.gameData.clearedPiecesDic.GetValueOrDefault(kind.pieceId);

    private static IEnumerable<RegisteredPiece> AllKinds => Configs.Get<PieceConfigSO>().allRegisteredPieces.Values;

    private static bool Is<T>(RegisteredPiece kind) =>
        PieceKinds.Exists(kind.piecePrefab) && PieceKinds.ClassOf(kind.piecePrefab).IsAssignableTo(typeof(T));
}

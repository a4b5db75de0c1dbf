using Gemvault.Board;
using Gemvault.Pieces;

namespace Gemvault.LevelDrawing;

/// <summary>What a letter of a picture stands for.</summary>
/// <param name="Colors">The ids of the basic pieces of its colours.</param>
/// <param name="Direction">Where a drill or a saw's log points.</param>
/// <param name="Group">Cups or ice of the same group letter are linked where they touch.</param>
/// <param name="Rank">Collectors with a lower rank are served first.</param>
internal sealed record Letter(RegisteredPiece Kind, int Hits, int[] Colors, GridPosition Direction, char Group, int Rank);

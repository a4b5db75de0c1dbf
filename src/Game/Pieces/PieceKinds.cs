/*
 * Maps the simple names of the concrete Piece subclasses to their types, so that a kind's
 * configured name can be checked, resolved or instantiated.
 */
using System.Collections.Frozen;
using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>Finds the <see cref="Piece"/> subclass that a <see cref="RegisteredPiece.piecePrefab"/> names.</summary>
public static class PieceKinds
{
    /// <summary>
    /// Built once by reflection; names carry no namespace, so two subclasses must not share one.
    /// </summary>
    private static readonly FrozenDictionary<string, Type> classes = typeof(Piece)
        .Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Piece)) && !type.IsAbstract)
        .ToFrozenDictionary(type => type.Name);

    public static bool Exists(string prefab) => classes.ContainsKey(prefab);

    public static Type ClassOf(string prefab) =>
        classes.GetValueOrDefault(prefab) ?? throw new InvalidOperationException($"There is no piece class \"{prefab}\".");

    /// <summary>
    /// The class needs a public parameterless constructor.
    /// </summary>
    public static Piece Make(string prefab) => (Piece)Activator.CreateInstance(ClassOf(prefab))!;
}

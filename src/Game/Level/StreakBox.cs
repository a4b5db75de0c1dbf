using Gemvault.Board;

namespace Gemvault.Level;

/// <summary>The box that throws the powerups of a win streak onto the board.</summary>
public sealed class StreakBox : Node
{
    public enum Progress { Initializing, Entering, Assigning, Leaving, Complete }

    public Progress AssignProgress { get; private set; }

    /// <summary>Comes in, with one powerup for each step of the streak.</summary>
    public void Initialize(int streakLevel) => AssignProgress = Progress.Assigning;

    /// <summary>Throws a powerup onto a cell, and says when it has landed.</summary>
    public void AssignPowerup(Slot replaceSlot, int assignPieceId, Action completeAssignCallback) => completeAssignCallback();

    public void Leave() => AssignProgress = Progress.Complete;
}

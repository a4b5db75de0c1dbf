using System.Diagnostics.CodeAnalysis;

namespace Gemvault.Board;

// Powerups that are worth a lesson.
public partial class GameBoardManager
{
    /// <summary>A powerup that would do some good right where it lies.</summary>
    public bool PowerupClickGuideCheck([NotNullWhen(true)] out Slot? guideSlot) => (guideSlot = null) is not null;

    /// <summary>Two powerups beside each other.</summary>
    public bool PowerupSwapGuideCheck([NotNullWhen(true)] out Slot? guideSlotA, [NotNullWhen(true)] out Slot? guideSlotB) => (guideSlotA = guideSlotB = null) is not null;
}

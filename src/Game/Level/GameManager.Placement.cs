namespace Gemvault.Level;

// Powerups that the player brings along: boosters, those of the win streak, and those of a revive.
public sealed partial class GameManager
{
    /// <summary>A stage found no room, and waits for the next finished move.</summary>
    public bool PendingAssignPowerups { get; private set; }

    /// <summary>Powerups on their way to the board.</summary>
    public List<Flow> AssigningPowerupTasks { get; } = [];

    private async Flow OnMoveConsumedAssignPendingPowerups() => await Flow.Done;
}

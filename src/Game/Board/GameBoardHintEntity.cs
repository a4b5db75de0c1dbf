namespace Gemvault.Board;

/// <summary>Shows the player a possible move.</summary>
public sealed class GameBoardHintEntity : Node
{
    public bool HintOn { get; set; } = true;
    public float InactivityBeforeHint { get; } = 5;
    public bool IsHinting { get; private set; }
    public float HintingTime { get; private set; }

    public int CalculatePriority(int pieceId1, int pieceId2) => 0;
    public int CalculatePriority(int pieceId) => 0;
    public void DisplayHint(PossibleSwap possibleSwap) { }
    public void ShutDownHint() { }
}

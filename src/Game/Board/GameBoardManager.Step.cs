namespace Gemvault.Board;

// What the board does in each frame, in this order.
public partial class GameBoardManager
{
    public void Step() { }

    public void UpdateAllowedBasicPieceIds() { }

    /// <summary>Asks for the sound of a plain match in this frame; another sound may take its place.</summary>
    public void OnSimpleMatch() => simpleMatchFlag = true;
    public void OverrideSimpleMatch() => simpleMatchOverride = true;
}

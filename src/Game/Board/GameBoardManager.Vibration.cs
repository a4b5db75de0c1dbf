namespace Gemvault.Board;

// The device trembles with the board.
public partial class GameBoardManager
{
    /// <summary>One short tick.</summary>
    public void Vibrate() { }
    public void LongVibrate(bool hf, float time) { }
    public void InfVibrate(bool hf) { }
    public void CancelInfVibrate(bool hf) { }
}

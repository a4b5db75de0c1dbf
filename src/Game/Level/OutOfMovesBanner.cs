using Gemvault.Interface;

namespace Gemvault.Level;

/// <summary>Slides across the board when the last move has been made.</summary>
public sealed class OutOfMovesBanner : SimpleSlideTweener
{
    public OutOfMovesBanner()
    {
        fromPos = new(-1200, 0);
        toPos = new(1200, 0);
        Y = -40;
        tweenTime = 0.4f;
        var band = new Ribbon(Hue.Red, "Level_NoMoves_Title") { Width = 900, IsActive = false };
        parentObject = band;
        Children.Add(band);
    }
}

/*
 * Shows the button picture configured for a tool, fitted to the given side and turned for
 * PieceVRocketId; an id that the config lacks gets no picture.
 */
using Gemvault.Foundation;

namespace Gemvault.Editor;

/// <summary>The palette picture of a tool.</summary>
public sealed class PieceIcon(float side) : Sprite
{
    public void Show(int toolID)
    {
        Picture = Configs.Get<PieceEditorConfigSO>().pieceExtraInfos.GetValueOrDefault(toolID)?.pieceButtonSprite;
        Rotation = toolID == Constants.PieceVRocketId ? 90 : 0;
        FitInto(side);
    }

    public static PieceIcon Of(int toolID, float side)
    {
        var icon = new PieceIcon(side);
        icon.Show(toolID);
        return icon;
    }
}

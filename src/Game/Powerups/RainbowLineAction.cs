/*
 * Draws a beam in two phases, both driven by Tick. Initialize places the node at the start, turns
 * it towards the target slot and stores the distance, so that all later movement is along the
 * local X axis. The beam first grows until Arrive reports the slot through reachCallback; then it
 * stays for reachDelay and its tail catches up with its tip during reachHideTime. At the end it
 * hands itself to destroyCallback before it is destroyed.
 */
using Gemvault.Board;

namespace Gemvault.Powerups;

/// <summary>A beam that extends from a rainbow to a piece, stays for a moment, and retracts into the piece.</summary>
public sealed class RainbowLineAction : Node, IGameBoardAction
{
    private const int BelowTheRainbow = 190;
    private static readonly Color[] colorLine =
    [
        Color.Hex("#ff4a5e"),
        Color.Hex("#ffc52e"),
        Color.Hex("#3fa8ff"),
        Color.Hex("#56e04a"),
        Color.Hex("#bd62ff"),
    ];

    private readonly BeamSetting setting = BoardSettings.Current.RainbowLineAction;
    private readonly Sprite lineSprite_Add = new("fx/beam") { Blend = Blend.Add, Pivot = new(0, 0.5f) };
    private readonly Sprite lineSprite = new("fx/beam") { Pivot = new(0, 0.5f) };
    private readonly Sprite tip = new("fx/glow") { Blend = Blend.Add };

    private Slot destinationSlot = null!;
    private Action<Slot> reachCallback = null!;
    private Action<RainbowLineAction> destroyCallback = null!;
    private float moveTime;
    private float targetDistance;
    private float moveDistance;
    /// <summary>
    /// Negative while the beam is still growing; from its arrival on, the seconds since then.
    /// </summary>
    private float reachDelayTime = -1;

    public RainbowLineAction()
    {
        Layer = Engine.Layer.VFX;
        Order = BelowTheRainbow;
        Children.Add([lineSprite_Add, lineSprite, tip]);
    }

    /// <param name="startPosition">In the board's local space.</param>
    /// <param name="colorID">The colour of the beam's core, 0 for white; the glow has the colour of the pieces.</param>
    public void Initialize(
        Vector2 startPosition,
        Slot targetSlot,
        Action<Slot> reachCallback,
        Action<RainbowLineAction> destroyCallback,
        int colorID,
        int lightColorID
    )
    {
        destinationSlot = targetSlot;
        this.reachCallback = reachCallback;
        this.destroyCallback = destroyCallback;
        var offset = GameBoardManager.instance.GetGridPositionLocalPosition(targetSlot.GridPosition) - startPosition;
        Position = startPosition;
        Rotation = MathF.Atan2(offset.Y, offset.X) * 180 / MathF.PI;
        targetDistance = offset.Length();
        // The IDs count from 1, so lightColorID must be 1 to 5 or the lookup throws. A colorID of
        // 0 skips the core's tint.
        lineSprite_Add.Tint = tip.Tint = colorLine[lightColorID - 1];
        if (colorID > 0)
            lineSprite.Tint = Color.Lerp(colorLine[colorID - 1], Color.White, 0.5f);
        Stretch(0, 0);
    }

    public bool Tick()
    {
        float seconds = Stage!.Clock.Delta;
        if (reachDelayTime < 0)
        {
            moveTime += seconds;
            moveDistance += setting.moveSpeedCurve.At(moveTime) * setting.moveSpeed * GameBoardManager.WorldUnit * seconds;
            // Arrive sets the distance back to the target's, so a long frame can't draw the beam
            // past the piece.
            if (moveDistance > targetDistance)
                Arrive();
            Stretch(0, moveDistance);
            return true;
        }
        reachDelayTime += seconds;
        // The retracted share of the beam. It is negative during reachDelay, where the clamp to 0
        // keeps the full length, and grows from 0 to 1 during reachHideTime.
        float gone = (reachDelayTime - setting.reachDelay) / setting.reachHideTime;
        if (gone <= 1)
        {
            Stretch(Math.Max(0, gone) * targetDistance, targetDistance);
            return true;
        }
        destroyCallback(this);
        Destroy();
        return false;
    }

    private void Arrive()
    {
        moveDistance = targetDistance;
        reachDelayTime = 0;
        reachCallback(destinationSlot);
    }

    private void Stretch(float from, float to)
    {
        const float softEnds = 0.16f;
        const float width = 34;
        const float lightWidth = 92;
        // The image is lengthened so that its soft ends lie outside the range. From 0 to 68, the
        // length is 68 / 0.68 = 100 and X is -16: the image covers -16 to 84, its solid part
        // exactly 0 to 68.
        float length = (to - from) / (1 - 2 * softEnds);
        lineSprite.X = lineSprite_Add.X = from - length * softEnds;
        lineSprite.Size = new(length, width);
        lineSprite_Add.Size = new(length, lightWidth);
        tip.X = to;
    }
}

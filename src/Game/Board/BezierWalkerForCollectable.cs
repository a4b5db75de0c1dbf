using Gemvault.Rewards;

namespace Gemvault.Board;

/// <summary>Moves a <see cref="Collectable"/> to its HUD counter, fading its shadow on the lift curve.</summary>
public sealed class BezierWalkerForCollectable(Node icon, Node shadow, BezierPath dropCurve)
    : BezierWalkerForUIComponent(icon, BoardSettings.Current.BezierWalkerForCollectable, dropCurve)
{
    private readonly Curve liftAlphaCurve = BoardSettings.Current.BezierWalkerForCollectable.liftAlphaCurve;

    public override void Execute(float deltaTime)
    {
        base.Execute(deltaTime);
        if (DropCurveCompleted)
            shadow.Alpha = liftAlphaCurve.At(NormalizedT);
    }
}

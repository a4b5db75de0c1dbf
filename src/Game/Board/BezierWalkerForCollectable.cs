using Gemvault.Rewards;

namespace Gemvault.Board;

/// <summary>Carries the icon of a collected piece to its counter. On the lift its shadow fades.</summary>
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

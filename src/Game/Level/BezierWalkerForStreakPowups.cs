using Gemvault.Board;

namespace Gemvault.Level;

/// <summary>A win streak powerup that sits on the <see cref="StreakBox"/> and then flies to its cell.</summary>
public sealed class BezierWalkerForStreakPowups : Node
{
    private readonly StreakFlightSetting setting = LevelSettings.Current.BezierWalkerForStreakPowups;
    private readonly Particles trail = new("sparkTrail") { IsActive = false };

    public BezierWalkerForStreakPowups(string picture, float rotation) =>
        Children.Add([trail, new Puppet(picture) { Rotation = rotation }]);

    /// <param name="spline">The flight path, in world coordinates.</param>
    /// <param name="endRotation">The rotation on landing; null keeps the current one.</param>
    public void Initialize(MotionPath spline, float? endRotation, Action assignCompleteCallback) =>
        Flow.Run(TickMove(spline, endRotation, assignCompleteCallback));

    private async Flow TickMove(MotionPath spline, float? endRotation, Action assignCompleteCallback)
    {
        var walker = new PathWalker(spline);
        var startRotation = Rotation;
        trail.IsActive = true;
        while (!walker.HasArrived)
        {
            float speed = setting.maxSpeed * MathF.Min(setting.moveCurve.At(walker.Progress), 1) * GameBoardManager.WorldUnit;
            WorldPosition = walker.Walk(speed * Stage!.Clock.Delta);
            UniformScale = setting.scaleCurve.At(walker.Progress);
            if (endRotation is { } end)
                Rotation = Math2D.Lerp(startRotation, end, walker.Progress);
            await Flow.Frame(1, GameManager.instance.GameCancellation.Token);
        }
        trail.StopAndDetach();
        Destroy();
        assignCompleteCallback();
    }
}

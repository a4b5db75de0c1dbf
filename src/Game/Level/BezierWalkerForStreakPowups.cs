using Gemvault.Board;

namespace Gemvault.Level;

/// <summary>A powerup of the win streak: it rides on its chest, and then flies to its cell.</summary>
public sealed class BezierWalkerForStreakPowups : Node
{
    private readonly StreakFlightSetting setting = LevelSettings.Current.BezierWalkerForStreakPowups;
    private readonly Particles trail = new("sparkTrail") { IsActive = false };

    public BezierWalkerForStreakPowups(string picture, float turn) => Children.Add([trail, new Puppet(picture) { Rotation = turn }]);

    /// <param name="spline">Its way on the stage.</param>
    /// <param name="endRotation">How it lies when it lands; null keeps it as it is.</param>
    public void Initialize(MotionPath spline, float? endRotation, Action assignCompleteCallback) =>
        Flow.Run(TickMove(spline, endRotation, assignCompleteCallback));

    private async Flow TickMove(MotionPath spline, float? endRotation, Action assignCompleteCallback)
    {
        var (walker, startRotation) = (new PathWalker(spline), Rotation);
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
        trail.LetGo();
        Destroy();
        assignCompleteCallback();
    }
}

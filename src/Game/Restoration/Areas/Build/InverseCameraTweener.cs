namespace Gemvault.Restoration;

/// <summary>A container that pans a point of its background towards the middle of the screen, and back again.</summary>
public sealed class InverseCameraTweener(Vector2 imageSize, Vector2 canvasSize) : Node
{
    public float ZoomMultiplier { get; init; } = 1.3f;

    /// <summary>Limits a pan so that the zoomed background still covers the screen.</summary>
    public Vector2 RectClamp(Vector2 point)
    {
        var limit = (imageSize * ZoomMultiplier - canvasSize) / 2;
        return Vector2.Clamp(point, -limit, limit);
    }

    public void CameraZoomIn(Vector2 center, float time, float delaytime) =>
        new Sequence(this)
            .Append(this.MoveTo(RectClamp(-ToLocal(center) * ZoomMultiplier), time))
            .Wait(delaytime)
            .Append(this.MoveTo(Vector2.Zero, time));
}

/*
 * Turns each living particle of a cloud into one textured quad in the painter's batch. Positions
 * and directions go through the cloud's own matrix and then through toWindow, which the caller
 * must have set for this item. Images come from the shared Find, and a particle that gets none is
 * left out of this pass.
 */
using System.Numerics;
using Gemvault.Engine;

namespace Gemvault.Desktop;

public partial class Painter
{
    private void Draw(Particles cloud, float alpha, Box? clip)
    {
        var ground = cloud.ParticleToWorld * toWindow;
        var blend = cloud.Style.Blend;
        foreach (ref readonly var particle in cloud.Alive)
        {
            if (pictures.Get(particle.Picture) is not { } picture)
            {
                log?.WarnOnce($"There is no picture \"{particle.Picture}\".");
                continue;
            }
            var size = picture.Info.Size;
            var (sine, cosine) = MathF.SinCos(particle.Rotation * MathF.PI / 180);
            // TransformNormal leaves out the translation, because these are directions. World y
            // points up, so at rotation 0 down is (0, -1) until toWindow flips it.
            var right = Vector2.TransformNormal(new Vector2(cosine, sine) * size.X * particle.Scale, ground);
            var down = Vector2.TransformNormal(new Vector2(sine, -cosine) * size.Y * particle.Scale, ground);
            // The position is the particle's centre, so half of both edges comes off to reach the
            // corner.
            var rect = new ScreenRect(Vector2.Transform(particle.Position, ground) - (right + down) / 2, right, down);
            if (rect.Width < 0.5f || rect.Height < 0.5f)
                continue;

            // Particles vary in size, so they share one image of the natural size.
            var shown = new Vector2(rect.Width, rect.Height);
            if (Find(picture, shown, Vector2.Max(size * pixelsPerUnit, shown), false) is not { } region)
                continue;
            var area = region.Area;
            var whole = new Vector2(region.Texture.Width, region.Texture.Height);
            var color = Premultiply(particle.Color, alpha, blend == Blend.Add);
            batch.Add(
                region.Texture,
                blend,
                clip,
                new Corner(rect.At(0, 0), new Vector2(area.Left, area.Top) / whole, color),
                new Corner(rect.At(1, 0), new Vector2(area.Right, area.Top) / whole, color),
                new Corner(rect.At(1, 1), new Vector2(area.Right, area.Bottom) / whole, color),
                new Corner(rect.At(0, 1), new Vector2(area.Left, area.Bottom) / whole, color)
            );
        }
    }
}

using System.Numerics;
using Gemvault.Engine;

namespace Gemvault.Desktop;

public partial class Painter
{
    private void Draw(Particles cloud, float alpha, Box? clip)
    {
        var ground = cloud.Ground * toWindow;
        var blend = cloud.Style.Blend;
        foreach (ref readonly var particle in cloud.Living)
        {
            if (pictures.Get(particle.Picture) is not { } picture)
            {
                log?.WarnOnce($"There is no picture \"{particle.Picture}\".");
                continue;
            }
            var size = picture.Info.Size;
            var (sine, cosine) = MathF.SinCos(particle.Rotation * MathF.PI / 180);
            var right = Vector2.TransformNormal(new Vector2(cosine, sine) * size.X * particle.Scale, ground);
            var down = Vector2.TransformNormal(new Vector2(sine, -cosine) * size.Y * particle.Scale, ground);
            var place = new Place(Vector2.Transform(particle.Position, ground) - (right + down) / 2, right, down);
            if (place.Width < 0.5f || place.Height < 0.5f)
                continue;

            // They come in every size: one patch of the natural one serves them all.
            var shown = new Vector2(place.Width, place.Height);
            if (Find(picture, shown, Vector2.Max(size * pixelsPerUnit, shown), false) is not { } patch)
                continue;
            var (area, whole, ink) = (
                patch.Area,
                new Vector2(patch.Texture.Width, patch.Texture.Height),
                Ink(particle.Color, alpha, blend == Blend.Add)
            );
            batch.Add(
                patch.Texture,
                blend,
                clip,
                new Corner(place.At(0, 0), new Vector2(area.Left, area.Top) / whole, ink),
                new Corner(place.At(1, 0), new Vector2(area.Right, area.Top) / whole, ink),
                new Corner(place.At(1, 1), new Vector2(area.Right, area.Bottom) / whole, ink),
                new Corner(place.At(0, 1), new Vector2(area.Left, area.Bottom) / whole, ink)
            );
        }
    }
}

/*
 * Rebuilds an area's picture from its number and the stages of its buildings. Show swaps the
 * pictures, then empties and refills the sky and foreground with what AreaLife lists, so it can be
 * called again for another area. The five buildings are created once and reused.
 */
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The full-screen picture of an area: its five buildings at their build stages, and its ambient animation.</summary>
public sealed class HomePicture : Backdrop
{
    private static readonly Vector2[] buildingPositions =
    [
        FromTopLeft.OfScreen(270, 620),
        FromTopLeft.OfScreen(800, 640),
        FromTopLeft.OfScreen(540, 900),
        FromTopLeft.OfScreen(260, 1180),
        FromTopLeft.OfScreen(810, 1200),
    ];

    private readonly Node foreground = new();
    private readonly Node sky = new();
    private readonly HomeBuilding[] buildings = [.. buildingPositions.Select(position => new HomeBuilding { Position = position })];

    public HomePicture() => Children.Add([sky, .. buildings, foreground]);

    /// <summary>Shows an area.</summary>
    /// <param name="area">Its number, from 1.</param>
    /// <param name="stages">How far each building is, from 0 to 3.</param>
    public void Show(int area, IReadOnlyList<int> stages)
    {
        Picture = $"areas/area_{area:00}_back";
        // Needs a stage for each of the five buildings, and must run before emitters are added,
        // because HomeBuilding.Show clears them.
        for (int i = 0; i < buildings.Length; i++)
            buildings[i].Show($"areas/area_{area:00}_b{i + 1}_{stages[i]}");

        // An area that the config lacks gets 4 clouds, 3 birds and no butterflies or emitters.
        var ambience = AreaLife.Of(area);
        sky.Children.Clear();
        foreground.Children.Clear();
        sky.Children.Add(new Sky(ambience.clouds, ambience.cloudAlpha, ambience.birds));
        foreground.Children.Add(ambience.butterflies.Select((flower, i) => new Butterfly(FromTopLeft.OfScreen(flower.X, flower.Y), i)));
        foreach (var emitter in ambience.particles)
        {
            // Building numbers start at 1: building 3 with fromStage 2 emits once stages[2] is 2
            // or more.
            if (emitter.building == 0)
                foreground.Children.Add(new Particles(emitter.style) { Position = FromTopLeft.OfScreen(emitter.at.X, emitter.at.Y) });
            else if (stages[emitter.building - 1] >= emitter.fromStage)
                buildings[emitter.building - 1].AddEmitter(emitter);
        }
    }
}

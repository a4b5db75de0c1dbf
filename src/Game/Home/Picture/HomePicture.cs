using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The player's area with its five buildings, each as far restored as it is, and all that lives there. It covers the screen.</summary>
public sealed class HomePicture : Backdrop
{
    private static readonly Vector2[] places =
    [
        Place.At(270, 620),
        Place.At(800, 640),
        Place.At(540, 900),
        Place.At(260, 1180),
        Place.At(810, 1200),
    ];

    private readonly Node life = new(),
        sky = new();
    private readonly HomeBuilding[] buildings = [.. places.Select(place => new HomeBuilding { Position = place })];

    public HomePicture() => Children.Add([sky, .. buildings, life]);

    /// <summary>Shows an area.</summary>
    /// <param name="area">Its number, from 1.</param>
    /// <param name="stages">How far each building is, from 0 to 3.</param>
    public void Show(int area, IReadOnlyList<int> stages)
    {
        Picture = $"areas/area_{area:00}_back";
        for (int i = 0; i < buildings.Length; i++)
            buildings[i].Show($"areas/area_{area:00}_b{i + 1}_{stages[i]}");

        var living = AreaLife.Of(area);
        sky.Children.Clear();
        life.Children.Clear();
        sky.Children.Add(new Sky(living.clouds, living.cloudAlpha, living.birds));
        life.Children.Add(living.butterflies.Select((flower, i) => new Butterfly(Place.At(flower.X, flower.Y), i)));
        foreach (var cloud in living.particles)
        {
            if (cloud.building == 0)
                life.Children.Add(new Particles(cloud.style) { Position = Place.At(cloud.at.X, cloud.at.Y) });
            else if (stages[cloud.building - 1] >= cloud.fromStage)
                buildings[cloud.building - 1].Carry(cloud);
        }
    }
}

using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The player's area with its five buildings, each as far restored as it is. It covers the screen.</summary>
public sealed class HomePicture : Backdrop
{
    private static readonly Vector2[] places = [Place.At(270, 620), Place.At(800, 640), Place.At(540, 900), Place.At(260, 1180), Place.At(810, 1200)];

    private readonly HomeBuilding[] buildings;

    public HomePicture()
    {
        buildings = [.. places.Select(place => new HomeBuilding { Position = place })];
        Children.Add(buildings);
    }

    /// <summary>Shows an area.</summary>
    /// <param name="area">Its number, from 1.</param>
    /// <param name="stages">How far each building is, from 0 to 3.</param>
    public void Show(int area, IReadOnlyList<int> stages)
    {
        Picture = $"areas/area_{area:00}_back";
        for (int i = 0; i < buildings.Length; i++) buildings[i].Picture = $"areas/area_{area:00}_b{i + 1}_{stages[i]}";
    }
}

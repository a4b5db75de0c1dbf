using Gemvault.Foundation;

namespace Gemvault.Restoration;

/// <summary>The ambient animation of each area. Positions are measured from the top left of the picture that they are on.</summary>
public sealed class AreaLife
{
    public Area[] areas = [];

    public static Area Of(int area) => Configs.Get<AreaLife>().areas.ElementAtOrDefault(area - 1) ?? new();

    /// <summary>The clouds, birds, butterflies and particles of one area.</summary>
    public sealed class Area
    {
        public int clouds = 4;
        public int birds = 3;
        public float cloudAlpha = 0.85f;

        /// <summary>The points that butterflies circle.</summary>
        public Vector2[] butterflies = [];
        public Emitter[] particles = [];
    }

    /// <summary>A glitter, smoke or snow emitter: on the ground, or on a building that has reached <see cref="fromStage"/>.</summary>
    public sealed class Emitter
    {
        public string style = "";

        /// <summary>The building's number, from 1; 0 is the ground.</summary>
        public int building;
        public int fromStage;
        public Vector2 at;
    }
}

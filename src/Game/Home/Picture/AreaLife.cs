using Gemvault.Foundation;

namespace Gemvault.Home;

/// <summary>What lives and moves in each area. Places count from the top left of the picture that they are on.</summary>
public sealed class AreaLife
{
    public Area[] areas = [];

    public static Area Of(int area) => Configs.Get<AreaLife>().areas.ElementAtOrDefault(area - 1) ?? new();

    public sealed class Area
    {
        public int clouds = 4,
            birds = 3;
        public float cloudAlpha = 0.85f;

        /// <summary>Where butterflies are at home.</summary>
        public Vector2[] butterflies = [];
        public Cloud[] particles = [];
    }

    /// <summary>Glitter, smoke or snow: on the ground, or on a building from one of its stages on.</summary>
    public sealed class Cloud
    {
        public string style = "";

        /// <summary>From 1; 0 is the ground.</summary>
        public int building,
            fromStage;
        public Vector2 at;
    }
}

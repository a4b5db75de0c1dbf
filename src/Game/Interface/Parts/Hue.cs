namespace Gemvault.Interface;

/// <summary>The colours that buttons, ribbons, bars and badges come in.</summary>
public enum Hue
{
    /// <summary>The second choice, and the ground of most things.</summary>
    Blue,

    /// <summary>The one main action of a screen.</summary>
    Green,

    /// <summary>Chosen, precious, or a way in.</summary>
    Yellow,

    /// <summary>Closing and losing.</summary>
    Red,

    /// <summary>Celebrations and offers.</summary>
    Purple,

    /// <summary>Legal, rare or not possible now.</summary>
    Grey,
}

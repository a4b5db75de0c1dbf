namespace Gemvault.Interface;

/// <summary>The colours that buttons, ribbons, bars and badges come in.</summary>
public enum Hue
{
    /// <summary>Secondary actions and most backgrounds.</summary>
    Blue,

    /// <summary>The one main action of a screen.</summary>
    Green,

    /// <summary>Selected or valuable things, and entry points.</summary>
    Yellow,

    /// <summary>Closing and losing.</summary>
    Red,

    /// <summary>Celebrations and offers.</summary>
    Purple,

    /// <summary>Legal links, rarely used and disabled actions.</summary>
    Grey,
}

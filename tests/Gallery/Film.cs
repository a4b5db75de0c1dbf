namespace Gemvault.Gallery;

/// <summary>Draws a show as a row of pictures, with so many steps between them.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FilmAttribute(int frames, int every) : Attribute
{
    public int Frames => frames;
    public int Every => every;
}

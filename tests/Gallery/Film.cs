namespace Gemvault.Gallery;

/// <summary>Draws a show as a row of pictures, with so many steps between them.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FilmAttribute(int frames, int every) : Attribute
{
    public int Frames => frames;
    public int Every => every;
}

/// <summary>Draws a show once for each number from the first to the last and for some more; it gets them after the driver.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EachAttribute(int first, int last, params int[] more) : Attribute
{
    public IEnumerable<int?> Numbers => Enumerable.Range(first, last - first + 1).Concat(more).Select(number => (int?)number);
}

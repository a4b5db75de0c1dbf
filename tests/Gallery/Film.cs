namespace Gemvault.Gallery;

/// <summary>Draws a show as a sequence of frames, <paramref name="every"/> steps apart.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class FilmAttribute(int frames, int every) : Attribute
{
    public int Frames => frames;
    public int Every => every;
}

/// <summary>Draws a show once for each number of a range and for further numbers, passed as its second argument.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class EachAttribute(int first, int last, params int[] more) : Attribute
{
    public IEnumerable<int?> Numbers => Enumerable.Range(first, last - first + 1).Concat(more).Select(number => (int?)number);
}

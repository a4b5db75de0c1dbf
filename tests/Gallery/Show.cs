using System.Reflection;

namespace Gemvault.Gallery;

/// <summary>
/// One gallery entry: a public static method of a class in Shows or Samples, with its number if it has an <see cref="EachAttribute"/>.
/// </summary>
public sealed record Show(MethodInfo Method, int? Number = null)
{
    public string Name => $"{Method.DeclaringType!.Name}-{Method.Name}{Number:00}".ToLowerInvariant();
    public FilmAttribute Film => Method.GetCustomAttribute<FilmAttribute>() ?? new FilmAttribute(1, 0);

    public static IEnumerable<Show> All =>
        from type in typeof(Show).Assembly.GetTypes().Concat(typeof(Sample).Assembly.GetTypes())
        where type.Namespace is "Gemvault.Gallery.Shows" or "Gemvault.Testing.Samples" && type.IsPublic
        from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        orderby type.Name, method.MetadataToken
        from number in method.GetCustomAttribute<EachAttribute>()?.Numbers ?? [null]
        select new Show(method, number);

    /// <summary>The shows whose names contain a text, or else a numbered one with any number: "levels-file137".</summary>
    public static IEnumerable<Show> Named(string text)
    {
        Show[] listed = [.. All.Where(show => show.Name.Contains(text))];
        string stem = text.TrimEnd("0123456789".ToCharArray());
        if (stem == text || listed.Any(show => show.Name == text))
            return listed;
        var numbered = All.Where(show => show.Number is not null).Select(show => show with { Number = int.Parse(text[stem.Length..]) });
        return numbered.Where(show => show.Name == text).Take(1).ToArray() is [var unlisted] ? [unlisted] : listed;
    }

    /// <summary>Builds the show on the driver's stage. Returns the area to crop to, or null for the whole window.</summary>
    public Box? Build(Driver driver)
    {
        if (Number is { } number)
            return Call(driver, number) as Box?;
        if (Method.GetParameters().Length == 1)
            return Call(driver) as Box?;
        driver.Stage.Scenes.Register("Show", () => new Scene { Children = { (Node)Call()! } });
        driver.Stage.Scenes.Load("Show");
        driver.Step();
        var root = driver.Stage.Scenes.Active!.Children[0];
        bool isSmall =
            root.GetType() == typeof(Node)
            && root.Size != Vector2.Zero
            && (root.Width < Screen.Width || root.Height < Screen.ReferenceHeight);
        return isSmall ? root.Bounds.Transform(root.World).Intersect(driver.Stage.Root.Bounds) : null;
    }

    private object? Call(params object[] arguments) => Method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);

    public override string ToString() => Name;
}

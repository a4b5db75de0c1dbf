using System.Reflection;

namespace Gemvault.Gallery;

/// <summary>One piece of the gallery: a public static method of a class in the folder Shows.</summary>
public sealed record Show(MethodInfo Method)
{
    public string Name => $"{Method.DeclaringType!.Name}-{Method.Name}".ToLowerInvariant();
    public FilmAttribute Film => Method.GetCustomAttribute<FilmAttribute>() ?? new FilmAttribute(1, 0);

    public static IEnumerable<Show> All =>
        from type in typeof(Show).Assembly.GetTypes()
        where type.Namespace == "Gemvault.Gallery.Shows" && type.IsPublic
        from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        orderby type.Name, method.MetadataToken
        select new Show(method);

    /// <summary>Puts the piece on the driver's stage, and tells what part of the screen it needs.</summary>
    public Box Build(Driver driver)
    {
        var whole = driver.Stage.Root.Bounds;
        if (Method.ReturnType == typeof(void))
        {
            Call(driver);
            return whole;
        }
        driver.Stage.Scenes.Register("Show", () => new Scene { Children = { (Node)Call()! } });
        driver.Stage.Scenes.Load("Show");
        driver.Step();
        var root = driver.Stage.Scenes.Active!.Children[0];
        return root.GetType() == typeof(Node) && root.Size != Vector2.Zero ? root.Bounds.Transform(root.World).Common(whole) : whole;
    }

    private object? Call(params object[] arguments) => Method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);

    public override string ToString() => Name;
}

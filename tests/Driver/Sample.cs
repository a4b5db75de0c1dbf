using System.Reflection;

namespace Gemvault.Testing;

/// <summary>
/// A state of a page that the gallery draws, and in which the tests measure its texts and press at random. Every public static
/// method of a class in the Samples folder is one: it takes a <see cref="Driver"/> and leaves the page on the screen.
/// </summary>
public sealed record Sample(MethodInfo Method)
{
    public static IEnumerable<Sample> All =>
        from type in typeof(Sample).Assembly.GetTypes()
        where type.Namespace == "Gemvault.Testing.Samples" && type.IsPublic
        from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        orderby type.Name, method.MetadataToken
        select new Sample(method);

    public string Name => $"{Method.DeclaringType!.Name}.{Method.Name}";

    public void Show(Driver driver) => Method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [driver], null);
}

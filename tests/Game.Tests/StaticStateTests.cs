using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Gemvault.Tests;

/// <summary>State belongs on the stage (<see cref="Stage.Get{T}"/>), so that tests run in parallel and a new game starts clean.</summary>
public class StaticStateTests
{
    private const BindingFlags Statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    [Fact]
    public void The_current_stage_is_the_only_mutable_static_in_Engine_and_Game()
    {
        var mutable = new[] { typeof(Stage).Assembly, Assembly.Load("Gemvault.Game") }
            .SelectMany(assembly => assembly.GetTypes())
            .Where(type => !IsCompilerGenerated(type))
            .SelectMany(type => type.GetFields(Statics))
            .Where(IsMutable)
            .Select(field => $"{field.DeclaringType!.Name}.{field.Name}");
        Assert.Equal(["Stage.current"], mutable);
    }

    /// <summary>Covers the fields behind properties and events too. Read-only arrays pass: they serve as constant tables.</summary>
    private static bool IsMutable(FieldInfo field) =>
        !field.IsLiteral && (!field.IsInitOnly || IsMutableCollection(field.FieldType) || field.FieldType.IsAssignableTo(typeof(Node)));

    private static bool IsMutableCollection(Type type) =>
        type.IsAssignableTo(typeof(IEnumerable))
        && type.GetMethods().Any(method => method.Name is "Clear" or "Add" && method.ReturnType == typeof(void));

    private static bool IsCompilerGenerated(Type? type) =>
        type is not null && (type.IsDefined(typeof(CompilerGeneratedAttribute)) || IsCompilerGenerated(type.DeclaringType));
}

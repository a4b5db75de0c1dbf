using System.Runtime.InteropServices;

namespace Gemvault.Desktop.Tests;

/// <summary>What some tests need beside the .NET SDK. Where it is missing they are skipped, but in CI they run and fail.</summary>
internal static class Installation
{
    private static readonly bool mayLackSomething = OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("CI") is null;

    public static string? WhatDrawingLacks { get; } =
        OperatingSystem.IsMacOS() ? "only the main thread may make windows on macOS"
        : mayLackSomething && !(HasLibrary("libGL.so.1") && HasLibrary("libEGL.so.1")) ? "needs apt install libgl1 libegl1 libgl1-mesa-dri"
        : null;

    public static string? WhatWindowsLack { get; } =
        !OperatingSystem.IsLinux() ? "needs Linux"
        : mayLackSomething && !(HasProgram("Xvfb") && HasProgram("xdotool") && HasProgram("openbox"))
            ? "needs apt install xvfb xdotool openbox"
        : WhatDrawingLacks;

    /// <summary>Skips a test if something is missing. Its name then says what, because "dotnet test" prints no reasons.</summary>
    public static void Skip(FactAttribute fact, string test, string? missing)
    {
        if (missing is null)
            return;
        fact.Skip = missing;
        fact.DisplayName = $"{test}: {missing}";
    }

    private static bool HasLibrary(string name) => NativeLibrary.TryLoad(name, out _);

    private static bool HasProgram(string name) =>
        Environment.GetEnvironmentVariable("PATH")!.Split(':').Any(folder => File.Exists(Path.Combine(folder, name)));
}

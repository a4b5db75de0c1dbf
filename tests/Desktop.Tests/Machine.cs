using System.Runtime.CompilerServices;

namespace Gemvault.Desktop.Tests;

/// <summary>The machine that the tests need: with a sound device that nobody hears.</summary>
internal static class Machine
{
    [ModuleInitializer]
    internal static void Prepare()
    {
        if (OperatingSystem.IsLinux())
            Gallery.Studio.SetForNativeCode("ALSOFT_DRIVERS", "null");
    }
}

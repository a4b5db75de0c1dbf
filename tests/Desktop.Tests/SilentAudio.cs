using System.Runtime.CompilerServices;

namespace Gemvault.Desktop.Tests;

/// <summary>Selects SDL's dummy driver, so that the tests need no audio device.</summary>
internal static class SilentAudio
{
    [ModuleInitializer]
    internal static void Prepare() => Gallery.Studio.SetForNativeCode("SDL_AUDIODRIVER", "dummy");
}

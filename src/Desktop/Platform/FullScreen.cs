using Microsoft.Xna.Framework;

namespace Gemvault.Desktop;

/// <summary>Switches between the window and the whole screen. MonoGame's own switch gives the window back its initial size only.</summary>
internal sealed class FullScreen(GameWindow window)
{
    private bool wasMaximized;

    public void Toggle()
    {
        if (Has(Sdl.WindowState.FullScreen))
            Restore();
        else
            Fill();
    }

    /// <summary>Returns to a window, which the caller then gives a new size.</summary>
    public void Leave() => _ = Sdl.SetFullScreen(window.Handle, Sdl.WindowState.Normal);

    private void Fill()
    {
        wasMaximized = Has(Sdl.WindowState.Maximized);
        _ = Sdl.SetFullScreen(window.Handle, Sdl.WindowState.FullScreen);
    }

    private void Restore()
    {
        Leave();
        // On X11, SDL restores the size but forgets that it was the maximum.
        if (wasMaximized && !Has(Sdl.WindowState.Maximized))
            Sdl.Maximize(window.Handle);
    }

    private bool Has(Sdl.WindowState state) => Sdl.GetWindowState(window.Handle).HasFlag(state);
}

using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>Shows a native message box for errors that the game's own interface can't show.</summary>
public static class ErrorDialog
{
    private const uint ErrorBox = 0x10;

    public static bool IsOpen { get; private set; }

    /// <summary>While true, texts go to the console only, so that no box holds up a shutdown.</summary>
    public static bool IsMuted { get; set; }

    /// <summary>Shows the text and returns the exit code for a failure.</summary>
    public static int Show(string text)
    {
        Console.Error.WriteLine(text);
        if (IsMuted)
            return 1;
        IsOpen = true;
        try
        {
            _ = Sdl.ShowMessage(ErrorBox, "Gemvault", text, 0);
        }
        catch (DllNotFoundException) { }
        IsOpen = false;
        return 1;
    }

    public static int Show(Exception error, string folder)
    {
        string file = Path.Combine(folder, "error.txt");
        try
        {
            File.WriteAllText(file, error.ToString());
        }
        catch (Exception unwritten) when (unwritten is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(error);
        }
        string reason = error switch
        {
            NoSuitableGraphicsDeviceException => "This computer offers no OpenGL 3. A newer driver for its graphics card may help.",
            DllNotFoundException => "A part of the system that it needs is missing.",
            _ => error.Message,
        };
        return Show($"Gemvault can't start. {reason}\n\nDetails are in {file}.");
    }
}

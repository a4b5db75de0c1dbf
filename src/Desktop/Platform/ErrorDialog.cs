using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>Says in plain words why the game can't go on.</summary>
public static class ErrorDialog
{
    private const uint ErrorBox = 0x10;

    /// <summary>Gives the program's exit code.</summary>
    public static int Show(string text)
    {
        Console.Error.WriteLine(text);
        try
        {
            _ = Sdl.ShowMessage(ErrorBox, "Gemvault", text, 0);
        }
        catch (DllNotFoundException) { }
        return 1;
    }

    public static int Show(Exception error, string folder)
    {
        string file = Path.Combine(folder, "trouble.txt");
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

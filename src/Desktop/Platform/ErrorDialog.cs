using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>Shows a native message box for errors that the game's own interface can't show.</summary>
public static class ErrorDialog
{
    private const uint ErrorBox = 0x10;

    private static volatile bool isOpen;
    private static volatile bool isMuted;

    /// <summary>
    /// Closes the open box, and sends later texts to the console only, so that no box holds up a shutdown. Returns false if a box
    /// stays open. Call it from another thread.
    /// </summary>
    public static bool Dismiss()
    {
        isMuted = true;
        for (int attempt = 0; isOpen && attempt < 50; attempt++)
        {
            KillForkedBox();
            Thread.Sleep(20);
        }
        return !isOpen;
    }

    /// <summary>Shows the text and returns the exit code for a failure.</summary>
    public static int Show(string text)
    {
        Console.Error.WriteLine(text);
        if (isMuted)
            return 1;
        isOpen = true;
        try
        {
            _ = Sdl.ShowMessage(ErrorBox, "Gemvault", text, 0);
        }
        catch (DllNotFoundException) { }
        isOpen = false;
        return 1;
    }

    /// <summary>Names the file with the details too, if there is one: the folder may be read-only.</summary>
    public static int Show(string text, string detailsFile) =>
        Show(File.Exists(detailsFile) ? $"{text}\n\nDetails are in {detailsFile}." : text);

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
            file = "";
        }
        string reason = error switch
        {
            NoSuitableGraphicsDeviceException => "This computer offers no OpenGL 3. A newer driver for its graphics card may help.",
            DllNotFoundException => "A part of the system that it needs is missing.",
            _ => error.Message,
        };
        return Show($"Gemvault can't start. {reason}", file);
    }

    /// <summary>On X11, SDL shows the box from a fork of this process, which ignores signals and would outlive it.</summary>
    private static void KillForkedBox()
    {
        string children = $"/proc/self/task/{Environment.ProcessId}/children";
        if (!File.Exists(children))
            return;
        using var self = Process.GetCurrentProcess();
        foreach (string id in File.ReadAllText(children).Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            try
            {
                using var child = Process.GetProcessById(int.Parse(id));
                if (child.ProcessName == self.ProcessName)
                    child.Kill();
            }
            catch (Exception)
            {
                // A process that is just ending fails in many ways. None may keep the game from saving before it closes.
            }
        }
    }
}

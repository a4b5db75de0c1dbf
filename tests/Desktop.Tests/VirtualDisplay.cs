using System.Buffers.Binary;
using System.Diagnostics;
using SkiaSharp;

namespace Gemvault.Desktop.Tests;

/// <summary>An Xvfb screen whose pixels a test can read and whose mouse it moves with xdotool.</summary>
public sealed class VirtualDisplay : IDisposable
{
    private readonly Process server;
    private readonly string name;
    private readonly string frameBufferFile;

    /// <param name="folder">Where Xvfb keeps its frame buffer.</param>
    /// <param name="size">The screen's size in pixels.</param>
    public VirtualDisplay(string folder, SKSizeI size)
    {
        Size = size;
        string screen = $"{size.Width}x{size.Height}x24";
        string[] arguments = ["-displayfd", "1", "-screen", "0", screen, "-fbdir", folder, "-nolisten", "tcp", "-noreset"];
        server = Process.Start(new ProcessStartInfo("Xvfb", arguments) { RedirectStandardOutput = true })!;
        name = $":{server.StandardOutput.ReadLine()}";
        frameBufferFile = Path.Combine(folder, "Xvfb_screen0");
    }

    public SKSizeI Size { get; }

    /// <summary>Starts a program on this display.</summary>
    public Process Start(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, WorkingDirectory = Path.GetTempPath() };
        start.Environment["DISPLAY"] = name;
        start.Environment["SDL_VIDEODRIVER"] = "x11";
        start.Environment["SDL_AUDIODRIVER"] = "dummy";
        // The game takes its language from here.
        start.Environment["LANG"] = "en";
        return Process.Start(start)!;
    }

    /// <summary>Where the window with this title lies on the screen, or null while there is none.</summary>
    public SKRectI? FindWindow(string title)
    {
        using var search = Start("xdotool", "search", "--onlyvisible", "--name", title, "getwindowgeometry", "--shell");
        var geometry = search
            .StandardOutput.ReadToEnd()
            .Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split('='))
            .ToDictionary(pair => pair[0], pair => int.Parse(pair[1]));
        return geometry.Count == 0 ? null : SKRectI.Create(geometry["X"], geometry["Y"], geometry["WIDTH"], geometry["HEIGHT"]);
    }

    public void Drag(SKPointI from, SKPointI to) =>
        Do($"mousemove {from.X} {from.Y} mousedown 1 sleep 0.1 mousemove {to.X} {to.Y} sleep 0.1 mouseup 1");

    /// <summary>Runs a command of xdotool, such as "key F11".</summary>
    public void Do(string command)
    {
        using var tool = Start("xdotool", command.Split(' '));
        tool.WaitForExit();
        Assert.True(tool.ExitCode == 0, $"xdotool {command} failed.");
    }

    /// <summary>Takes a screenshot of a part of the screen.</summary>
    public SKBitmap Capture(SKRectI area)
    {
        // The file is an X window dump: a big-endian header, a colour table, then rows of BGRX pixels.
        const int headerSizeOffset = 0;
        const int rowSizeOffset = 48;
        const int colorCountOffset = 76;
        const int colorSize = 12;
        byte[] dump = File.ReadAllBytes(frameBufferFile);
        int firstPixel = Header(headerSizeOffset) + Header(colorCountOffset) * colorSize;
        int rowSize = Header(rowSizeOffset);
        var pixels = dump.AsSpan(firstPixel + area.Top * rowSize + area.Left * 4);
        var format = new SKImageInfo(area.Width, area.Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        using var image = SKImage.FromPixelCopy(format, pixels, rowSize);
        return SKBitmap.FromImage(image);

        int Header(int offset) => BinaryPrimitives.ReadInt32BigEndian(dump.AsSpan(offset));
    }

    public void Dispose()
    {
        server.Kill();
        server.WaitForExit();
        server.Dispose();
    }
}

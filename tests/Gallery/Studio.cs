/*
 * Turns a gallery show into a bitmap by running its stage and copying what the graphics device
 * drew. The constructor starts a hidden game just far enough to get a device, and the painter and
 * the picture cache then serve all later draws. The public Draw methods both go through the
 * private one, which renders a whole window into an array of pixels; the one for shows cuts a part
 * out of each frame and lays the frames out on one sheet. Dispose ends the use of the device.
 */
using Gemvault.Desktop;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;
using Gpu = Microsoft.Xna.Framework;

namespace Gemvault.Gallery;

/// <summary>Renders stages to bitmaps without a window. Use it only on the thread that created it.</summary>
public sealed class Studio : IDisposable
{
    private const string NoOpenGL =
        "Drawing needs OpenGL 3. On Linux: apt install libgl1 libegl1 libgl1-mesa-dri, and unset DISPLAY if it names no running display.";

    private readonly HeadlessGame game;
    private readonly PictureCache pictures = new(Assets);
    private readonly Painter painter;

    public Studio()
    {
        // SDL reads this variable when it starts, so it must be set before the game is created. It
        // is set only where neither display variable exists, so a running display is still used.
        if (
            OperatingSystem.IsLinux()
            && Environment.GetEnvironmentVariable("DISPLAY") is null
            && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null
        )
            SetForNativeCode("SDL_VIDEODRIVER", "offscreen");
        game = new HeadlessGame();
        try
        {
            // The graphics device is created while the first frame runs, not in the constructor;
            // before this, GraphicsDevice cannot be given to the painter.
            game.RunOneFrame();
        }
        catch (NoSuitableGraphicsDeviceException error)
        {
            throw new NoSuitableGraphicsDeviceException(NoOpenGL, error);
        }
        painter = new Painter(game.GraphicsDevice, pictures) { ClearColor = new Gpu.Color(91, 127, 184) };
    }

    public static Assets Assets { get; } = Assets.Open();

    public GraphicsDevice Device => game.GraphicsDevice;
    public Painter Painter => painter;
    public PictureCache Pictures => pictures;

    /// <summary>Draws a show, and returns it with the warnings and errors that its stage logged.</summary>
    public (SKBitmap Picture, IReadOnlyList<string> Problems) Draw(
        Show show,
        int width = 1080,
        int height = 1920,
        FilmAttribute? filmOverride = null,
        int skip = 0,
        string language = "en"
    )
    {
        var driver = new Driver();
        driver.Stage.Texts.Language = language;
        driver.Stage.Screen.Resize(width, height);
        var part = show.Build(driver);
        // Skipped steps run after the show is built and before the first frame, so they shift the
        // whole film.
        driver.Step(skip);
        var window = new Box(driver.Stage.Screen.Window / -2, driver.Stage.Screen.Window / 2);
        var box = part?.Transform(Matrix3x2.CreateScale(driver.Stage.Screen.PixelsPerUnit)) ?? window;
        // The stage has its origin in the middle and Y pointing up, while pixels count from the
        // top left. In a window of 1080 by 1920, a part from (-100, -50) to (100, 50) gets left =
        // -100 + 540 = 440 and top = 960 - 50 = 910.
        var (left, top) = ((int)(box.Min.X - window.Min.X), (int)(window.Max.Y - box.Max.Y));
        var (partWidth, partHeight) = ((int)box.Size.X, (int)box.Size.Y);
        var timing = filmOverride ?? show.Film;
        int frames = timing.Frames;
        // A film is laid out in rows, about as wide as high.
        int columns = Math.Min(frames, (int)Math.Ceiling(Math.Sqrt(frames * (double)partHeight / partWidth)));
        // Rounds up, so a last row may be partly filled. Eight frames of 1080 by 1920 give sqrt(8
        // * 1920 / 1080) = 3.77, thus 4 columns and (8 + 3) / 4 = 2 rows.
        int rows = (frames + columns - 1) / columns;
        var film = new SKBitmap(new SKImageInfo(partWidth * columns, partHeight * rows, SKColorType.Rgba8888, SKAlphaType.Opaque));
        for (int i = 0; i < frames; i++)
        {
            // The first frame shows the state as the show left it; time passes only between
            // frames.
            if (i > 0)
                driver.Step(timing.Every);
            var pixels = Draw(driver.Stage, width, height);
            for (int y = 0; y < partHeight; y++)
                pixels
                    .AsSpan((top + y) * width + left, partWidth)
                    .CopyTo(PixelsFrom(film, i % columns * partWidth, i / columns * partHeight + y));
        }
        // The log is read after the last frame, so problems from building, skipped steps and
        // drawing are all included.
        return (film, [.. driver.Stage.Log.Lines.Where(line => line.Level != LogLevel.Info).Select(line => line.Text)]);
    }

    /// <summary>Draws a stage's current state in the size of its window.</summary>
    public SKBitmap Draw(Stage stage)
    {
        var (width, height) = ((int)stage.Screen.Window.X, (int)stage.Screen.Window.Y);
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        Draw(stage, width, height).CopyTo(PixelsFrom(picture, 0, 0));
        return picture;
    }

    public void Dispose()
    {
        // The painter goes first because it uses both the pictures and the device, and the game
        // that owns the device goes last.
        painter.Dispose();
        pictures.Dispose();
        game.Dispose();
    }

    private uint[] Draw(Stage stage, int width, int height)
    {
        var device = game.GraphicsDevice;
        using var target = new RenderTarget2D(device, width, height);
        device.SetRenderTarget(target);
        // The painter detects static nodes on the second draw, and only then rasters their pictures at the exact size.
        for (int i = 0; i < 3; i++)
        {
            // The third draw is the one that counts: the second finds the static nodes, and
            // waiting lets their pictures finish before the next pass uses them.
            painter.Draw(stage, TimeSpan.FromMinutes(1));
            painter.WaitForPictures();
        }
        // The target must be unbound before it is read back and before a frame is presented.
        device.SetRenderTarget(null);
        var pixels = new uint[width * height];
        target.GetData(pixels);
        // Disposed textures are deleted only when a frame is presented.
        device.Present();
        return pixels;
    }

    /// <summary>
    /// The span runs from pixel (x, y) to the end of the bitmap: at (3, 1) in one of 10 by 4 it
    /// holds 10 * 3 - 3 = 27 pixels. It relies on four bytes per pixel and rows without padding,
    /// and the bitmap must outlive it.
    /// </summary>
    private static unsafe Span<uint> PixelsFrom(SKBitmap film, int x, int y) =>
        new((void*)film.GetAddress(x, y), film.Width * (film.Height - y) - x);

    /// <summary>Sets an environment variable for libraries in C too, which see those of .NET only on Windows.</summary>
    public static void SetForNativeCode(string name, string value)
    {
        if (OperatingSystem.IsWindows())
            Environment.SetEnvironmentVariable(name, value);
        else
            _ = setenv(name, value, 1);
    }

    [System.Runtime.InteropServices.DllImport("libc", CharSet = System.Runtime.InteropServices.CharSet.Ansi, BestFitMapping = false)]
    private static extern int setenv(string name, string value, int overwrite);

    /// <summary>
    /// The manager registers itself with the game, so no reference is kept. The back buffer can be
    /// tiny because stages are drawn into targets of their own size, and without vertical sync no
    /// frame waits for a display.
    /// </summary>
    private sealed class HeadlessGame : Gpu.Game
    {
        public HeadlessGame() =>
            _ = new Gpu.GraphicsDeviceManager(this)
            {
                GraphicsProfile = GraphicsProfile.HiDef,
                PreferredBackBufferWidth = 64,
                PreferredBackBufferHeight = 64,
                SynchronizeWithVerticalRetrace = false,
            };
    }
}

using System.Diagnostics;
using Gemvault.Engine;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>The game's window: steps the stage by the real time, and draws it after that.</summary>
public sealed class Window : Game
{
    private const int MostBadFrames = 60;
    private static readonly TimeSpan firstPatience = TimeSpan.FromSeconds(1), patience = TimeSpan.FromMilliseconds(30);

    private readonly Session session;
    private readonly GraphicsDeviceManager graphics;
    private readonly Pace pace = new();
    private readonly Hands hands = new();
    private long last = Stopwatch.GetTimestamp();
    private int badFrames;
    private bool hasDrawn, isBad;
    private volatile bool mustLeave;
    private Painter? painter;

    public Window(Session session)
    {
        this.session = session;
        var (width, height) = session.WindowSize ?? UsualSize();
        graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
            PreferredDepthStencilFormat = DepthFormat.None,
            SynchronizeWithVerticalRetrace = true,
            HardwareModeSwitch = false,
        };
        base.Window.Title = "Gemvault";
        base.Window.AllowUserResizing = true;
        IsFixedTimeStep = false;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
    }

    /// <summary>Closes the window as soon as the running frame is over. May be called from any thread.</summary>
    public void Leave() => mustLeave = true;

    /// <summary>A file that takes the last frame, for checks.</summary>
    public string? Picture { get; init; }

    /// <summary>True when the game had to give up.</summary>
    public bool HasFailed => badFrames >= MostBadFrames;

    protected override void LoadContent()
    {
        painter = new Painter(GraphicsDevice, session.Stage.Platform.Assets);
        Resize();
    }

    protected override void Update(GameTime gameTime)
    {
        if (mustLeave || session.IsOver)
        {
            if (Picture is not null) SavePicture(Picture);
            Exit();
            return;
        }
        double seconds = Stopwatch.GetElapsedTime(last).TotalSeconds;
        last = Stopwatch.GetTimestamp();
        if (hands.IsMinimized)
        {
            session.Pause();
            SuppressDraw();
            Thread.Sleep(100);
            return;
        }
        session.Resume();
        if (hands.WantsFullScreen) graphics.ToggleFullScreen();
        Resize();

        int steps = pace.StepsAfter(seconds);
        if (steps == 0)
        {
            // Nothing has moved: there is nothing new to draw.
            SuppressDraw();
            Thread.Sleep(1);
            return;
        }
        session.Take(hands);
        for (int i = 0; i < steps && !session.IsOver; i++) Try(session.Step);
    }

    protected override void Draw(GameTime gameTime)
    {
        GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
        Try(() => painter!.Draw(session.Stage, hasDrawn ? patience : firstPatience));
        if (!hasDrawn) session.Stage.Log.Info($"The first picture stood after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms.");
        hasDrawn = true;
        badFrames = isBad ? badFrames + 1 : 0;
        isBad = false;
        if (HasFailed) Exit();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            painter?.Dispose();
            hands.Dispose();
        }
        base.Dispose(disposing);
    }

    private void Resize()
    {
        var size = GraphicsDevice.PresentationParameters;
        session.Resize(size.BackBufferWidth, size.BackBufferHeight);
        if (session.WindowSize is not { } wanted || wanted == (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight)) return;
        (graphics.PreferredBackBufferWidth, graphics.PreferredBackBufferHeight) = wanted;
        graphics.ApplyChanges();
    }

    private void SavePicture(string path)
    {
        var size = GraphicsDevice.PresentationParameters;
        using var target = new RenderTarget2D(GraphicsDevice, size.BackBufferWidth, size.BackBufferHeight);
        GraphicsDevice.SetRenderTarget(target);
        painter!.Draw(session.Stage, firstPatience);
        GraphicsDevice.SetRenderTarget(null);
        using var file = File.Create(path);
        target.SaveAsPng(file, target.Width, target.Height);
    }

    /// <summary>An error in a frame is written down and the game goes on, unless there is no end to them.</summary>
    private void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            isBad = true;
            session.Stage.Log.Error(error);
        }
    }

    /// <summary>As tall as the screen allows beside its bars and the window's own title.</summary>
    private static (int Width, int Height) UsualSize()
    {
        const int title = 40, smallest = 480;
        if (Sdl.GetDisplayUsableBounds(0, out var area) != 0) return (540, 960);
        int height = Math.Max(smallest, area.Height - title) / 16 * 16;
        return (height * 9 / 16, height);
    }
}

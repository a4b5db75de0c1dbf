using System.Diagnostics;
using Gemvault.DeveloperTools;
using Gemvault.Engine;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;

namespace Gemvault.Desktop;

/// <summary>The game's window: steps the <see cref="Session"/> by real time and draws its stage.</summary>
public sealed class Window : Game
{
    private const string SplashPicture = "levels/loading";

    /// <summary>Art folders that the loading screen needs.</summary>
    private static readonly string[] loadingFolders = ["logo", "helper"];

    /// <summary>Art folders preloaded at startup, because a level needs them without delay.</summary>
    public static readonly string[] PreloadedFolders = ["pieces", "board", "ui", "powerups", "fx", "debris"];

    /// <summary>Art folders whose pages show so many or such detailed pictures that parsing them all at once would be a hitch.</summary>
    public static readonly string[] ParsedFolders = ["stories", "collect", "offers", "pass", "race"];
    private const int MaxBadFrames = 60;
    private const int FirstFrames = 2;
    private const double SlowFrameMilliseconds = 50;
    private static readonly TimeSpan splashTimeout = TimeSpan.FromSeconds(1);

    /// <summary>How long a frame waits for a new picture: a late frame is noticed less than a hole.</summary>
    public static readonly TimeSpan FrameTimeout = TimeSpan.FromMilliseconds(250);

    private readonly LaunchOptions options;
    private readonly Assets assets = Assets.Open();
    private readonly JitWarmUp warmUp;
    private readonly PictureCache pictures;
    private readonly GraphicsDeviceManager graphics;
    private readonly FullScreen fullScreen;
    private readonly StepPacer pacer = new();
    private readonly SdlInput input = new();
    private Session? session;
    private Painter? painter;
    private Scene? scene;
    private long lastUpdate;
    private long lastDraw = Stopwatch.GetTimestamp();
    private double stepMilliseconds;
    private double splashMilliseconds;
    private int drawnFrames;
    private int badFrames;
    private bool isBad;
    private MouseCursor? cursor;
    private volatile bool isExitRequested;

    public Window(LaunchOptions options)
    {
        this.options = options;
        warmUp = new JitWarmUp(assets);
        WindowFrame.LeaveDesktopAsItIs();
        var (width, height) = WindowFrame.DefaultSize();
        pictures = new PictureCache(assets);
        pictures.Prepare(SplashPicture, new System.Numerics.Vector2(width, height));
        pictures.Preload(loadingFolders, height / Screen.ReferenceHeight);
        graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
            PreferredDepthStencilFormat = DepthFormat.None,
            SynchronizeWithVerticalRetrace = true,
        };
        base.Window.Title = "Gemvault";
        base.Window.AllowUserResizing = true;
        fullScreen = new FullScreen(base.Window);
        IsFixedTimeStep = false;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
    }

    /// <summary>Closes the window after the current frame. Thread-safe.</summary>
    public void RequestExit() => isExitRequested = true;

    /// <summary>What went wrong, to be read after the window is disposed; null if the game ended well.</summary>
    public string? Failure => session?.Failure ?? (HasFailed ? $"Gemvault had to stop, because something in it is broken.{Saved}" : null);

    /// <summary>The editor saves only when it is told to.</summary>
    private string Saved => options.OpensEditor ? "" : " Your progress is saved.";

    /// <summary>True when too many frames in a row threw an exception.</summary>
    private bool HasFailed => badFrames >= MaxBadFrames;

    /// <summary>Whether the splash has been drawn. The first frame stays empty, because the window has its size only after it.</summary>
    private bool HasDrawn => drawnFrames >= FirstFrames;

    private static double MillisecondsSinceStart => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;

    protected override void LoadContent() => painter = new Painter(GraphicsDevice, pictures);

    protected override void Update(GameTime gameTime)
    {
        if (!HasDrawn)
            return;
        session ??= StartSession();
        if (isExitRequested || session.IsOver)
        {
            Exit();
            return;
        }
        double seconds = Stopwatch.GetElapsedTime(lastUpdate).TotalSeconds;
        lastUpdate = Stopwatch.GetTimestamp();
        if (input.IsMinimized)
        {
            session.Pause();
            SuppressDraw();
            Thread.Sleep(100);
            return;
        }
        session.Resume();
        if (input.TakeFullScreenRequest())
            fullScreen.Toggle();
        ApplyRequestedSize(session.Stage.Platform.Device);
        FitToWindow(session.Stage.Screen);
        int steps = pacer.StepsAfter(seconds);
        if (steps > 0)
            Step(session, steps);
        else
            SkipFrame();
    }

    protected override void Draw(GameTime gameTime)
    {
        if (session is not null)
            Draw(session);
        else if (drawnFrames > 0)
            DrawSplash();
        else
            GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
        if (HasDrawn)
            return;
        WindowFrame.Center(base.Window);
        splashMilliseconds = MillisecondsSinceStart;
        drawnFrames++;
    }

    /// <summary>Only who closes the window can be asked to try again, not a game that ends by itself.</summary>
    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        if (!isExitRequested && !HasFailed && session is { IsOver: false })
            args.Cancel = !session.MayClose();
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            session?.Dispose();
            warmUp.Dispose();
            painter?.Dispose();
            pictures.Dispose();
            input.Dispose();
        }
        base.Dispose(disposing);
    }

    private void ApplyRequestedSize(Device device)
    {
        if (device.RequestedWindowSize is not var (width, height))
            return;
        device.RequestedWindowSize = null;
        fullScreen.Leave();
        graphics.PreferredBackBufferWidth = width;
        graphics.PreferredBackBufferHeight = height;
        graphics.ApplyChanges();
    }

    private Session StartSession()
    {
        var opened = new Session(options.DataFolder, options.Seed, assets, options.HasKit, options.OpensEditor, options.IsDebug);
        opened.Stage.Get<AssetBundles>().Unloaded += painter!.Free;
        opened.Stage.Log.Info($"First frame after {splashMilliseconds:0} ms, game started after {MillisecondsSinceStart:0} ms.");
        WindowFrame.LimitSize(base.Window.Handle);
        WindowFrame.SetIcon(base.Window.Handle, assets);
        pictures.Preload(PreloadedFolders, GraphicsDevice.PresentationParameters.BackBufferHeight / Screen.ReferenceHeight);
        pictures.ParseAhead(ParsedFolders);
        lastUpdate = Stopwatch.GetTimestamp();
        return opened;
    }

    /// <summary>Draws the loading screen's background while the game is still starting.</summary>
    private void DrawSplash()
    {
        var screen = new Screen();
        FitToWindow(screen);
        if (assets.Picture(SplashPicture) is not { Size: var size })
            return;
        painter!.Draw(
            new Sprite { Size = size * MathF.Max(screen.Size.X / size.X, screen.Size.Y / size.Y), Picture = SplashPicture },
            screen,
            splashTimeout
        );
    }

    private void FitToWindow(Screen screen) =>
        screen.Resize(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);

    private void Step(Session session, int steps)
    {
        long start = Stopwatch.GetTimestamp();
        input.SendTo(session.Stage);
        try
        {
            for (int i = 0; i < steps && !session.IsOver; i++)
                session.Step();
        }
        catch (Exception error)
        {
            OnFrameError(session, error);
        }
        ShowCursorFor(session.Stage.Input.Hover.Target);
        if (scene != session.Stage.Scenes.Active)
            OnSceneChanged(session.Stage.Scenes.Active);
        stepMilliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private void ShowCursorFor(Node? target)
    {
        var wanted = target switch
        {
            null => MouseCursor.Arrow,
            TextField => MouseCursor.IBeam,
            _ => MouseCursor.Hand,
        };
        if (wanted != cursor)
            Mouse.SetCursor(wanted);
        cursor = wanted;
    }

    private void OnSceneChanged(Scene? next)
    {
        scene = next;
        Garbage.Collect();
        Garbage.Trim();
    }

    /// <summary>Skips drawing a frame in which no step ran.</summary>
    private void SkipFrame()
    {
        SuppressDraw();
        Thread.Sleep(1);
    }

    private void Draw(Session session)
    {
        long start = Stopwatch.GetTimestamp();
        session.Stage.Find<DebugCanvasOverlay>()?.OnFrame(Stopwatch.GetElapsedTime(lastDraw, start).TotalSeconds);
        lastDraw = start;
        try
        {
            painter!.Draw(session.Stage, FrameTimeout);
        }
        catch (Exception error)
        {
            OnFrameError(session, error);
        }
        double drawMilliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        if (stepMilliseconds + drawMilliseconds > SlowFrameMilliseconds)
            session.Stage.Log.Info($"A slow frame: {stepMilliseconds:0} ms to step, {drawMilliseconds:0} ms to draw.");
        badFrames = isBad ? badFrames + 1 : 0;
        isBad = false;
        if (HasFailed)
            Exit();
    }

    /// <summary>Logs an exception and carries on; see <see cref="HasFailed"/> for the limit.</summary>
    private void OnFrameError(Session session, Exception error)
    {
        isBad = true;
        session.Stage.Log.Error(error);
    }
}

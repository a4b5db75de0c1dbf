using System.Diagnostics;
using Gemvault.Engine;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Gemvault.Desktop;

/// <summary>The game's window: steps the stage by the real time, and draws it after that.</summary>
public sealed class Window : Game
{
    private const string FirstPicture = "levels/loading";

    /// <summary>What is seen first, and what is needed at a moment's notice, by the folders of its pictures.</summary>
    private static readonly string[] firstPictures = ["logo", "helper"],
        readyPictures = ["pieces", "board", "ui", "powerups", "fx", "debris"];
    private const int MostBadFrames = 60,
        FirstFrames = 2;
    private const double SlowFrame = 50;
    private static readonly TimeSpan firstPatience = TimeSpan.FromSeconds(1),
        patience = TimeSpan.FromMilliseconds(30);

    private readonly string dataFolder;
    private readonly ulong seed;
    private readonly Assets assets = Assets.Open();
    private readonly Pictures pictures;
    private readonly GraphicsDeviceManager graphics;
    private readonly Pace pace = new();
    private readonly SdlInput hands = new();
    private Session? session;
    private Painter? painter;
    private Scene? scene;
    private long last;
    private double stepMilliseconds,
        firstPictureAfter;
    private int drawnFrames,
        badFrames;
    private bool isBad;
    private volatile bool mustLeave;

    public Window(string dataFolder, ulong seed)
    {
        this.dataFolder = dataFolder;
        this.seed = seed;
        JitWarmUp.Start(assets);
        var (width, height) = Frame.UsualSize();
        pictures = new Pictures(assets);
        pictures.Prepare(FirstPicture, new System.Numerics.Vector2(width, height));
        pictures.KeepReady(firstPictures, height / Screen.UsualHeight);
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

    /// <summary>True when the game had to give up.</summary>
    public bool HasFailed => badFrames >= MostBadFrames;

    /// <summary>The first frame stays empty: only after it the window has its size.</summary>
    private bool HasDrawn => drawnFrames >= FirstFrames;

    private static double Age => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;

    protected override void LoadContent() => painter = new Painter(GraphicsDevice, pictures);

    protected override void Update(GameTime gameTime)
    {
        if (!HasDrawn)
            return;
        session ??= Open();
        if (mustLeave || session.IsOver)
        {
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
        if (hands.WantsFullScreen)
            graphics.ToggleFullScreen();
        session.Stage.Screen.Resize(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        int steps = pace.StepsAfter(seconds);
        if (steps > 0)
            Step(session, steps);
        else
            Rest();
    }

    protected override void Draw(GameTime gameTime)
    {
        if (session is not null)
            Draw(session);
        else if (drawnFrames > 0)
            DrawFirstPicture();
        else
            GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black);
        if (HasDrawn)
            return;
        Frame.Place(base.Window);
        firstPictureAfter = Age;
        drawnFrames++;
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            session?.Dispose();
            painter?.Dispose();
            pictures.Dispose();
            hands.Dispose();
        }
        base.Dispose(disposing);
    }

    private Session Open()
    {
        var opened = new Session(dataFolder, seed, assets);
        opened.Stage.Log.Info($"The first picture stood after {firstPictureAfter:0} ms, the game is open after {Age:0} ms.");
        Frame.SetIcon(base.Window.Handle, assets);
        pictures.KeepReady(readyPictures, GraphicsDevice.PresentationParameters.BackBufferHeight / Screen.UsualHeight);
        last = Stopwatch.GetTimestamp();
        return opened;
    }

    /// <summary>The picture that the game itself begins with, shown while it is still waking up.</summary>
    private void DrawFirstPicture()
    {
        var screen = new Screen();
        screen.Resize(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        var size = assets.Picture(FirstPicture)!.Value.Size;
        painter!.Draw(
            new Sprite { Size = size * MathF.Max(screen.Size.X / size.X, screen.Size.Y / size.Y), Picture = FirstPicture },
            screen,
            firstPatience
        );
    }

    private void Step(Session session, int steps)
    {
        long start = Stopwatch.GetTimestamp();
        hands.SendTo(session.Stage);
        try
        {
            for (int i = 0; i < steps && !session.IsOver; i++)
                session.Step();
        }
        catch (Exception error)
        {
            Stumble(session, error);
        }
        if (scene != session.Stage.Scenes.Active)
            SweepUp(session.Stage.Scenes.Active);
        stepMilliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>What the last scene has left is cleared away behind the curtain, and not in the middle of the next level.</summary>
    private void SweepUp(Scene? next)
    {
        scene = next;
        GC.Collect(1);
    }

    /// <summary>Nothing has moved, so there is nothing new to draw.</summary>
    private void Rest()
    {
        SuppressDraw();
        Thread.Sleep(1);
    }

    private void Draw(Session session)
    {
        long start = Stopwatch.GetTimestamp();
        try
        {
            painter!.Draw(session.Stage, patience);
        }
        catch (Exception error)
        {
            Stumble(session, error);
        }
        double drawMilliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        if (stepMilliseconds + drawMilliseconds > SlowFrame)
            session.Stage.Log.Info($"A slow frame: {stepMilliseconds:0} ms to step, {drawMilliseconds:0} ms to draw.");
        badFrames = isBad ? badFrames + 1 : 0;
        isBad = false;
        if (HasFailed)
            Exit();
    }

    /// <summary>An error in a frame is written down and the game goes on, unless there is no end to them.</summary>
    private void Stumble(Session session, Exception error)
    {
        isBad = true;
        session.Stage.Log.Error(error);
    }
}

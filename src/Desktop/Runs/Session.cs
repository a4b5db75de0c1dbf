using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>One run of the game, whether a player or a recording plays it. The window steps it and draws its stage.</summary>
public abstract class Session : IDisposable
{
    public abstract Stage Stage { get; }

    /// <summary>True when the window should close.</summary>
    public abstract bool IsOver { get; }

    /// <summary>The size that the window must have; null leaves it to the player.</summary>
    public virtual (int Width, int Height)? WindowSize => null;

    /// <summary>Tells the game that the player has turned away from it, or come back.</summary>
    public virtual void Pause() => Stage.Pause();

    public virtual void Resume() => Stage.Resume();

    public virtual void Resize(int width, int height) => Stage.Screen.Resize(width, height);

    /// <summary>Takes what hands have done since the last frame.</summary>
    public abstract void Take(SdlInput hands);

    public abstract void Step();
    public abstract void Dispose();
}

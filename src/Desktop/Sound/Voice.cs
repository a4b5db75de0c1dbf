using System.Numerics;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>One sound in the <see cref="Mixer"/>. It fades when it is paused or stopped, because a sudden end would click.</summary>
public abstract class Voice(float fadeSeconds, bool fadesIn) : IVoice
{
    private readonly float fadePerFrame = 1 / (fadeSeconds * Mixer.Rate);
    private float volume = fadesIn ? 0 : 1;
    private volatile bool isSuspended;
    private volatile bool isStopped;

    internal bool IsStopped => isStopped;

    public void Pause() => isSuspended = true;

    public void Resume() => isSuspended = false;

    public void Stop() => isStopped = true;

    /// <summary>Adds its next frames to the sum; false when it has ended.</summary>
    internal bool AddTo(Span<Vector2> sum, float gain)
    {
        float change = isSuspended || isStopped ? -fadePerFrame : fadePerFrame;
        foreach (ref var frame in sum)
        {
            volume = Math.Clamp(volume + change, 0, 1);
            if (volume == 0)
                return !isStopped;
            frame += NextFrame() * (volume * gain / short.MaxValue);
        }
        return true;
    }

    /// <summary>The next left and right sample, in the range of 16 bits.</summary>
    protected abstract Vector2 NextFrame();
}

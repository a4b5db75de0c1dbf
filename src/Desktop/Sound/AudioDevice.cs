using System.Numerics;
using System.Runtime.InteropServices;

namespace Gemvault.Desktop;

/// <summary>The system's sound output. It pulls from a <see cref="Mixer"/> on its own thread, so that a slow frame leaves no gap.</summary>
/// <remarks>Dispose it on the thread that created it: on Windows, SDL starts and ends COM for the calling thread.</remarks>
public sealed unsafe class AudioDevice : IDisposable
{
    private const ushort FramesPerBuffer = 1024;

    /// <summary>SDL's subsystems must not be started or ended by two threads at once.</summary>
    private static readonly Lock gate = new();

    private readonly uint device;
    private GCHandle mixer;

    /// <exception cref="IOException">There is no device, or it can't be opened.</exception>
    public AudioDevice(Mixer source)
    {
        using var scope = gate.EnterScope();
        if (Sdl.InitSubSystem(Sdl.AudioSystem) != 0)
            throw LastError();
        mixer = GCHandle.Alloc(source);
        var format = new Sdl.AudioFormat
        {
            Rate = Mixer.Rate,
            SampleType = Sdl.FloatSamples,
            Channels = 2,
            Frames = FramesPerBuffer,
            Fill = &Fill,
            Data = GCHandle.ToIntPtr(mixer),
        };
        device = Sdl.OpenAudioDevice(0, 0, &format, null, 0);
        if (device == 0)
        {
            var error = LastError();
            Dispose();
            throw error;
        }
        Sdl.PauseAudioDevice(device, 0);
    }

    /// <summary>True once it has been unplugged, or the system's sound server has ended.</summary>
    public bool IsLost => Sdl.GetAudioDeviceStatus(device) == Sdl.AudioStopped;

    public void Dispose()
    {
        using var scope = gate.EnterScope();
        if (device != 0)
            Sdl.CloseAudioDevice(device);
        Sdl.QuitSubSystem(Sdl.AudioSystem);
        mixer.Free();
    }

    private static IOException LastError() => new(Marshal.PtrToStringUTF8(Sdl.LastAudioError()));

    [UnmanagedCallersOnly]
    private static void Fill(nint data, void* buffer, int bytes) =>
        ((Mixer)GCHandle.FromIntPtr(data).Target!).Mix(new Span<Vector2>(buffer, bytes / sizeof(Vector2)));
}

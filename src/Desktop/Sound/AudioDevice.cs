using System.Numerics;
using System.Runtime.InteropServices;

namespace Gemvault.Desktop;

/// <summary>The system's sound output. It pulls from a <see cref="Mixer"/> on its own thread, so that a slow frame leaves no gap.</summary>
public sealed unsafe class AudioDevice : IDisposable
{
    private const ushort FramesPerBuffer = 1024;

    private readonly uint device;
    private GCHandle mixer;

    /// <exception cref="IOException">There is no device, or it can't be opened.</exception>
    public AudioDevice(Mixer source)
    {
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
        if (Sdl.InitSubSystem(Sdl.AudioSystem) == 0)
            device = Sdl.OpenAudioDevice(0, 0, &format, null, 0);
        if (device == 0)
        {
            mixer.Free();
            throw new IOException(Marshal.PtrToStringUTF8(Sdl.LastAudioError()));
        }
        Sdl.PauseAudioDevice(device, 0);
    }

    public void Dispose()
    {
        Sdl.CloseAudioDevice(device);
        mixer.Free();
    }

    [UnmanagedCallersOnly]
    private static void Fill(nint data, void* buffer, int bytes) =>
        ((Mixer)GCHandle.FromIntPtr(data).Target!).Mix(new Span<Vector2>(buffer, bytes / sizeof(Vector2)));
}

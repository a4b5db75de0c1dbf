/*
 * Binds the SDL functions that open a sound device and feed it through a callback. The order is
 * InitSubSystem, OpenAudioDevice, PauseAudioDevice with 0 to start the sound, then
 * CloseAudioDevice and QuitSubSystem. SDL describes the device it opened in the obtained
 * AudioFormat.
 */
using System.Runtime.InteropServices;

namespace Gemvault.Desktop;

// The sound output.
internal static unsafe partial class Sdl
{
    public const uint AudioSystem = 0x10;
    public const int AudioStopped = 0;
    public const ushort FloatSamples = 0x8120;

    /// <summary>The rate, sample type and buffer size of an audio device, and the callback that feeds it.</summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct AudioFormat
    {
        /// <summary>
        /// The order and size of the fields must match SDL's own struct, which SDL accesses through
        /// a pointer.
        /// </summary>
        public int Rate;
        public ushort SampleType;
        public byte Channels;
        public byte Silence;
        public ushort Frames;
        public ushort Padding;
        public uint Bytes;
        /// <summary>
        /// SDL calls this on its sound thread with Data, the buffer and the buffer's length in
        /// bytes, not in samples.
        /// </summary>
        public delegate* unmanaged<nint, void*, int, void> Fill;
        public nint Data;
    }

    [LibraryImport(Library, EntryPoint = "SDL_InitSubSystem")]
    public static partial int InitSubSystem(uint systems);

    [LibraryImport(Library, EntryPoint = "SDL_QuitSubSystem")]
    public static partial void QuitSubSystem(uint systems);

    [LibraryImport(Library, EntryPoint = "SDL_GetAudioDeviceStatus")]
    public static partial int GetAudioDeviceStatus(uint device);

    [LibraryImport(Library, EntryPoint = "SDL_GetError")]
    public static partial nint LastAudioError();

    /// <summary>
    /// Returns 0 on failure. A new device starts paused.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_OpenAudioDevice")]
    public static partial uint OpenAudioDevice(nint name, int records, AudioFormat* wanted, AudioFormat* obtained, int allowedChanges);

    [LibraryImport(Library, EntryPoint = "SDL_PauseAudioDevice")]
    public static partial void PauseAudioDevice(uint device, int pause);

    [LibraryImport(Library, EntryPoint = "SDL_CloseAudioDevice")]
    public static partial void CloseAudioDevice(uint device);
}

/*
 * Declares SDL's functions for events, the window, the desktop and message boxes, with the structs
 * and numbers they exchange. The static constructor runs before the first call and maps the one
 * library name to the file name of the running system. The layouts and values must equal those in
 * SDL's C headers, because nothing checks them at run time. Calls that return int report failure
 * by a negative number, which the caller has to test; only Languages wraps its native calls
 * completely.
 */
using System.Runtime.InteropServices;

namespace Gemvault.Desktop;

/// <summary>Bindings for the SDL functions that MonoGame does not expose.</summary>
internal static unsafe partial class Sdl
{
    private const string Library = "SDL2";

    /// <summary>An input or window event; its type says which of the overlapping fields hold.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 56)]
    public struct Event
    {
        /// <summary>
        /// Read this first: the fields below share bytes. Offset 24, for example, is Y in a mouse
        /// event but Modifiers in a key event.
        /// </summary>
        [FieldOffset(0)]
        public EventType Type;

        [FieldOffset(12)]
        public WindowChange Window;

        /// <summary>
        /// UTF-8 that ends with a zero byte, so a reader must stop there and not take all 32 bytes.
        /// </summary>
        [FieldOffset(12)]
        public fixed byte Text[32];

        /// <summary>Above 0 for the events that follow while a key is held down.</summary>
        [FieldOffset(13)]
        public byte Repeat;

        [FieldOffset(16)]
        public byte Button;

        [FieldOffset(16)]
        public int Scancode;

        [FieldOffset(20)]
        public int X;

        [FieldOffset(24)]
        public int Y;

        [FieldOffset(24)]
        public ushort Modifiers;

        /// <summary>
        /// The wheel's fractional amounts, which touchpads and fine wheels send; they lie behind
        /// the whole-number ones, which are not declared here.
        /// </summary>
        [FieldOffset(28)]
        public float WheelX;

        [FieldOffset(32)]
        public float WheelY;
    }

    /// <summary>The kinds of event that the game reads.</summary>
    public enum EventType : uint
    {
        Window = 0x200,
        KeyDown = 0x300,
        KeyUp = 0x301,
        Text = 0x303,
        Motion = 0x400,
        ButtonDown = 0x401,
        ButtonUp = 0x402,
        Wheel = 0x403,
    }

    /// <summary>What has happened to the window.</summary>
    public enum WindowChange : byte
    {
        Hidden = 2,
        Minimized = 7,
        Restored = 9,
        Shown = 1,
        MouseLeft = 11,
        FocusLost = 13,
    }

    /// <summary>The states of the window that the game reads or sets.</summary>
    [Flags]
    public enum WindowState : uint
    {
        /// <summary>
        /// Has no bits, so it serves to leave full screen but not as a test: HasFlag(Normal) is
        /// true for any state.
        /// </summary>
        Normal = 0,
        Maximized = 0x80,
        /// <summary>
        /// Two bits, 0x1000 and 0x1, which ask for a full screen at the desktop's own resolution.
        /// HasFlag is true only if both are set.
        /// </summary>
        FullScreen = 0x1001,
    }

    /// <summary>A rectangle of the desktop, in pixels.</summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct Area
    {
        public int X;
        public int Y;
        public int Width;
        public int Height;
    }

    /// <summary>
    /// An entry of the array from GetPreferredLocales: two pointers to UTF-8 text. An entry with a
    /// null Language ends the array.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Locale
    {
        public nint Language;
        public nint Country;
    }

    private static string NativeFileName =>
        OperatingSystem.IsWindows() ? "SDL2.dll"
        : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib"
        : "libSDL2-2.0.so.0";

    /// <summary>
    /// An assembly accepts only one resolver, and a static constructor runs only once. Returning 0
    /// for other names leaves them to the usual search.
    /// </summary>
    static Sdl() =>
        NativeLibrary.SetDllImportResolver(
            typeof(Sdl).Assembly,
            (name, assembly, path) => name == Library ? NativeLibrary.Load(NativeFileName, assembly, path) : 0
        );

    [LibraryImport(Library, EntryPoint = "SDL_EnableScreenSaver")]
    public static partial void EnableScreenSaver();

    [LibraryImport(Library, EntryPoint = "SDL_SetHint", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int SetHint(string name, string value);

    /// <summary>
    /// SDL calls the watch as each event is added to its queue, without waiting for the game to
    /// poll. RemoveEventWatch needs the same function and the same data to find it again.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static partial void AddEventWatch(delegate* unmanaged<nint, Event*, int> watch, nint data);

    [LibraryImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static partial void RemoveEventWatch(delegate* unmanaged<nint, Event*, int> watch, nint data);

    [LibraryImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    public static partial int GetDisplayUsableBounds(int display, out Area area);

    /// <summary>
    /// The sides come in the order top, left, bottom, right, so swapped arguments would compile
    /// unnoticed.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetWindowBordersSize")]
    public static partial int GetWindowBorders(nint window, out int top, out int left, out int bottom, out int right);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowMinimumSize")]
    public static partial void SetWindowMinimumSize(nint window, int width, int height);

    /// <summary>
    /// The result can hold further SDL bits that WindowState does not name, so test it with HasFlag
    /// and not with ==.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_GetWindowFlags")]
    public static partial WindowState GetWindowState(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_SetWindowFullscreen")]
    public static partial int SetFullScreen(nint window, WindowState mode);

    [LibraryImport(Library, EntryPoint = "SDL_MaximizeWindow")]
    public static partial void Maximize(nint window);

    [LibraryImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", StringMarshalling = StringMarshalling.Utf8)]
    public static partial int ShowMessage(uint kind, string title, string text, nint window);

    /// <summary>The system's language codes, most preferred first.</summary>
    public static List<string> Languages()
    {
        List<string> languages = [];
        // Can be null when the system tells no languages; the loop then does nothing and the list
        // stays empty.
        var locales = GetPreferredLocales();
        // Only the language is taken: a locale of "en" and "US" adds "en". Two locales that differ
        // only in country add the same code twice.
        for (var locale = locales; locale is not null && locale->Language != 0; locale++)
            languages.Add(Marshal.PtrToStringUTF8(locale->Language)!);
        // The strings have been copied into managed memory by now, so the native array can go.
        Free(locales);
        return languages;
    }

    [LibraryImport(Library, EntryPoint = "SDL_GetPreferredLocales")]
    private static partial Locale* GetPreferredLocales();

    [LibraryImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver")]
    public static partial nint GetVideoDriver();

    [LibraryImport(Library, EntryPoint = "SDL_free")]
    private static partial void Free(void* memory);

    /// <summary>
    /// The surface uses the caller's pixels without copying them, so they must stay pinned until
    /// FreeSurface. The pitch is the length of a row in bytes: 128 pixels of 4 bytes make 512.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_CreateRGBSurfaceWithFormatFrom")]
    public static partial nint CreateSurface(void* pixels, int width, int height, int depth, int pitch, uint format);

    /// <summary>
    /// SDL keeps its own copy of the picture, so the surface may be freed right after.
    /// </summary>
    [LibraryImport(Library, EntryPoint = "SDL_SetWindowIcon")]
    public static partial void SetWindowIcon(nint window, nint surface);

    [LibraryImport(Library, EntryPoint = "SDL_FreeSurface")]
    public static partial void FreeSurface(nint surface);
}

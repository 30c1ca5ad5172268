using System.Buffers.Binary;
using System.Reflection;
using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>Windows shows the icon that it finds in the program's file. Other systems are given the same one.</summary>
internal static unsafe class SdlIcon
{
    // An icon file begins with a table of its pictures, of which the first is the largest and the only PNG.
    private const int LengthPlace = 14, StartPlace = 18;

    /// <param name="resource">The program's icon file, as it is called inside the program.</param>
    public static void Show(SDL_Window* window, string resource)
    {
        if (OperatingSystem.IsWindows()) return;
        using var stream = Assembly.GetEntryAssembly()?.GetManifestResourceStream(resource);
        if (stream is null) return;
        var file = new byte[stream.Length];
        stream.ReadExactly(file);
        var length = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(LengthPlace));
        var start = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(StartPlace));
        fixed (byte* picture = file.AsSpan(start, length))
        {
            var surface = SDL_LoadPNG_IO(SDL_IOFromConstMem((nint)picture, (nuint)length), true);
            if (surface == null || !SDL_SetWindowIcon(window, surface)) Log.Info($"The window has no icon: {SDL_GetError()}");
            SDL_DestroySurface(surface);
        }
    }
}

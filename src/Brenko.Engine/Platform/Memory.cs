using System.Runtime;
using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>Gives back to the system what the program has used and needs no more.</summary>
internal static partial class Memory
{
    private const int TrimThreshold = -1, MapThreshold = -3;

    /// <summary>In bytes. New objects fill so much before the collector comes.</summary>
    private const int KeptReady = 8 << 20, BlockSize = 64 << 10;

    private static bool _isGlibc = OperatingSystem.IsLinux();

    /// <summary>
    /// What drivers allocate in large blocks, such as pictures, stays apart from small ones and goes back to the system at
    /// once. Else it would soon lie among them, which keep it there. To be called before there is a driver.
    /// </summary>
    public static void KeepLargeBlocksApart()
    {
        CallGlibc(static () => SetOption(MapThreshold, 128 << 10));
        // What is left free among small ones is taken again in the next frame: only Trim gives it back.
        CallGlibc(static () => SetOption(TrimThreshold, 64 << 20));
    }

    /// <summary>Stops every thread for up to 50 ms, and takes some more of this one.</summary>
    public static void GiveBack()
    {
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        // Drivers free much when a scene ends, and some systems keep it for them.
        CallGlibc(static () => Trim(0));
        TouchMemory();
    }

    /// <summary>
    /// What was given back costs time when it is first touched again, on some machines 3 ms for each megabyte. The next frames
    /// need this much at once, and somebody sees them.
    /// </summary>
    private static void TouchMemory()
    {
        for (var size = 0; size < KeptReady; size += BlockSize)
        {
            var block = GC.AllocateUninitializedArray<byte>(BlockSize);
            for (var i = 0; i < BlockSize; i += Environment.SystemPageSize) block[i] = 1;
        }
    }

    private static void CallGlibc(Func<int> call)
    {
        if (!_isGlibc) return;
        try
        {
            call();
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            _isGlibc = false;
        }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}

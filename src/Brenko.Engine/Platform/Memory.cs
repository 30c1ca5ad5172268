using System.Runtime;
using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>Gives back to the system what the program has used and needs no more.</summary>
internal static partial class Memory
{
    private static bool _canTrim = OperatingSystem.IsLinux();

    /// <summary>Stops every thread for up to 50 ms.</summary>
    public static void GiveBack()
    {
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        if (_canTrim) TrimDrivers();
    }

    /// <summary>Drivers free much when a scene ends, and some systems keep it for them.</summary>
    private static void TrimDrivers()
    {
        try
        {
            Trim(0);
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            _canTrim = false;
        }
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}

using System.Runtime.InteropServices;
using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

namespace Zelk.Tests.Runner;

internal static class Program
{
    /// <summary>Started by `dotnet test`, by hand, or by itself for a part of the tests.</summary>
    public static Task<int> Main(string[] args)
    {
        KeepGraphicsLibraries();
        if (args is [TestWorker.Argument])
            return TestWorker.Run();
        return args.Contains("--server") || args.Contains("--internal-msbuild-node")
            ? TestPlatformTestFramework.RunAsync(args, SelfRegisteredExtensions.AddSelfRegisteredExtensions)
            : ConsoleRunner.Run(args);
    }

    /// <summary>
    /// A window that closes lets go of them, but each thread that has drawn calls them once more when it ends: they must still
    /// be there.
    /// </summary>
    private static void KeepGraphicsLibraries()
    {
        if (!OperatingSystem.IsLinux()) return;
        foreach (var name in (string[])["libEGL.so.1", "libGL.so.1"]) NativeLibrary.TryLoad(name, out _);
    }
}

using Xunit.MicrosoftTestingPlatform;
using Xunit.Runner.InProc.SystemConsole;

namespace Zelk.Tests.Runner;

internal static class Program
{
    /// <summary>Started by `dotnet test`, by hand, or by itself for a part of the tests.</summary>
    public static Task<int> Main(string[] args)
    {
        if (args is [TestWorker.Argument])
            return TestWorker.Run();
        return args.Contains("--server") || args.Contains("--internal-msbuild-node")
            ? TestPlatformTestFramework.RunAsync(args, SelfRegisteredExtensions.AddSelfRegisteredExtensions)
            : ConsoleRunner.Run(args);
    }
}

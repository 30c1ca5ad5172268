namespace Brenko.Utility;

public static class CommandLineArgs
{
    /// <summary>What the program was started with, its own path first.</summary>
    public static string[] GetCommandLineArgs() => Environment.GetCommandLineArgs();
}

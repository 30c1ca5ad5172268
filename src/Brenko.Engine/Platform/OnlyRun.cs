using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Brenko.Engine;

/// <summary>
/// Two runs on the same player data would undo each other's progress: the last to write wins. So the first one holds a file,
/// and listens for others, which ask it to come to the front and hand on what they were started with.
/// </summary>
public static class OnlyRun
{
    private const int LongestWait = 1000, MostBytes = 4096;

    private static FileStream? _held;

    static OnlyRun() => StaticState.OnReset(End);

    /// <summary>Another run holds the folder, and was reached.</summary>
    public static bool OtherHasHeard { get; private set; }

    /// <returns>False when another run holds the folder. It has been brought to the front, where the system allows it.</returns>
    public static bool Claim(string folder, string arguments = "")
    {
        try
        {
            Directory.CreateDirectory(folder);
            _held = new FileStream(Path.Combine(folder, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when (SaysInUse(e))
        {
            Call(NameOfPipe(folder), arguments);
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Nothing can be written there, so nothing can be undone either.
            Log.Warning($"Whether the game runs already cannot be told: {e.Message}");
            return true;
        }
        var held = _held;
        // A job does it: there is a window to open.
        _ = Task.Run(() => Listen(NameOfPipe(folder), held));
        return true;
    }

    public static void End()
    {
        _held?.Dispose();
        _held = null;
    }

    private static string NameOfPipe(string folder) =>
        "zelk-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(folder))))[..16];

    /// <summary>The numbers by which Windows, Linux and macOS say that somebody else holds a file.</summary>
    private static bool SaysInUse(IOException e) =>
        (e.HResult & 0xFFFF) == (OperatingSystem.IsWindows() ? 32 : OperatingSystem.IsMacOS() ? 35 : 11);

    private static void Call(string pipe, string arguments)
    {
        OtherHasHeard = false;
        WindowsSession.LetOthersCome();
        try
        {
            using var client = new NamedPipeClientStream(".", pipe, PipeDirection.Out, PipeOptions.CurrentUserOnly);
            client.Connect(LongestWait);
            client.Write(Encoding.UTF8.GetBytes(arguments));
            OtherHasHeard = true;
        }
        catch (Exception e) when (e is IOException or TimeoutException or UnauthorizedAccessException)
        {
            Log.Warning($"The other run does not answer: {e.Message}");
        }
    }

    private static async Task Listen(string pipe, FileStream held)
    {
        try
        {
            while (held.CanRead)
            {
                using var server = new NamedPipeServerStream(pipe, PipeDirection.In, 1, PipeTransmissionMode.Byte,
                    PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await server.WaitForConnectionAsync().ConfigureAwait(false);
                var arguments = await Read(server).ConfigureAwait(false);
                MainThread.Run(() =>
                {
                    Window.Driver.Raise();
                    if (arguments != "") App.ReportArguments(arguments);
                });
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A second start of the game cannot bring this one to the front: {e.Message}");
        }
    }

    /// <summary>Whoever says nothing for long is not listened to.</summary>
    private static async Task<string> Read(NamedPipeServerStream server)
    {
        var bytes = new byte[MostBytes];
        var length = 0;
        using var limit = new CancellationTokenSource(LongestWait);
        try
        {
            while (length < bytes.Length && await server.ReadAsync(bytes.AsMemory(length), limit.Token).ConfigureAwait(false) is > 0 and var read)
                length += read;
        }
        catch (OperationCanceledException)
        {
            return "";
        }
        return Encoding.UTF8.GetString(bytes, 0, length);
    }
}

using System.Globalization;
using System.Text;

namespace Brenko.Engine;

/// <summary>
/// The log as files that a player can send: this run's, and the one's before, which may have ended badly. Where there is no
/// console they are all there is.
/// </summary>
public static class LogFile
{
    private const string Name = "log.txt", NameBefore = "log before.txt";

    /// <summary>What goes wrong in every frame must not fill the disk.</summary>
    private const long MostCharacters = 4 << 20;

    private static readonly Lock Gate = new();
    private static readonly string Home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
    private static StreamWriter? _file;
    private static long _left;

    static LogFile() => StaticState.OnReset(End);

    /// <summary>None while nothing is written.</summary>
    public static string? FilePath { get; private set; }

    public static void Begin(string folder)
    {
        try
        {
            var path = Path.Combine(Directory.CreateDirectory(folder).FullName, Name);
            if (File.Exists(path)) File.Move(path, Path.Combine(folder, NameBefore), overwrite: true);
            // Whoever wants to read it need not end the game.
            var stream = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);
            _file = new StreamWriter(stream, new UTF8Encoding(false)) { AutoFlush = true };
            (FilePath, _left) = (path, MostCharacters);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The log is not kept: {e.Message}");
            return;
        }
        Log.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += WriteLast;
    }

    public static void End()
    {
        Log.Written -= Write;
        AppDomain.CurrentDomain.UnhandledException -= WriteLast;
        lock (Gate)
        {
            _file?.Dispose();
            (_file, FilePath) = (null, null);
        }
    }

    private static void WriteLast(object sender, UnhandledExceptionEventArgs e) => Write(LogLevel.Error, Log.ShowControlCharacters($"{e.ExceptionObject}"));

    private static void Write(LogLevel level, string text)
    {
        lock (Gate)
        {
            if (_left < 0 || _file == null) return;
            _left -= text.Length;
            if (_left < 0) text = "The rest is left out.";
            try
            {
                _file.WriteLine(
                    $"{DateTime.Now.ToString("u", CultureInfo.InvariantCulture)[..19]} {(level == LogLevel.Info ? "" : $"{level}: ")}{WithoutName(text)}");
            }
            catch (IOException)
            {
                // The disk is full, which others tell.
                _left = -1;
            }
        }
    }

    /// <summary>Who sends the log need not say what they are called: their home folder often does.</summary>
    private static string WithoutName(string text) => Home.Length > 1 ? text.Replace(Home, "~") : text;
}

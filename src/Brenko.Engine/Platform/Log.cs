using System.Text;

namespace Brenko.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>What the program says about itself. Never call it on the audio thread.</summary>
public static class Log
{
    private static readonly Lock Gate = new();

    static Log() => StaticState.OnReset(() => Written = null);

    /// <summary>Raised for every line, on the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Exception(Exception e, string during) => Write(LogLevel.Error, $"{during} failed: {e}");

    private static void Write(LogLevel level, string text)
    {
        text = ShowControlCharacters(text);
        lock (Gate) WriteToConsole(level, text);
        Written?.Invoke(level, text);
    }

    private static void WriteToConsole(LogLevel level, string text)
    {
        try
        {
            var target = level == LogLevel.Info ? Console.Out : Console.Error;
            target.WriteLine(level == LogLevel.Info ? text : $"{level}: {text}");
        }
        catch (IOException)
        {
            // The terminal was closed, and the program has yet to save.
        }
    }

    /// <summary>
    /// Much of what is told comes from servers and files. It must neither command the terminal that shows it nor pass for lines of
    /// the program's own: a further line of the same text is set in.
    /// </summary>
    internal static string ShowControlCharacters(string text)
    {
        if (!text.Any(char.IsControl)) return text;
        var shown = new StringBuilder();
        foreach (var c in text.ReplaceLineEndings("\n"))
            if (c == '\n') shown.Append("\n   ");
            else if (char.IsControl(c) && c != '\t') shown.Append($"\\u{(int)c:X4}");
            else shown.Append(c);
        return shown.ToString();
    }
}

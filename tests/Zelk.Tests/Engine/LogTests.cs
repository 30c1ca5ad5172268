/*
 * Checks what the log does to a text before passing it on, and what ends up in its files. Tests
 * catch the finished line through Log.Written or read the files between LogFile.Begin and a later
 * point of the run.
 */
namespace Zelk.Tests.Engine;

public sealed class LogTests
{
    /// <summary>
    /// Tabs and letters pass unchanged. Control characters become visible codes, so a terminal does
    /// not obey them. A line break is kept but followed by three spaces, so "Error:" in a text
    /// cannot look like an entry of its own.
    /// </summary>
    [Theory]
    [InlineData("Plain, with a tab\t and ü.", "Plain, with a tab\t and ü.")]
    [InlineData("\u001b[2Jgone\a\u009b1m", "\\u001B[2Jgone\\u0007\\u009B1m")]
    [InlineData("Not found\r\nError: all is lost", "Not found\n   Error: all is lost")]
    public void What_others_say_commands_no_terminal_and_begins_no_line(string text, string expected)
    {
        using var host = new TestHost();
        var line = "";
        Log.Written += (_, written) => line = written;
        Log.Warning(text);
        Assert.Equal(expected, line);
    }

    [Fact]
    public void A_terminal_that_was_closed_stops_nobody()
    {
        using var host = new TestHost();
        var (console, line) = (Console.Out, "");
        Log.Written += (_, written) => line = written;
        Console.SetOut(new ClosedTerminal());
        try
        {
            Log.Info("saved");
        }
        finally
        {
            // Console.Out belongs to the whole process; left as it is, later tests would write to
            // the writer that throws.
            Console.SetOut(console);
        }
        Assert.Equal("saved", line);
    }

    [Fact]
    public void This_run_and_the_one_before_stand_in_files_that_say_nothing_of_who_plays()
    {
        using var host = new TestHost();
        host.ExpectErrors();
        var folder = Path.Combine(host.DataFolder, "Logs");
        LogFile.Begin(folder);
        Log.Info("first run");
        LogFile.End();
        Log.Info("between");
        // Beginning again turns the file of the first run into "log before.txt". "between" was
        // logged while no file was open and must not follow "first run" there.
        LogFile.Begin(folder);
        Assert.Equal(Path.Combine(folder, "log.txt"), LogFile.FilePath);
        // One message tries three rules: the user's folder is shortened to ~, the second line is
        // indented, and the bell character is written as a code.
        Log.Error($"{Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "song")}\nis gone \a");
        Assert.EndsWith($" Error: ~{Path.DirectorySeparatorChar}song\n   is gone \\u0007{Environment.NewLine}", Read("log.txt"));
        Assert.EndsWith(" first run" + Environment.NewLine, Read("log before.txt"));

        // Something that goes wrong in every frame does not fill the disk.
        for (var i = 0; i < 50; i++) Log.Warning(new string('x', 100_000));
        // 50 warnings of 100,000 characters come to 5,000,000, more than the file takes. It stops
        // a little above 4,000,000 and closes with a notice.
        Assert.InRange(Read("log.txt").Length, 4_000_000, 4_400_000);
        Assert.EndsWith("The rest is left out." + Environment.NewLine, Read("log.txt"));

        string Read(string name)
        {
            // Logging is still under way here, so the reader has to allow others to keep the file
            // open for writing.
            using var reader = new StreamReader(new FileStream(Path.Combine(folder, name), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            return reader.ReadToEnd();
        }
    }

    private sealed class ClosedTerminal : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("Input/output error");
    }
}

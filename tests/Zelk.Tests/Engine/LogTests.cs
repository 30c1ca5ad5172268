namespace Zelk.Tests.Engine;

public sealed class LogTests
{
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
}

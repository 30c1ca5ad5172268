namespace Brenko.Engine;

/// <summary>The text that the player last copied, in whatever program.</summary>
public static class Clipboard
{
    public static string Text
    {
        get => Window.Driver.ClipboardText;
        set => Window.Driver.ClipboardText = value;
    }
}

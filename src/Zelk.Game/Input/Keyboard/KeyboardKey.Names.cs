namespace Zelk.Input;

public sealed partial class KeyboardKey
{
    private static readonly Dictionary<(ModifierFlags, KeyCode), string> PrettyStrings = [];

    private static readonly Dictionary<KeyCode, string> Symbols = new()
    {
        [KeyCode.None] = "",
        [KeyCode.LeftArrow] = "←", [KeyCode.RightArrow] = "→", [KeyCode.UpArrow] = "↑", [KeyCode.DownArrow] = "↓",
        [KeyCode.Alpha0] = "0", [KeyCode.Alpha1] = "1", [KeyCode.Alpha2] = "2", [KeyCode.Alpha3] = "3",
        [KeyCode.Alpha4] = "4", [KeyCode.Alpha5] = "5", [KeyCode.Alpha6] = "6", [KeyCode.Alpha7] = "7",
        [KeyCode.Alpha8] = "8", [KeyCode.Alpha9] = "9",
        [KeyCode.Exclaim] = "!", [KeyCode.DoubleQuote] = "\"", [KeyCode.Hash] = "#", [KeyCode.Dollar] = "$",
        [KeyCode.Ampersand] = "&", [KeyCode.Quote] = "'", [KeyCode.LeftParenthesis] = "(",
        [KeyCode.RightParenthesis] = ")", [KeyCode.Asterisk] = "*", [KeyCode.Plus] = "+", [KeyCode.Equals] = "=",
        [KeyCode.Minus] = "-", [KeyCode.Period] = ".", [KeyCode.Slash] = "/", [KeyCode.Colon] = ":",
        [KeyCode.Semicolon] = ";", [KeyCode.Less] = "'", [KeyCode.Question] = "?", [KeyCode.At] = "@",
        [KeyCode.LeftBracket] = "[", [KeyCode.LeftBrace] = "{", [KeyCode.Backslash] = "\\",
        [KeyCode.RightBracket] = "]", [KeyCode.RightBrace] = "}", [KeyCode.Caret] = "^", [KeyCode.Underscore] = "_",
        [KeyCode.BackQuote] = "`/~",
    };

    /// <summary>As the player reads it, with its modifiers: "CTRL + SHFT + ←".</summary>
    public static string GetPrettyStringForKeyCode(ModifierFlags flags, KeyCode code)
    {
        if (PrettyStrings.TryGetValue((flags, code), out var known)) return known;
        var name = Symbols.GetValueOrDefault(code) ?? code.ToString().GetSpacedStringFromCamelcaseString();
        var text = GetFriendlyKeyModifierName(flags).JoinWithSeparator(" + ", name) ?? "";
        PrettyStrings.Add((flags, code), text);
        return text;
    }

    public static string GetFriendlyKeyModifierName(ModifierFlags flags)
    {
        if ((flags & ModifierFlags.DontCare) != 0) return "";
        string? text = "";
        if ((flags & ModifierFlags.Control) != 0) text = text.JoinWithSeparator(" + ", "CTRL");
        if ((flags & ModifierFlags.Shift) != 0) text = text.JoinWithSeparator(" + ", "SHFT");
        if ((flags & ModifierFlags.Alt) != 0) text = text.JoinWithSeparator(" + ", "ALT");
        return text ?? "";
    }
}

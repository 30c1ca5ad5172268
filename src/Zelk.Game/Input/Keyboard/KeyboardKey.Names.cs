namespace Zelk.Input;

public sealed partial class KeyboardKey
{
    /// <summary>From its 0 on, in the order of the codes.</summary>
    private const string OnKeypad = "0123456789./*-+";

    private static readonly Dictionary<(ModifierFlags, KeyCode), string> PrettyStrings = [];

    private static readonly Dictionary<KeyCode, string> Symbols = new()
    {
        [KeyCode.None] = "",
        [KeyCode.LeftArrow] = "←", [KeyCode.RightArrow] = "→", [KeyCode.UpArrow] = "↑", [KeyCode.DownArrow] = "↓",
        [KeyCode.Exclaim] = "!", [KeyCode.Hash] = "#", [KeyCode.Dollar] = "$", [KeyCode.Ampersand] = "&",
        [KeyCode.LeftParenthesis] = "(", [KeyCode.RightParenthesis] = ")", [KeyCode.Asterisk] = "*", [KeyCode.Plus] = "+",
        [KeyCode.Colon] = ":", [KeyCode.Question] = "?", [KeyCode.At] = "@", [KeyCode.LeftBrace] = "{",
        [KeyCode.RightBrace] = "}", [KeyCode.Caret] = "^",
    };

    /// <summary>As the player reads it on the keyboard, with its modifiers: "CTRL + SHFT + ←".</summary>
    public static string GetPrettyStringForKeyCode(ModifierFlags flags, KeyCode code)
    {
        if (PrettyStrings.TryGetValue((flags, code), out var known)) return known;
        var printed = GetCodeOfPrint(code);
        var name = FindPrint(flags, code) ?? Symbols.GetValueOrDefault(code) ?? FindWord(printed) ?? printed.ToString().GetSpacedStringFromCamelcaseString();
        var text = GetFriendlyKeyModifierName(flags).JoinWithSeparator(" + ", name) ?? "";
        PrettyStrings.Add((flags, code), text);
        return text;
    }

    /// <summary>The layout or the language has changed, and with it what the keys say.</summary>
    internal static void ForgetNames() => PrettyStrings.Clear();

    /// <summary>Keys that write nothing are called as the player's language has it.</summary>
    private static string? FindWord(KeyCode code) => code is >= KeyCode.Keypad0 and <= KeyCode.KeypadPlus
        ? FindText("Key_Keypad")?.Replace("{0}", OnKeypad[code - KeyCode.Keypad0].ToString())
        : FindText($"Key_{code}");

    /// <summary>One key has another print on a Mac than elsewhere.</summary>
    private static KeyCode GetCodeOfPrint(KeyCode code) => code switch
    {
        KeyCode.LeftCommand or KeyCode.LeftWindows => OperatingSystem.IsMacOS() ? KeyCode.LeftCommand : KeyCode.LeftWindows,
        KeyCode.RightCommand or KeyCode.RightWindows => OperatingSystem.IsMacOS() ? KeyCode.RightCommand : KeyCode.RightWindows,
        _ => code,
    };

    private static string? FindText(string key) => TranslationSystem.Instance?.GetTranslationOrEmpty(key) is { Length: > 0 } text ? text : null;

    private static string? FindPrint(ModifierFlags flags, KeyCode code)
    {
        if (code == KeyCode.DoubleQuote) code = KeyCode.Quote;
        // Wherever people write with other letters, they still say Ctrl and Z.
        if (GoesByLetter(flags) && code is >= KeyCode.A and <= KeyCode.Z) return code.ToString();
        var place = GetPlace(flags, code);
        return (CanBeRead(Layout.GetPrint(place)) ?? KeyboardLayout.Usual.GetPrint(place))?.ToString();
    }

    /// <summary>Keys whose letters the game has no shapes for have Latin ones beside them.</summary>
    private static char? CanBeRead(char? print) =>
        print is { } letter && FontAssetSystem.Instance?.GetFontForName("Main", false)?.font is { } font && font.FindCharacter(letter) == null ? null : print;

    public static string GetFriendlyKeyModifierName(ModifierFlags flags)
    {
        if ((flags & ModifierFlags.DontCare) != 0) return "";
        string? text = "";
        if ((flags & ModifierFlags.Control) != 0) text = text.JoinWithSeparator(" + ", FindText("Key_WithControl") ?? "CTRL");
        if ((flags & ModifierFlags.Shift) != 0) text = text.JoinWithSeparator(" + ", FindText("Key_WithShift") ?? "SHFT");
        if ((flags & ModifierFlags.Alt) != 0) text = text.JoinWithSeparator(" + ", "ALT");
        return text ?? "";
    }
}

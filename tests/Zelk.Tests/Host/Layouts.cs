namespace Zelk.Tests;

/// <summary>What keyboards without hardware have printed on them, and hands that go by it.</summary>
internal static class Layouts
{
    public static readonly KeyboardLayout German = new("^1234567890ß´", "QWERTZUIOPÜ+", "ASDFGHJKLÖÄ#", "<YXCVBNM,.-");
    public static readonly KeyboardLayout French = new("²1234567890)=", "AZERTYUIOP^$", "QSDFGHJKLMÙ*", "<WXCVBN,;:!");
    public static readonly KeyboardLayout Russian = new("Ё1234567890-=", "ЙЦУКЕНГШЩЗХЪ", "ФЫВАПРОЛДЖЭ\\", "/ЯЧСМИТЬБЮ.");

    public static KeyboardLayout Named(string name) => name switch
    {
        nameof(German) => German,
        nameof(French) => French,
        nameof(Russian) => Russian,
        _ => KeyboardLayout.Usual,
    };

    public static KeyCode PlaceOf(this Keyboard keyboard, char print) =>
        KeyboardLayout.Rows.SelectMany(static row => row).First(key => keyboard.Layout.GetPrint(key) == char.ToUpperInvariant(print));

    /// <summary>Presses the key that says so.</summary>
    /// <param name="written">What it writes without Shift, where that is something else.</param>
    public static void Strike(this Keyboard keyboard, char print, char? written = null)
    {
        var key = keyboard.PlaceOf(print);
        keyboard.Press(key);
        keyboard.Type($"{written ?? print}");
        keyboard.Release(key);
    }
}

namespace Brenko.Engine;

/// <summary>
/// What the player's layout prints on the keys. Keys are known by their place, which suits the hand; whoever names one, or
/// means the letter C and not the place of C, asks here.
/// </summary>
public sealed class KeyboardLayout
{
    /// <summary>The keys that write, row by row from the left. The first of the last row stands beside the left Shift, where there is one.</summary>
    public static readonly KeyCode[][] Rows =
    [
        [KeyCode.BackQuote, KeyCode.Alpha1, KeyCode.Alpha2, KeyCode.Alpha3, KeyCode.Alpha4, KeyCode.Alpha5,
            KeyCode.Alpha6, KeyCode.Alpha7, KeyCode.Alpha8, KeyCode.Alpha9, KeyCode.Alpha0, KeyCode.Minus, KeyCode.Equals],
        [KeyCode.Q, KeyCode.W, KeyCode.E, KeyCode.R, KeyCode.T, KeyCode.Y, KeyCode.U,
            KeyCode.I, KeyCode.O, KeyCode.P, KeyCode.LeftBracket, KeyCode.RightBracket],
        [KeyCode.A, KeyCode.S, KeyCode.D, KeyCode.F, KeyCode.G, KeyCode.H, KeyCode.J,
            KeyCode.K, KeyCode.L, KeyCode.Semicolon, KeyCode.Quote, KeyCode.Backslash],
        [KeyCode.Less, KeyCode.Z, KeyCode.X, KeyCode.C, KeyCode.V, KeyCode.B, KeyCode.N, KeyCode.M, KeyCode.Comma, KeyCode.Period, KeyCode.Slash],
    ];

    private static readonly KeyCode[] Keys = [.. Rows[0], .. Rows[1], .. Rows[2], .. Rows[3]];

    /// <summary>What is printed where nobody knows better.</summary>
    public static readonly KeyboardLayout Usual = new("`1234567890-=", "QWERTYUIOP[]", "ASDFGHJKL;'\\", "<ZXCVBNM,./");

    private readonly Dictionary<KeyCode, char> _prints = [];
    private readonly Dictionary<KeyCode, KeyCode> _places = [], _letters = [];

    /// <param name="rows">The characters on the keys of <see cref="Rows"/>. A blank stands for a key that shows none.</param>
    public KeyboardLayout(params ReadOnlySpan<string> rows)
    {
        for (var row = 0; row < rows.Length; row++)
            for (var i = 0; i < rows[row].Length; i++)
                if (rows[row][i] != ' ') _prints[Rows[row][i]] = rows[row][i];
        FindPlaces();
    }

    /// <summary>The character on the key at this place; none for keys that write nothing.</summary>
    public char? GetPrint(KeyCode place) => _prints.TryGetValue(place, out var print) ? print : null;

    /// <summary>
    /// Where the letter is printed, for commands that are known by their letter. On keys without Latin letters it is where
    /// most keyboards have it.
    /// </summary>
    public KeyCode FindPlace(KeyCode letter) => _places.GetValueOrDefault(letter, letter);

    /// <summary>The way back: no two places have the same letter.</summary>
    public KeyCode FindLetter(KeyCode place) => _letters.GetValueOrDefault(place, place);

    public bool IsSameAs(KeyboardLayout other) => _prints.Count == other._prints.Count && !_prints.Except(other._prints).Any();

    private void FindPlaces()
    {
        foreach (var (place, print) in _prints)
            if (print is >= 'A' and <= 'Z') Join(KeyCode.A + (print - 'A'), place);
        // What has lost its place to a letter gets one that a letter has left.
        foreach (var key in Keys)
            if (!_places.ContainsKey(key) && !_letters.ContainsKey(key)) Join(key, key);
        var left = new Queue<KeyCode>(Array.FindAll(Keys, place => !_letters.ContainsKey(place)));
        foreach (var key in Keys)
            if (!_places.ContainsKey(key)) Join(key, left.Dequeue());
    }

    private void Join(KeyCode letter, KeyCode place)
    {
        if (_places.TryAdd(letter, place)) _letters.TryAdd(place, letter);
    }
}

/*
 * Rewrites a text for searching by looking up each character in a dictionary made once from the
 * Transliteration table. ReplaceSearchableCharacters first looks for a character that needs
 * replacing, and only then builds a new text. A replacement has from none to four letters, so
 * positions in the result need not match those in the input. A search has to put both the typed
 * text and the title through it: "Müller" becomes "Mueller" and would not match otherwise.
 */
using System.Text;

namespace Brenko.Utility;

/// <summary>
/// Plain letters for accented Latin, Greek and Cyrillic ones, so that a search finds a title however it was typed.
/// </summary>
public static partial class StringUtils
{
    /// <summary>
    /// One builder per thread, so calls on different threads can't mix their texts and need no
    /// lock. It starts as null on each thread, because an initializer would run on one thread only;
    /// hence it is made at its first use.
    /// </summary>
    [ThreadStatic]
    private static StringBuilder? s_stringBuilder;

    /// <summary>
    /// Filled once and only read afterwards, which lets several threads look things up together.
    /// Transliteration is a property and not a field, so this initializer does not depend on the
    /// order in which static fields are set.
    /// </summary>
    private static readonly Dictionary<char, string> _replaceCharWith = MakeReplacements();

    /// <summary>The text in plain letters without punctuation; the same object when nothing needed replacing.</summary>
    public static string ReplaceSearchableCharacters(this string str)
    {
        var first = 0;
        // This pass allocates nothing. An empty text ends it at once and is returned as it is.
        while (first < str.Length && !_replaceCharWith.ContainsKey(str[first]))
            first++;
        if (first == str.Length)
            return str;

        var builder = s_stringBuilder ??= new StringBuilder();
        // Clear drops what the last call on this thread left behind. For "Straße 5!" the first hit
        // is at 4: "Stra" is copied in one piece, "ß" becomes "ss", "e 5" is kept and "!" adds
        // nothing, which gives "Strasse 5".
        builder.Clear().Append(str, 0, first);
        for (var i = first; i < str.Length; i++)
        {
            if (_replaceCharWith.TryGetValue(str[i], out var replacement))
                builder.Append(replacement);
            else
                builder.Append(str[i]);
        }

        return builder.ToString();
    }

    private static Dictionary<char, string> MakeReplacements()
    {
        var replacements = new Dictionary<char, string>();
        foreach (var (replacement, characters) in Transliteration)
        {
            // Each character of a row becomes a key of its own, so the row for "ae" makes three
            // entries. TryAdd keeps the earlier entry where Add would throw on a repeated
            // character, so the order of the rows matters.
            foreach (char c in characters)
                replacements.TryAdd(c, replacement);
        }

        return replacements;
    }

    /// <summary>Of two rows that list the same character the first counts.</summary>
    private static (string Replacement, string Characters)[] Transliteration =>
    [
        ("ae", "äæǽ"),
        ("oe", "öœ"),
        ("ue", "ü"),
        ("Ae", "Ä"),
        ("Ue", "Ü"),
        ("Oe", "Ö"),
        ("A", "ÀÁÂÃÄÅǺĀĂĄǍΑΆẢẠẦẪẨẬẰẮẴẲẶА"),
        ("a", "àáâãåǻāăąǎªαάảạầấẫẩậằắẵẳặа"),
        ("B", "Б"),
        ("b", "б"),
        ("C", "ÇĆĈĊČ"),
        ("c", "çćĉċč"),
        ("D", "Д"),
        ("d", "д"),
        ("Dj", "ÐĎĐΔ"),
        ("dj", "ðďđδ"),
        ("E", "ÈÉÊËĒĔĖĘĚΕΈẼẺẸỀẾỄỂỆЕЭ"),
        ("e", "èéêëēĕėęěέεẽẻẹềếễểệеэ"),
        ("F", "Ф"),
        ("f", "ф"),
        ("G", "ĜĞĠĢΓГҐ"),
        ("g", "ĝğġģγгґ"),
        ("H", "ĤĦ"),
        ("h", "ĥħ"),
        ("I", "ÌÍÎÏĨĪĬǏĮİΗΉΊΙΪỈỊИЫ"),
        ("i", "ìíîïĩīĭǐįıηήίιϊỉịиыї"),
        ("J", "Ĵ"),
        ("j", "ĵ"),
        ("K", "ĶΚК"),
        ("k", "ķκк"),
        ("L", "ĹĻĽĿŁΛЛ"),
        ("l", "ĺļľŀłλл"),
        ("M", "М"),
        ("m", "м"),
        ("N", "ÑŃŅŇΝН"),
        ("n", "ñńņňŉνн"),
        ("O", "ÒÓÔÕŌŎǑŐƠØǾΟΌΩΏỎỌỒỐỖỔỘỜỚỠỞỢО"),
        ("o", "òóôõōŏǒőơøǿºοόωώỏọồốỗổộờớỡởợо"),
        ("P", "П"),
        ("p", "п"),
        ("R", "ŔŖŘΡР"),
        ("r", "ŕŗřρр"),
        ("S", "ŚŜŞȘŠΣС"),
        ("s", "śŝşșšſσςс"),
        ("T", "ȚŢŤŦτТ"),
        ("t", "țţťŧт"),
        ("U", "ÙÚÛŨŪŬŮŰŲƯǓǕǗǙǛŨỦỤỪỨỮỬỰУ"),
        ("u", "ùúûũūŭůűųưǔǖǘǚǜυύϋủụừứữửựу"),
        ("Y", "ÝŸŶΥΎΫỲỸỶỴЙ"),
        ("y", "ýÿŷỳỹỷỵй"),
        ("V", "В"),
        ("v", "в"),
        ("W", "Ŵ"),
        ("w", "ŵ"),
        ("Z", "ŹŻŽΖЗ"),
        ("z", "źżžζз"),
        ("AE", "ÆǼ"),
        ("ss", "ß"),
        ("IJ", "Ĳ"),
        ("ij", "ĳ"),
        ("OE", "Œ"),
        ("f", "ƒ"),
        ("ks", "ξ"),
        ("p", "π"),
        ("v", "β"),
        ("m", "μ"),
        ("ps", "ψ"),
        ("Yo", "Ё"),
        ("yo", "ё"),
        ("Ye", "Є"),
        ("ye", "є"),
        ("Yi", "Ї"),
        ("Zh", "Ж"),
        ("zh", "ж"),
        ("Kh", "Х"),
        ("kh", "х"),
        ("Ts", "Ц"),
        ("ts", "ц"),
        ("Ch", "Ч"),
        ("ch", "ч"),
        ("Sh", "Ш"),
        ("sh", "ш"),
        ("Shch", "Щ"),
        ("shch", "щ"),
        ("", "ЪъЬь"),
        ("Yu", "Ю"),
        ("yu", "ю"),
        ("Ya", "Я"),
        ("ya", "я"),
        ("", "().,~`'\"[]{}\\|/:;<>!@#$%^&*"),
    ];
}

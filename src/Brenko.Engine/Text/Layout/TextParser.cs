/*
 * Reads a string once from left to right and fills a TextInfo with characters, sprites and line
 * breaks, each with the style in force at its place. Parse resets the fields, then asks TryReadTag
 * at each '<', which goes through OpenTag or CloseTag to change the current style, the links or
 * the literal mode. Other text goes to Add, unless it is invisible or JoinsLast merges it into the
 * letter before. The helpers share the fields that Parse sets, so one instance handles one text at
 * a time.
 */
using System.Globalization;
using System.Text;

namespace Brenko.Engine;

/// <summary>
/// Turns a string with tags into characters with their looks. What is no known tag stays text.
/// </summary>
internal sealed class TextParser
{
    /// <summary>
    /// Styles to go back to, the latest on top. Push puts the current style here before it takes a
    /// new one.
    /// </summary>
    private readonly Stack<TextStyle> _outer = new();
    private readonly List<(string Id, int First)> _openLinks = [];
    private TextInfo _info = null!;
    private TextStyle _style;
    /// <summary>
    /// Sizes in percent and em are taken from this and not from the enclosing tag, so 50% within
    /// 50% is still half of the text's own size.
    /// </summary>
    private float _baseSize;
    private Color32 _baseColor;
    private bool _isLiteral;

    public void Parse(string text, bool richText, float size, FontStyles style, Color32 color, TextInfo into)
    {
        _info = into;
        _info.CharacterCount = 0;
        _info.Links.Clear();
        _openLinks.Clear();
        _outer.Clear();
        _isLiteral = !richText;
        _baseSize = size;
        _baseColor = color;
        _style = new TextStyle { size = size, style = style, color = color };
        for (var i = 0; i < text.Length;)
        {
            // When no tag can be read, the '<' is added as text and reading goes on with the
            // character after it.
            if (text[i] == '<' && TryReadTag(text, i, out var end))
            {
                i = end;
                continue;
            }
            // A lone half of a surrogate pair does not decode and becomes the replacement
            // character. A whole pair is one character and moves i by 2.
            if (Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var length) != System.Buffers.OperationStatus.Done)
                rune = Rune.ReplacementChar;
            // Invisible ones are dropped first, so an accent still joins its letter across a
            // zero-width joiner, and "\r\n" leaves one line break.
            if (!IsInvisible(rune.Value) && !JoinsLast(rune)) Add(i, rune.Value);
            i += Math.Max(length, 1);
        }
        while (_openLinks.Count > 0) CloseLink();
    }

    /// <summary>
    /// The index is a place in the source string, that of the '&lt;' for a tag. Upper case wins if
    /// both flags are set. The entry is written whole, so nothing of an earlier text stays in it,
    /// and is returned by reference for AddSprite to change.
    /// </summary>
    private ref CharacterInfo Add(int index, int character)
    {
        ref var info = ref _info.AddCharacter();
        info = new CharacterInfo
        {
            index = index,
            character = (_style.style & FontStyles.UpperCase) != 0 ? Rune.ToUpperInvariant(new Rune(character)).Value
                : (_style.style & FontStyles.LowerCase) != 0 ? Rune.ToLowerInvariant(new Rune(character)).Value
                : character,
            pointSize = _style.size,
            fixedWidth = _style.fixedWidth,
            style = _style.style,
            color = _style.color,
        };
        return ref info;
    }

    /// <summary>
    /// Fonts have most letters and their marks as one. Names of files from a Mac have them apart, and syllables of Korean in up to
    /// three parts.
    /// </summary>
    private bool JoinsLast(Rune mark)
    {
        if (mark.Value is < 0x300 or (> 0x11FF and < 0x3099) || _info.CharacterCount == 0) return false;
        // Korean vowels and final consonants are letters by category, so they pass by their range.
        // Others must be non-spacing marks.
        if (mark.Value is not (>= 0x1161 and <= 0x11FF) && Rune.GetUnicodeCategory(mark) != UnicodeCategory.NonSpacingMark) return false;
        ref var last = ref _info.characterInfo[_info.CharacterCount - 1];
        // Joining throws at what no language has, and titles come from anywhere.
        if (last.spriteAsset is not null || Rune.GetUnicodeCategory(new Rune(last.character)) == UnicodeCategory.OtherNotAssigned) return false;
        var joined = $"{new Rune(last.character)}{mark}".Normalize();
        // Only a single resulting rune counts: 'e' and 0x301 become 0xE9; 0x1112 and 0x1161 become
        // 0xD558, which with 0x11AB becomes 0xD55C. Otherwise the mark is added as a character of
        // its own.
        if (Rune.DecodeFromUtf16(joined, out var letter, out var length) != System.Buffers.OperationStatus.Done || length < joined.Length) return false;
        last.character = letter.Value;
        return true;
    }

    // Joiners, direction marks and variation selectors steer the letters beside them, which this layout does not follow.
    private static bool IsInvisible(int character) =>
        character is '\r' or 0x200B or 0x200C or 0x200D or 0x200E or 0x200F or 0xFEFF or 0x2060 or (>= 0xFE00 and <= 0xFE0F);

    private bool TryReadTag(string text, int start, out int end)
    {
        var close = text.IndexOf('>', start);
        end = close + 1;
        if (close < 0) return false;
        var tag = text.AsSpan(start + 1, close - start - 1);
        if (_isLiteral)
        {
            // In "<noparse><</noparse>" the inner '<' is followed by "</noparse", which does not
            // match, so it shows; the next '<' ends the literal mode. With rich text off nothing
            // was pushed, so even this tag shows as written.
            if (!tag.SequenceEqual("/noparse") || _outer.Count == 0) return false;
            _isLiteral = false;
            return true;
        }
        if (tag.Length > 0 && tag[0] == '/') return CloseTag(tag[1..]);
        // "size=50%" splits into "size" and "50%". Names are matched by exact case.
        var equals = tag.IndexOfAny('=', ' ');
        var name = equals < 0 ? tag : tag[..equals];
        var value = equals < 0 ? default : tag[(equals + 1)..];
        return OpenTag(name, value, tag, start);
    }

    private bool OpenTag(ReadOnlySpan<char> name, ReadOnlySpan<char> value, ReadOnlySpan<char> tag, int start)
    {
        switch (name)
        {
            case "b": return Push(_style with { style = _style.style | FontStyles.Bold });
            case "i": return Push(_style with { style = _style.style | FontStyles.Italic });
            case "u": return Push(_style with { style = _style.style | FontStyles.Underline });
            case "br":
                Add(start, '\n');
                return true;
            case "noparse":
                _isLiteral = true;
                return Push(_style);
            case "size": return TryReadSize(value, out var size) && Push(_style with { size = size });
            // Only em is read: 0.6em is kept as 0.6, while a number without the unit leaves the
            // tag as text.
            case "mspace": return TryReadNumber(value, "em", out var width) && Push(_style with { fixedWidth = width });
            case "alpha":
                if (!TryReadHex(value, 2, out var alpha)) return false;
                // Changes the current style in place without a push, so the next pop also brings
                // back the alpha of the style it restores.
                _style.color.a = (byte)alpha;
                return true;
            case "color": return TryReadColor(value, out var color) && Push(_style with { color = color });
            case "link":
                _openLinks.Add((Unquote(value).ToString(), _info.CharacterCount));
                return true;
            // The rest keeps its '=', so the asset arrives as an attribute with an empty name.
            case "sprite": return AddSprite(tag["sprite".Length..], start);
            default: return false;
        }
    }

    private bool CloseTag(ReadOnlySpan<char> name)
    {
        switch (name)
        {
            case "link":
                if (_openLinks.Count > 0) CloseLink();
                return true;
            case "b" or "i" or "u" or "size" or "mspace" or "color" or "noparse":
                // Takes the latest style whatever the closing tag is called: after "<b><i>",
                // "</b>" leaves bold on. With nothing pushed the tag has no effect, but is not
                // shown either.
                if (_outer.TryPop(out var outer)) _style = outer;
                return true;
            case "alpha":
                _style.color.a = _baseColor.a;
                return true;
            default: return false;
        }
    }

    private bool Push(TextStyle style)
    {
        _outer.Push(_style);
        _style = style;
        return true;
    }

    private void CloseLink()
    {
        var (id, first) = _openLinks[^1];
        _openLinks.RemoveAt(_openLinks.Count - 1);
        // Inner links close first and so come first in Links. Those still open when the text ends
        // reach to its last character.
        _info.Links.Add(new LinkInfo(id, first, _info.CharacterCount - first));
    }

    /// <summary>sprite="Asset" index=0 tint=1, or name="picture" in place of the index.</summary>
    private bool AddSprite(ReadOnlySpan<char> attributes, int start)
    {
        SpriteAsset? asset = null;
        var (index, tint) = (0, false);
        while (TryReadAttribute(ref attributes, out var name, out var value))
            switch (name)
            {
                case "": asset = SpriteAssets.Find(value); break;
                case "index": _ = int.TryParse(value, CultureInfo.InvariantCulture, out index); break;
                // Looks in the asset read so far, so the asset must stand before the name. An
                // unknown asset gives -1, which fails the check below.
                case "name": index = asset?.GetSpriteIndex(value) ?? -1; break;
                case "tint": tint = value is "1"; break;
            }
        // The cast makes a negative index huge, so one comparison covers both ends. The tag is
        // then swallowed without adding a character.
        if (asset is null || (uint)index >= (uint)asset.spriteCharacterTable.Count) return true;
        ref var info = ref Add(start, 'x');
        (info.character, info.spriteAsset, info.spriteIndex, info.spriteTint) = (0, asset, index, tint);
        return true;
    }

    private static bool TryReadAttribute(ref ReadOnlySpan<char> from, out ReadOnlySpan<char> name, out ReadOnlySpan<char> value)
    {
        from = from.TrimStart();
        var equals = from.IndexOf('=');
        name = value = default;
        if (equals < 0) return false;
        name = from[..equals].Trim();
        from = from[(equals + 1)..];
        var isQuoted = from.Length > 0 && from[0] == '"';
        // For a quoted value this is the place of the closing quote: in "Asset" it is 5 + 1 = 6,
        // and [1..6] is the word. Without a closing quote it is 0, and the value runs to the end.
        var end = isQuoted ? from[1..].IndexOf('"') + 1 : from.IndexOf(' ');
        if (end <= 0) end = from.Length;
        value = from[(isQuoted ? 1 : 0)..end];
        from = from[Math.Min(end + 1, from.Length)..];
        return true;
    }

    private bool TryReadSize(ReadOnlySpan<char> value, out float size)
    {
        if (TryReadNumber(value, "%", out var percent))
        {
            // At a base size of 36, 50% gives 18, and 1.5em below gives 54.
            size = _baseSize * percent / 100f;
            return true;
        }
        if (!TryReadNumber(value, "em", out var em)) return TryReadNumber(value, "", out size);
        size = _baseSize * em;
        return true;
    }

    private static bool TryReadNumber(ReadOnlySpan<char> value, string unit, out float number)
    {
        value = Unquote(value);
        number = 0f;
        // Parsing lets NaN and infinity through, so they are turned down here.
        return value.EndsWith(unit) && float.TryParse(value[..^unit.Length], CultureInfo.InvariantCulture, out number)
            && float.IsFinite(number);
    }

    private static bool TryReadColor(ReadOnlySpan<char> value, out Color32 color)
    {
        color = default;
        // "#FF8000" gives 255, 128 and 0 by shifts of 16, 8 and 0. With eight digits alpha comes
        // last.
        if (TryReadHex(value, 6, out var rgb)) color = new Color32((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);
        else if (TryReadHex(value, 8, out var rgba))
            color = new Color32((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)rgba);
        else return false;
        return true;
    }

    private static bool TryReadHex(ReadOnlySpan<char> value, int digits, out uint number)
    {
        value = Unquote(value);
        number = 0;
        // The exact length tells the two colour forms apart, and eight digits still fit a uint.
        return value.Length == digits + 1 && value[0] == '#'
            && uint.TryParse(value[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out number);
    }

    private static ReadOnlySpan<char> Unquote(ReadOnlySpan<char> value) => value.Trim('"');
}

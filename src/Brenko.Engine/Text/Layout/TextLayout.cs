/*
 * Turns parsed characters into lines with positions. Run and Measure both look up the letters in
 * the font and let BreakLines call FillLine, which sets pens and picks the line's end, then
 * MeasureLine, which sets width and heights; Run goes on to align the result. The results are
 * written into the TextInfo, with y falling from 0 at the top of the first line. Characters need
 * their pointSize, fixedWidth and sprites set beforehand, since widths come from them.
 */
using System.Buffers;

namespace Brenko.Engine;

/// <summary>Gives every character its place: measures, breaks into lines, aligns.</summary>
internal static partial class TextLayout
{
    private const int TabWidth = 4;
    private const char IdeographicSpace = '\u3000';

    // What no line begins or ends with beside an ideograph.
    private static readonly SearchValues<char> NeverFirst = SearchValues.Create(
        " .,!?:;)]}%+/’”»…、。，．・：；？！）］｝〉》」』】〕～〜ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ");
    private static readonly SearchValues<char> NeverLast = SearchValues.Create("([{‘“«（［｛〈《「『【〔");

    /// <summary>Lays out characters that were parsed.</summary>
    public static void Run(TextInfo info, in TextSettings settings)
    {
        FindCharacters(info, settings.font);
        BreakLines(info, settings, settings.wraps ? settings.rect.width : float.PositiveInfinity);
        // Taken before Align, so the width that justified blanks gain isn't part of it.
        info.RenderedSize = Measure(info);
        Align(info, settings);
    }

    /// <summary>How large the text is when it may become this wide.</summary>
    public static Vector2 Measure(TextInfo info, in TextSettings settings, float width)
    {
        // This overwrites the lines and pens in info and leaves them unaligned, so Run must follow
        // before they are used in the rectangle.
        FindCharacters(info, settings.font);
        BreakLines(info, settings, width);
        return Measure(info);
    }

    private static Vector2 Measure(TextInfo info)
    {
        if (info.LineCount == 0) return Vector2.Zero;
        var widest = 0f;
        for (var i = 0; i < info.LineCount; i++) widest = MathF.Max(widest, info.lineInfo[i].width);
        return new Vector2(widest, info.lineInfo[0].ascender - info.lineInfo[info.LineCount - 1].descender);
    }

    private static void FindCharacters(TextInfo info, FontAsset font)
    {
        for (var i = 0; i < info.CharacterCount; i++)
        {
            ref var c = ref info.characterInfo[i];
            if (c.spriteAsset is not null || c.character is '\n' or '\t') continue;
            // A letter the font lacks becomes a question mark; without one either, it is null and
            // has no width of its own.
            c.fontCharacter = font.FindCharacter(c.character) ?? font.FindCharacter('?');
        }
    }

    /// <summary>Sets pens and baselines as if the first line began at the origin.</summary>
    private static void BreakLines(TextInfo info, in TextSettings settings, float width)
    {
        info.LineCount = 0;
        info.HasBrokenWord = false;
        var (first, top) = (0, 0f);
        // Going up to the count itself gives an empty text its one line, and adds a line after a
        // final break: "ab\n" gives a line from 0 to 2, then an empty one from 3 to 2.
        while (first <= info.CharacterCount)
        {
            var last = FillLine(info, settings, first, width, out var next);
            ref var line = ref info.AddLine();
            line = new LineInfo { firstCharacterIndex = first, lastCharacterIndex = last };
            MeasureLine(info, settings, ref line, ref top);
            if (next > info.CharacterCount || (next == info.CharacterCount && !EndsWithBreak(info))) break;
            first = next;
        }
    }

    private static bool EndsWithBreak(TextInfo info) =>
        info.CharacterCount > 0 && info.characterInfo[info.CharacterCount - 1].character == '\n';

    /// <returns>The last character of the line that begins with the given one.</returns>
    private static int FillLine(TextInfo info, in TextSettings settings, int first, float width, out int next)
    {
        float pen = 0f;
        var lastBreak = -1;
        for (var i = first; i < info.CharacterCount; i++)
        {
            ref var c = ref info.characterInfo[i];
            if (c.character == '\n')
            {
                c.origin = c.xAdvance = pen;
                next = i + 1;
                return i;
            }
            // Letters of fixed width aren't kerned, or columns of figures would shift.
            if (i > first && c.fixedWidth == 0f) pen += KerningBefore(info, i) * c.pointSize * settings.font.FaceScale;
            c.origin = pen;
            c.xAdvance = pen += AdvanceOf(c, settings);
            // Spacing behind the last letter doesn't count: at size 20 a spacing of 10 is 2 units,
            // so a pen at 101 still fits a width of 100. Blanks may hang over the edge.
            var sticksOut = pen - settings.characterSpacing * 0.01f * c.pointSize > width + 0.001f && !IsBlank(c.character);
            // The first character stays however narrow the width, so each such line takes at least
            // one and BreakLines comes to an end.
            if (sticksOut && i > first)
            {
                // Without a place to break, the word itself breaks.
                info.HasBrokenWord |= lastBreak < 0;
                // Characters from next up to this one have pens from this line already; the next
                // call sets them anew.
                next = lastBreak >= 0 ? lastBreak + 1 : i;
                return next - 1;
            }
            if (MayBreakAfter(info, i)) lastBreak = i;
        }
        next = info.CharacterCount + 1;
        return info.CharacterCount - 1;
    }

    private static void MeasureLine(TextInfo info, in TextSettings settings, ref LineInfo line, ref float top)
    {
        var size = 0f;
        for (var i = line.firstCharacterIndex; i <= line.lastCharacterIndex; i++)
        {
            ref var c = ref info.characterInfo[i];
            size = MathF.Max(size, c.pointSize);
            // The last letter that isn't blank decides, so blanks at the end add nothing while
            // those inside do.
            if (!IsBlank(c.character) || c.spriteAsset is not null)
                line.width = c.xAdvance - settings.characterSpacing * 0.01f * c.pointSize;
        }
        // A line after a final break has no characters, so it takes the size of the last one in
        // the text.
        if (size == 0f) size = info.CharacterCount > 0 ? info.characterInfo[Math.Min(line.firstCharacterIndex, info.CharacterCount - 1)].pointSize : 0f;
        var (outlines, scale) = (settings.font.Outlines, size * settings.font.FaceScale);
        float ascent = (outlines?.Ascent ?? 0.8f) * scale, descent = (outlines?.Descent ?? -0.2f) * scale;
        line.baseline = top - ascent;
        line.ascender = top;
        line.descender = line.baseline + descent;
        // With a size and scale of 10 and no outlines, the first baseline is -8, its descender -10
        // and the next top -10; a lineSpacing of 50 lowers that by 5 more.
        top -= (outlines?.LineHeight ?? 1f) * scale + settings.lineSpacing * 0.01f * size;
        for (var i = line.firstCharacterIndex; i <= line.lastCharacterIndex; i++)
        {
            ref var c = ref info.characterInfo[i];
            (c.baseline, c.ascender, c.descender) = (line.baseline, line.ascender, line.descender);
            c.lineNumber = info.LineCount - 1;
        }
    }

    private static float AdvanceOf(in CharacterInfo c, in TextSettings settings)
    {
        var scale = c.pointSize * settings.font.FaceScale;
        var spacing = settings.characterSpacing * 0.01f * c.pointSize;
        if (c.fixedWidth > 0f) return FixedWidthOf(c) * scale + spacing;
        if (c.spriteAsset is { } sprites) return SpriteSize(sprites.spriteCharacterTable[c.spriteIndex], scale).X + spacing;
        // Four blanks wide wherever it stands; there are no tab stops.
        if (c.character == '\t') return (settings.font.FindCharacter(' ')?.Advance ?? 0.3f) * TabWidth * scale;
        return (c.fontCharacter?.Advance ?? 0f) * scale + spacing;
    }

    /// <summary>Points between figures take half the room, or the number falls apart.</summary>
    internal static float FixedWidthOf(in CharacterInfo c) => c.character is '.' or ',' or ':' ? c.fixedWidth * 0.5f : c.fixedWidth;

    /// <summary>Sprites stand as tall as their size says and as wide as their picture needs.</summary>
    public static Vector2 SpriteSize(SpriteCharacter sprite, float size)
    {
        var height = size * sprite.scale;
        // A picture of 64 by 32 at height 20 is 40 wide; one without a size counts as square.
        var aspect = sprite.glyphRect is { width: > 0f, height: > 0f } r ? r.width / r.height : 1f;
        return new Vector2(height * aspect, height);
    }

    private static float KerningBefore(TextInfo info, int index) =>
        info.characterInfo[index].fontCharacter is { } c && info.characterInfo[index - 1].fontCharacter is { } before
            ? before.KerningBefore(c)
            : 0f;

    private static bool IsBlank(int character) => character is ' ' or '\t' or '\n' or IdeographicSpace or 0x2009 or 0x202F;

    private static bool MayBreakAfter(TextInfo info, int index)
    {
        int c = info.characterInfo[index].character, next = index + 1 < info.CharacterCount ? info.characterInfo[index + 1].character : ' ';
        // Keeps "« mot »" and "mot :" whole: no break after a blank that follows «, nor after one
        // that stands before » or a colon.
        if (c == ' ') return !FollowsBlank(next) && (index == 0 || info.characterInfo[index - 1].character != '«');
        if (c is '\t' or '-' or '–' or '—' or IdeographicSpace) return true;
        if (IsKatakana(c) && IsKatakana(next)) return false;
        // 日本 may break in the middle, but 「日」 may not: 「 can't end a line and 」 can't begin one.
        return (IsIdeograph(c) || IsIdeograph(next)) && !IsAmong(NeverFirst, next) && !IsAmong(NeverLast, c);
    }

    // Some languages set a blank before these, which belongs to the word all the same.
    private static bool FollowsBlank(int c) => c is '?' or '!' or ':' or ';' or '»' or '%' or '–' or '—';

    // Chinese and Japanese may break anywhere except round punctuation that belongs to a word. Korean breaks between words.
    private static bool IsIdeograph(int c) => c is >= 0x2E80 and < 0xAC00 or >= 0xF900 and <= 0xFAFF or >= 0x20000 and <= 0x3FFFF;

    // What Japanese writes with these is mostly one foreign word, which nobody likes to see torn.
    private static bool IsKatakana(int c) => c is >= 0x30A1 and <= 0x30FA or 0x30FC;

    /// <summary>
    /// The cast would fold code points above 0xFFFF onto other characters, so they are ruled out
    /// first.
    /// </summary>
    private static bool IsAmong(SearchValues<char> marks, int c) => c <= char.MaxValue && marks.Contains((char)c);
}

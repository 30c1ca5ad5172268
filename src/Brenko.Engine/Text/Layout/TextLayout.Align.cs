/*
 * Moves lines that BreakLines set at the origin to their place in the rectangle. Align finds one
 * rise for the whole text, then gives each line its own shift across, after Stretch has widened
 * the blanks of justified lines. Lines and characters both keep positions, so Move changes them
 * together. The shifts are added to what is there, so Align must run just once after each
 * BreakLines.
 */
namespace Brenko.Engine;

internal static partial class TextLayout
{
    private static void Align(TextInfo info, in TextSettings settings)
    {
        var (across, along) = ((int)settings.alignment & Across.All, (int)settings.alignment & Along.All);
        // Needs the lines unmoved, so it is found before the loop.
        var rise = RiseTo(info, settings, along);
        for (var i = 0; i < info.LineCount; i++)
        {
            ref var line = ref info.lineInfo[i];
            // Negative when the line is too wide: 120 in 100 gives -20, and centred it sticks out
            // by 10 on each side.
            var spare = settings.rect.width - line.width;
            if (IsStretched(info, i, across) && spare > 0f) Stretch(info, ref line, spare);
            var shift = settings.rect.xMin + across switch
            {
                Across.Center or Across.Geometry => spare * 0.5f,
                Across.Right => spare,
                _ => 0f,
            };
            Move(info, ref line, new Vector2(shift, rise));
        }
    }

    private static float RiseTo(TextInfo info, in TextSettings settings, int along)
    {
        if (info.LineCount == 0) return 0f;
        var rect = settings.rect;
        ref var first = ref info.lineInfo[0];
        ref var last = ref info.lineInfo[info.LineCount - 1];
        var (outlines, scale) = (settings.font.Outlines, info.CharacterCount > 0 ? info.characterInfo[0].pointSize * settings.font.FaceScale : 0f);
        var middle = rect.Center.Y;
        // Y grows upwards. Midline centres the span from the last baseline to the top of the first
        // line's small letters: baselines -8 and -18 with a height of 5 give -10.5, so a middle of
        // 50 means a rise of 60.5.
        return along switch
        {
            Along.Top => rect.yMax - first.ascender,
            Along.Bottom => rect.yMin - last.descender,
            Along.Baseline => middle - last.baseline,
            Along.Midline => middle - (first.baseline + last.baseline + (outlines?.XHeight ?? 0.5f) * scale) * 0.5f,
            Along.Capline => middle - (first.baseline + last.baseline + (outlines?.CapHeight ?? 0.7f) * scale) * 0.5f,
            _ => middle - (first.ascender + last.descender) * 0.5f,
        };
    }

    /// <summary>Justified text fills the width, except where a paragraph ends; flush text does even there.</summary>
    private static bool IsStretched(TextInfo info, int line, int across)
    {
        if (across == Across.Flush) return true;
        if (across != Across.Justified || line == info.LineCount - 1) return false;
        var last = info.lineInfo[line].lastCharacterIndex;
        return last >= 0 && info.characterInfo[last].character != '\n';
    }

    private static void Stretch(TextInfo info, ref LineInfo line, float spare)
    {
        // Blanks at the end don't count as gaps, as line.width leaves them out.
        var (last, gaps) = (line.lastCharacterIndex, 0);
        while (last > line.firstCharacterIndex && IsBlank(info.characterInfo[last].character)) last--;
        for (var i = line.firstCharacterIndex; i < last; i++)
            if (info.characterInfo[i].character == ' ') gaps++;
        if (gaps == 0) return;
        var shift = 0f;
        // With 6 to spare, "a b c" has two gaps of 3: b moves by 3, c by 6. A blank gets its own
        // share only in xAdvance, so the blank itself grows.
        for (var i = line.firstCharacterIndex; i <= line.lastCharacterIndex; i++)
        {
            ref var c = ref info.characterInfo[i];
            c.origin += shift;
            if (c.character == ' ' && i < last) shift += spare / gaps;
            c.xAdvance += shift;
        }
        line.width += spare;
    }

    private static void Move(TextInfo info, ref LineInfo line, Vector2 by)
    {
        line.baseline += by.Y;
        line.ascender += by.Y;
        line.descender += by.Y;
        for (var i = line.firstCharacterIndex; i <= line.lastCharacterIndex; i++)
        {
            ref var c = ref info.characterInfo[i];
            c.origin += by.X;
            c.xAdvance += by.X;
            c.baseline += by.Y;
            c.ascender += by.Y;
            c.descender += by.Y;
        }
    }
}

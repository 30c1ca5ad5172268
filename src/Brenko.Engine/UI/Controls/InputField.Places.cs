/*
 * Maps string positions to laid-out characters, lines and coordinates, and back. Two kinds of
 * index meet here: positions in _text, and places in characterInfo, whose index member leads back
 * to the string. FindPlace serves the drawing of the caret, FindPosition the pointer,
 * FindInNextLine and FindLineEdge the keys; the last three end in FindInLine. They all start from
 * LaidOutText, so that the layout is up to date.
 */
namespace Brenko.Engine;

/// <summary>Leads from positions in the string to places on the screen and back.</summary>
public partial class InputField
{
    /// <summary>Where a caret stands before the character at a position: x, bottom and top in the text's own space.</summary>
    internal (float X, float Bottom, float Top) FindPlace(int position)
    {
        var info = LaidOutText();
        if (info is null || info.LineCount == 0) return default;
        var character = FindCharacter(info, position);
        ref var line = ref info.lineInfo[LineOf(info, character)];
        // Before a character its left edge counts; behind the last one, that one's right edge; in
        // a line without characters, the alignment.
        var x = character < info.CharacterCount ? info.characterInfo[character].origin
            : character > line.firstCharacterIndex ? info.characterInfo[character - 1].xAdvance
            : EmptyLineStart();
        return (x, line.descender, line.ascender);
    }

    internal TextInfo? LaidOutText()
    {
        if (textComponent.Alive() is not { } text) return null;
        // Text set a moment ago may not be laid out yet, and old places would not match the
        // string.
        if (text.HavePropertiesChanged) text.ForceMeshUpdate();
        return text.TextInfo;
    }

    internal static int LineOf(TextInfo info, int character)
    {
        // The last line also takes the index behind the last character, where the caret stands at
        // the end.
        for (var i = 0; i < info.LineCount - 1; i++)
            if (character <= info.lineInfo[i].lastCharacterIndex) return i;
        return info.LineCount - 1;
    }

    internal static int FindCharacter(TextInfo info, int position)
    {
        // A position between two indexes leads to the later character: with characters at 3 and 5,
        // position 4 finds the one at 5.
        for (var i = 0; i < info.CharacterCount; i++)
            if (info.characterInfo[i].index >= position) return i;
        return info.CharacterCount;
    }

    private int FindPosition(PointerEventData pointer)
    {
        if (LaidOutText() is not { LineCount: > 0 } info) return 0;
        // Where the pointer can't be projected onto the text, the caret stays put.
        if (!ScreenSpace.ToLocalPoint(textComponent!.RectTransform, pointer.Position, pointer.PressCamera, out var local)) return _focus;
        // Goes down past lines that lie wholly above the pointer; anything lower than the last
        // line counts as the last.
        var line = 0;
        while (line < info.LineCount - 1 && local.Y < info.lineInfo[line].descender) line++;
        return FindInLine(info, line, local.X);
    }

    private int FindInLine(TextInfo info, int line, float x)
    {
        for (var i = info.lineInfo[line].firstCharacterIndex; i <= info.lineInfo[line].lastCharacterIndex; i++)
        {
            ref var c = ref info.characterInfo[i];
            // The middle of a character decides: from 10 to 20, x = 14 gives the place before it
            // and x = 16 goes on. A line break ends the search, so the caret stays before it.
            if (c.character == '\n' || x < (c.origin + c.xAdvance) * 0.5f) return c.index;
        }
        // Behind a wrapped line's last character the next line begins, so the caret stops before
        // that character.
        return line == info.LineCount - 1 ? _text.Length : info.characterInfo[info.lineInfo[line].lastCharacterIndex].index;
    }

    private int FindInNextLine(int step)
    {
        if (LaidOutText() is not { LineCount: > 0 } info) return _focus;
        var line = LineOf(info, FindCharacter(info, _focus)) + step;
        // Up from the first line leads to the start of the text, down from the last to its end.
        if (line < 0) return 0;
        return line >= info.LineCount ? _text.Length : FindInLine(info, line, FindPlace(_focus).X);
    }

    private int FindLineEdge(bool start)
    {
        if (LaidOutText() is not { LineCount: > 0 } info) return _focus;
        var line = LineOf(info, FindCharacter(info, _focus));
        // Negative infinity lies left of every middle and stops at the first character; positive
        // infinity passes them all, up to a line break or the line's end.
        return FindInLine(info, line, start ? float.NegativeInfinity : float.PositiveInfinity);
    }

    private float EmptyLineStart()
    {
        var rect = textComponent!.RectTransform.Rect;
        // The mask leaves only the horizontal part of the alignment.
        return ((int)textComponent.Alignment & Across.All) switch
        {
            Across.Center or Across.Geometry => rect.Center.X,
            Across.Right => rect.xMax,
            _ => rect.xMin + textComponent.Margin.X,
        };
    }
}

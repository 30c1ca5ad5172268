namespace Zelk.Editor;

/// <summary>Cursor and text lead to each other: who goes through the words hears them, and who searches finds the word.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>While the pointer is used, the text scrolls only for a word that is really out of sight.</summary>
    private const float ScrollSlack = 10f;

    /// <summary>The character at which the player was writing last.</summary>
    [NotStored] private int? _currentFocusIndex;

    /// <summary>Takes the cursor to the syllable in which the player is writing.</summary>
    public void UpdateCursorToSelectedLyricText()
    {
        if (!Track.IsEditing || editorMode != EditorMode.LyricEditor ||
            InfoPanel.Alive()?.lyricsInputField.Alive() is not { IsFocused: true } field)
        {
            _currentFocusIndex = null;
            return;
        }
        var character = field.SelectionFocusPosition - (field.SelectionFocusPosition < field.SelectionAnchorPosition ? 0 : 1);
        if (character < 0 || !Utils.UpdateValue(ref _currentFocusIndex, character)) return;
        SelectLyricForTextRange(new IntRange(character, character + 1));
        ShowCharacter(field, character);
    }

    /// <summary>Takes the cursor to the first syllable that ends behind the text, and answers it.</summary>
    public PlayableSyllable SelectLyricForTextRange(IntRange textRange)
    {
        if (frameInfo.trackData?.TrackDataSections.GetFirstElementOrDefault().lyricData is not { } lyrics) return default;
        foreach (var phrase in lyrics.Phrases)
            foreach (var syllable in phrase.Syllables)
            {
                if (syllable.FullLyricTextRange.max < textRange.max) continue;
                SetCurrentTrackTime(syllable.TickRange.min.ToSeconds(), true, false);
                return syllable;
            }
        return default;
    }

    /// <summary>The characters of the syllable that is sung at the cursor.</summary>
    public IntRange GetCurrentTextSelectionFromTime()
    {
        if (_lyricSelectionDriver.SerializedLyricData is not { } lyrics) return default;
        var tick = _lyricSelectionDriver.ConvertToClipTick(frameInfo.currentTick) + TrackTick.OneSemisecond;
        IntRange? found = null;
        foreach (var line in lyrics.Lines)
            foreach (var syllable in line.Syllables)
            {
                if (found != null && syllable.TickRange.min >= tick) return found.Value;
                found = syllable.FullLyricTextRange;
                if (syllable.TickRange.min >= tick) return found.Value;
            }
        return found ?? default;
    }

    /// <summary>Lets the player go on writing at the syllable that is sung at the cursor.</summary>
    public void SelectTextForCurrentSyllable()
    {
        var range = GetCurrentTextSelectionFromTime();
        if (InfoPanel.Alive()?.lyricsInputField.Alive() is not { } field || range.Length <= 0) return;
        UIUtils.SelectedObject = field.SceneObject;
        field.ActivateForTyping();
        field.SetSelection(anchor: range.max, focus: range.min);
        field.SceneObject.FindInAncestors<CustomScrollRect>()?.EnsureSelectedObjectIsVisible();
    }

    private static void ShowCharacter(InputField field, int character)
    {
        if (field.SceneObject.FindInAncestors<CustomScrollRect>() is not { } view || field.textComponent.Alive() is not { } text) return;
        var line = TransformUtils.GetRelativeBoundsOfRectTransform(view.content!, text.RectTransform, FindLineRect(text, character));
        var way = view.CalculateTargetPositionForClampedRect(line).Y - view.content!.AnchoredPosition.Y;
        if (!ZuInputModule.IsPointerNavigation || MathF.Abs(way) > ScrollSlack) view.TargetContentRect = line;
    }

    private static Rect FindLineRect(SdfText text, int character)
    {
        var rect = text.RectTransform.Rect;
        if (text.HavePropertiesChanged) text.ForceMeshUpdate();
        var info = text.TextInfo;
        for (var i = 0; i < info.LineCount; i++)
        {
            ref var line = ref info.lineInfo[i];
            if (character >= line.firstCharacterIndex && character <= line.lastCharacterIndex)
                return new Rect(rect.xMin, line.baseline, rect.width, line.Height);
        }
        return rect;
    }
}

/*
 * Turns the commands of the lyric editor into changes of the event list in the clip.
 * HandleLyricEditorInput runs once the driver has been given the current track, and passes each
 * command to a method of its own. Such a method first checks whether there is anything to do, then
 * changes the list between BeginEditingJustObject and EndEditingLyrics. Changes that add or move
 * events sort the list before they end, because the driver searches it by halving. The selection
 * holds indices, so it has to be carried along whenever the list changes its order.
 */
namespace Zelk.Editor;

/// <summary>When each syllable is sung. The marks lie in the first clip of the track, in its own time.</summary>
public sealed partial class TrackEditorGUI
{
    public static int CompareLyricEvents(SerializedLyricData.ClipEvent a, SerializedLyricData.ClipEvent b) => a.t.CompareTo(b.t);

    /// <summary>
    /// Sorts the events and the selection together, so that the same events stay selected at their
    /// new indices.
    /// </summary>
    public static void SortLyricEvents(List<SerializedLyricData.ClipEvent> lyricEvents, SelectionRanges selection) =>
        selection.SortWithSelection(lyricEvents, CompareLyricEvents);

    public void HandleLyricEditorInput()
    {
        if (frameInfo.trackData is not { } track) return;
        // The driver finds clip, events and selection through this track, so it has to be set
        // before any command is looked at.
        _lyricSelectionDriver.trackData = track;
        if (_lyricSelectionDriver.clipInfo is not { } clipInfo) return;
        var selection = track.LyricEventIsSelected;

        if (FindLyricEventToAdd() is { } type) AddLyricEvent(clipInfo, type, selection);
        if (CheckCommand(ZelkCommands.EditorCopy)) CopyLyricEvents(clipInfo, selection);
        if (CheckCommand(ZelkCommands.EditorPaste)) PasteLyricEvents(clipInfo, EnsureLyrics(clipInfo).events, selection);
        // Each selected event is snapped by itself, so distances between events may change.
        if (CheckCommand(ZelkCommands.EditorQuantize))
            MoveLyricEvents(clipInfo, selection, time => clipInfo.GetQuantizedTime(time, Quantization));
        if (CheckCommand(ZelkCommands.SearchShortcut)) SelectTextForCurrentSyllable();
        if (CheckCommand(ZelkCommands.EditorSelectAll)) selection.SelectOnly(IntRange.FromCount((clipInfo.lyrics?.events).GetLengthOrZero()));
        if (CheckCommand(ZelkCommands.EditorDelete)) DeleteLyricEvents(clipInfo, selection);
        // Leaves the method when there is nothing to move, so commands added below this line would
        // be heard only together with a move.
        if (clipInfo.lyrics == null || CheckMoveTicksDir() is not { } ticks) return;
        MoveLyricEvents(clipInfo, selection, time => clipInfo.GetTimeOffsetByTicks(time, ticks));
        // The cursor goes along by the same number of ticks, even if no event is selected.
        SetCurrentTrackTime(track.GetTimeOffsetByTicks(frameInfo.currentTimeWithLatency, ticks), false, false);
    }

    /// <summary>The player has written other words.</summary>
    public void ChangeLyricsText(string text)
    {
        _lyricSelectionDriver.trackData = frameInfo.trackData;
        // Who only looks at the text changes nothing.
        if (_lyricSelectionDriver.clipInfo is not { } clipInfo || (clipInfo.lyrics?.fullLyricsString ?? "") == text) return;
        BeginEditingJustObject(clipInfo);
        EnsureLyrics(clipInfo).fullLyricsString = text;
        EndEditingLyrics(clipInfo);
    }

    /// <summary>Lays copied events down from the cursor on, in place of those that lie there.</summary>
    public void PasteLyricEvents(ClipInfo clipInfo, List<SerializedLyricData.ClipEvent> events, SelectionRanges selections)
    {
        var pasted = SerializedLyricEventsCollection.FromText(Clipboard.Text).lyricEvents;
        if (pasted.Count == 0 || frameInfo.trackData is not { } track) return;

        BeginEditingJustObject(clipInfo);
        // The steps below rely on the order: the first event sets the shift, the last one the
        // length of the window, and the loop may stop at the first event that is too late.
        pasted.Sort(CompareLyricEvents);
        var first = pasted[0].Tick;
        // A single event gives a window without length, yet the driver still widens it by its
        // tolerance, so an event close to the cursor is replaced.
        var window = TrackTickRange.FromStartAndOffset(frameInfo.currentTick, pasted[^1].Tick - first);
        var replaced = _lyricSelectionDriver.GetSelectionsForTickRange(window);
        if (replaced.Length > 0) events.RemoveRange(replaced.min, replaced.Length);

        // Taken after the removal, so it is the index at which the first pasted event will stand.
        var count = events.Count;
        // Keeps the distances between the events: if the first was copied at 20,000 and the cursor
        // is at 50,000 in the clip, all move by 30,000, and one from 25,000 lands at 55,000.
        var shift = _lyricSelectionDriver.ConvertToClipTick(frameInfo.currentTick) - first;
        var end = _lyricSelectionDriver.ConvertToClipTick(track.GameplayEndTick);
        foreach (var original in pasted)
        {
            var lyricEvent = original;
            lyricEvent.Tick += shift;
            // Every later event would lie behind the end of play as well.
            if (lyricEvent.Tick >= end) break;
            events.Add(lyricEvent);
        }
        // The new events still stand together at the end of the list; once sorted, they may be
        // scattered among the others.
        selections.SelectOnly(new IntRange(count, events.Count));
        SortLyricEvents(events, selections);
        EndEditingLyrics(clipInfo);
    }

    /// <summary>A syllable can begin anywhere, but only one that has begun can end.</summary>
    private SerializedLyricData.ClipEvent.EventType? FindLyricEventToAdd()
    {
        if (CheckCommand(ZelkCommands.AddMatchNoteColorA)) return SerializedLyricData.ClipEvent.EventType.Syllable;
        if (!CheckCommand(ZelkCommands.AddTapNoteColorA)) return null;
        // Looks at the nearest event at least a hundredth of a second before the cursor, so a mark
        // at the cursor itself does not count.
        var before = (_lyricSelectionDriver.SerializedLyricData?.events)
            .GetElementOrDefault(_lyricSelectionDriver.GetSelectionInDirection(frameInfo.currentTick, -1));
        return before.type == SerializedLyricData.ClipEvent.EventType.Syllable ? SerializedLyricData.ClipEvent.EventType.SyllableEnd : null;
    }

    private void AddLyricEvent(ClipInfo clipInfo, SerializedLyricData.ClipEvent.EventType type, SelectionRanges selection)
    {
        // While the music plays every tap counts: the one before it may just have been taken to this very place.
        if (!frameInfo.isPlayingTrackMusic && _lyricSelectionDriver.GetSelectionAtTick(frameInfo.currentTick) != null) return;
        BeginEditingJustObject(clipInfo);
        var events = EnsureLyrics(clipInfo).events;
        var tick = _lyricSelectionDriver.ConvertToClipTick(TrackEditorFunctions_Notes.FindPressedTick());
        // Only a tap during the music is drawn to a step; with the music stopped, the tick is kept
        // as it is.
        if (frameInfo.isPlayingTrackMusic) tick = FindFreeStep(clipInfo, events, tick);
        events.Add(new SerializedLyricData.ClipEvent { Tick = tick, type = type });
        // Selects the new event while its index is known to be the last one; the sort then carries
        // the selection to its place.
        selection.SelectOnly(new IntRange(events.Count - 1, events.Count));
        SortLyricEvents(events, selection);
        EndEditingLyrics(clipInfo);
    }

    /// <summary>Nobody hits the beat exactly while the music plays. Who sings faster than the steps go is taken at their word.</summary>
    private TrackTick FindFreeStep(ClipInfo clipInfo, List<SerializedLyricData.ClipEvent> events, TrackTick tick)
    {
        var step = clipInfo.GetQuantizedTime(tick.ToSeconds(), Quantization).ToTrackTick();
        // If an event already lies less than 1,000 ticks from the step, the unsnapped tick is
        // used. With an event at 50,000, a tap at 53,000 that would snap to 50,000 stays at
        // 53,000.
        return events.Exists(lyricEvent => lyricEvent.Tick.IsWithinCloseNoteRange(step)) ? tick : step;
    }

    private static void CopyLyricEvents(ClipInfo clipInfo, SelectionRanges selection)
    {
        var copied = new SerializedLyricEventsCollection();
        // The events keep their clip times here; pasting works out the shift to the cursor.
        foreach (var index in selection)
            if ((clipInfo.lyrics?.events).TryGetElement(index, out var lyricEvent)) copied.lyricEvents.Add(lyricEvent);
        Clipboard.Text = copied.ToText();
    }

    private void DeleteLyricEvents(ClipInfo clipInfo, SelectionRanges selection)
    {
        // Checked before editing begins, so that an empty list or selection does not start an
        // edit.
        if (clipInfo.lyrics is not { events.Count: > 0 } lyrics || selection.FirstSelectedIndex == null) return;
        BeginEditingJustObject(clipInfo);
        selection.RemoveSelected(lyrics.events);
        EndEditingLyrics(clipInfo);
    }

    /// <param name="move">From one time of the clip to another, in seconds.</param>
    private void MoveLyricEvents(ClipInfo clipInfo, SelectionRanges selection, Func<double, double> move)
    {
        if (selection.FirstSelectedIndex == null) return;
        BeginEditingJustObject(clipInfo);
        var events = EnsureLyrics(clipInfo).events;
        // The events are replaced in place and sorted only after the loop, as sorting in between
        // would make the remaining indices point to other events.
        foreach (var index in selection)
        {
            // The selection may hold an index that has no event; it is passed over.
            if (!events.TryGetElement(index, out var lyricEvent)) continue;
            lyricEvent.Tick = move(lyricEvent.Tick.ToSeconds()).ToTrackTick();
            events[index] = lyricEvent;
        }
        SortLyricEvents(events, selection);
        EndEditingLyrics(clipInfo);
    }

    /// <summary>The lines have to be worked out anew before the track takes them over.</summary>
    private void EndEditingLyrics(ClipInfo clipInfo)
    {
        clipInfo.SetDirty();
        EndEditing();
    }

    /// <summary>
    /// Stores new lyrics in the clip if it has none, so that changes to the result are changes to
    /// the clip.
    /// </summary>
    private static SerializedLyricData EnsureLyrics(ClipInfo clipInfo) => clipInfo.lyrics ??= new SerializedLyricData();
}

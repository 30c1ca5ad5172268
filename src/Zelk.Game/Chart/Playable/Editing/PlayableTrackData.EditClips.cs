/*
 * Changes how long clip sections play, repeats bars and adjusts fades, but only while an edit is
 * open; otherwise the calls do nothing. Each change finds its clip section by index or by track
 * time and lets the TrackData that owns it do the work. Where the length changed, the notes are
 * then shifted by the time which that call returned. Shrinking is taken back if a note lies in the
 * part that would be cut off.
 */
namespace Zelk.Chart;

/// <summary>Changes of where the audio plays. The notes move with it.</summary>
public sealed partial class PlayableTrackData
{
    /// <summary>
    /// Moves the ends of a clip section by so many bars. One that would cut off notes does not shrink.
    /// </summary>
    public void ModifyClipSectionBarRange(int clipSectionIndex, int modifyStart, int modifyEnd)
    {
        if (!IsEditing || (modifyStart == 0 && modifyEnd == 0)) return;
        if (!ClipSections.TryGetElement(clipSectionIndex, out var section)) return;
        if (TrackDataList.GetElementOrDefault(section.trackDataIndex) is not { } trackData) return;

        // The change comes first because its result gives the shifts that the check below needs. A
        // negative start shift means the start moved later, a positive end shift that the end
        // moved earlier.
        var (start, end) = trackData.ChangeClipDataBarRange(section.clipDataIndex, modifyStart, modifyEnd);
        var startShift = start.ToTrackTick();
        var endShift = end.ToTrackTick();
        if ((modifyStart > 0 || modifyEnd < 0) && WouldCutOffNotes(section, startShift, endShift))
        {
            // Taken back with the opposite bar counts. No note has moved yet, so only the clip has
            // to be restored.
            trackData.ChangeClipDataBarRange(section.clipDataIndex, -modifyStart, -modifyEnd);
            return;
        }
        if (modifyStart != 0)
            ShiftNotesFromTickByAmount(section.trackDataIndex, section.StartTrackTimeNoTransition.ToTrackTick(), startShift);
        // The sign is turned round here: an end that moved 2 s earlier gives a shift of 2 s, and
        // the notes behind it move by -2 s.
        if (modifyEnd != 0)
            ShiftNotesFromTickByAmount(section.trackDataIndex, section.EndTrackTime.ToTrackTick(), -endShift);
        trackData.RemoveClipDataIfEmpty(section.clipDataIndex);
    }

    /// <summary>Plays the bar at a time once more and moves everything after it.</summary>
    public void InsertClipSection(double trackTime)
    {
        if (!IsEditing || !TryGetClipSection(trackTime, out var section) || !TryGetClipInfo(section, out var clipInfo)) return;

        // The nearest bar is meant, not the one that is playing: a time at bar 7.6 repeats bar 8.
        var bar = clipInfo.GetBarAtTime(section.TrackTimeToClipTimeClamped(trackTime)).RoundToInt();
        var seconds = TrackDataList[section.trackDataIndex].InsertClipSection(section.clipDataIndex, bar);
        // Without added time there is no gap to make, so the notes stay.
        if (seconds <= 0) return;
        var barTime = section.ClipTimeToTrackTime(clipInfo.GetTimeAtBar(bar));
        ShiftNotesFromTickByAmount(section.trackDataIndex, barTime.ToTrackTick(), seconds.ToTrackTick());
    }

    public void ModifyFadeTimesOfSectionAtTime(double trackTime, float timeToAddToStart, float timeToAddToEnd)
    {
        if (IsEditing && TryGetClipSection(trackTime, out var section))
            TrackDataList[section.trackDataIndex].ModifyClipDataFadeRanges(
                section.clipDataIndex, timeToAddToStart, timeToAddToEnd);
    }

    public void ModifyFadeTypesOfSectionAtTime(double trackTime, int startTypeDirection, int endTypeDirection)
    {
        if (IsEditing && TryGetClipSection(trackTime, out var section))
            TrackDataList[section.trackDataIndex].ModifyClipDataFadeTypes(
                section.clipDataIndex, startTypeDirection, endTypeDirection);
    }

    /// <summary>
    /// For a section from 10 s to 30 s, a start shift of -2 s makes 12 s the new start, and an end
    /// shift of 2 s makes 28 s the new end. Notes from 10 s to just before 12 s, or after 28 s up
    /// to and including 30 s, stop the change. Shifts that lengthen the section count as zero.
    /// </summary>
    private bool WouldCutOffNotes(ClipSection section, TrackTick startShift, TrackTick endShift)
    {
        var start = section.StartTrackTimeNoTransition.ToTrackTick();
        var newStart = start - startShift.Min(TrackTick.Zero);
        var end = section.EndTrackTimeNoTransition.ToTrackTick();
        var newEnd = end - endShift.Max(TrackTick.Zero);
        foreach (var note in NoteData.notes)
        {
            if (start <= note.tick && note.tick < newStart) return true;
            if (newEnd < note.tick && note.tick <= end) return true;
        }
        return false;
    }

    /// <summary>The first clip section that plays at the time, fades left aside.</summary>
    private bool TryGetClipSection(double trackTime, out ClipSection found)
    {
        // Where sections overlap, the earlier one in the list wins.
        foreach (var section in ClipSections)
        {
            if (!section.IsTimeInClipSectionNoTransition(trackTime)) continue;
            found = section;
            return true;
        }
        found = default;
        return false;
    }
}

/*
 * Edits the placements in clipData, which say which bars of which clip play one after the other.
 * Most edits end in SetDirty, which clears the cache, so LoadAllNeededData has to run before
 * ClipSections is relied on again. InsertClipSection and ChangeClipDataBarRange leave the notes
 * alone and answer in seconds what has shifted. FollowAudio fits a single placement to notes and
 * audio, and has ChartOnBeats put the contents back through MoveInTime.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Zelk.Chart;

public partial class TrackData
{
    /// <summary>Plays a bar a second time. Answers how long that bar is, in seconds; 0 when nothing changed.</summary>
    public double InsertClipSection(int clipDataIndex, int bar)
    {
        if (!TryGetClipInfoOfPlacement(clipDataIndex, out var clipInfo)) return 0;
        var placement = clipData[clipDataIndex];
        if (bar < placement.startBar || bar > placement.endBar) return 0;

        // The piece before the bar keeps the fade-in, and the remainder below takes the fade-out,
        // so no fade plays at the seams. Bars 0 to 8 split at bar 3 become 0 to 3, 3 to 4 and 3 to
        // 8: bar 3 sounds twice.
        clipData[clipDataIndex] = new ClipData
        {
            clipIndex = placement.clipIndex,
            startBar = placement.startBar,
            endBar = bar,
            transitionIn = placement.transitionIn,
            transitionInValue = placement.transitionInValue,
        };
        var repeated = new ClipData { clipIndex = placement.clipIndex, startBar = bar, endBar = bar + 1 };
        clipData = clipData.Insert(clipDataIndex + 1, repeated);
        // At the end bar no remainder is left: 0 to 8 with bar 8 becomes 0 to 8 and 8 to 9.
        if (bar < placement.endBar)
        {
            clipData = clipData.Insert(clipDataIndex + 2, new ClipData
            {
                clipIndex = placement.clipIndex,
                startBar = bar,
                endBar = placement.endBar,
                transitionOut = placement.transitionOut,
                transitionOutValue = placement.transitionOutValue,
            });
        }
        SetDirty();
        return clipInfo.GetTimeAtBar(bar + 1) - clipInfo.GetTimeAtBar(bar);
    }

    /// <summary>
    /// Moves the ends of a placement by so many bars. Answers by how many seconds of the clip each end moved back.
    /// </summary>
    public (double start, double end) ChangeClipDataBarRange(int clipDataIndex, int modifyStart, int modifyEnd)
    {
        if (!TryGetClipInfoOfPlacement(clipDataIndex, out var clipInfo))
        {
            SetDirty();
            return default;
        }

        // ClipData is a struct, so the changes must go through a reference; a copy would lose
        // them.
        ref var placement = ref clipData[clipDataIndex];
        var start = clipInfo.GetTimeAtBar(placement.startBar);
        var end = clipInfo.GetTimeAtBar(placement.endBar);
        placement.startBar += modifyStart;
        placement.endBar += modifyEnd;
        // Old time minus new time: with bars of two seconds, a start moved from bar 4 to bar 3
        // answers 2, and one moved to bar 5 answers -2.
        start -= clipInfo.GetTimeAtBar(placement.startBar);
        end -= clipInfo.GetTimeAtBar(placement.endBar);
        SetDirty();
        return (start, end);
    }

    /// <summary>Removes a placement without bars, and joins its neighbours where one goes on with the other.</summary>
    public void RemoveClipDataIfEmpty(int clipDataIndex)
    {
        // Removal shifts the placements behind this one, so a loop over all of them has to run
        // from the last to the first, as in ChartOnBeats.Restore.
        if (!clipData.TryGetElement(clipDataIndex, out var placement) || placement.endBar - placement.startBar >= 1) return;

        clipData = clipData.RemoveAt(clipDataIndex);
        // The index now names the follower. Bars 0 to 4, 4 to 4 and 4 to 8 end up as one placement
        // from 0 to 8.
        if (clipDataIndex > 0 && clipData.TryGetElement(clipDataIndex, out var next) &&
            clipData[clipDataIndex - 1].endBar == next.startBar)
        {
            ref var previous = ref clipData[clipDataIndex - 1];
            previous.endBar = next.endBar;
            previous.transitionOut = next.transitionOut;
            previous.transitionOutValue = next.transitionOutValue;
            clipData = clipData.RemoveAt(clipDataIndex);
        }
        SetDirty();
    }

    public void ModifyClipDataFadeRanges(int clipDataIndex, float timeToAddToStart, float timeToAddToEnd)
    {
        if (timeToAddToStart == 0 && timeToAddToEnd == 0) return;
        ref var placement = ref clipData.GetElementRef(clipDataIndex);
        if (timeToAddToStart != 0) placement.transitionInValue = Math.Max(placement.transitionInValue + timeToAddToStart, 0f);
        if (timeToAddToEnd != 0) placement.transitionOutValue = Math.Max(placement.transitionOutValue + timeToAddToEnd, 0f);
        SetDirty();
    }

    public void ModifyClipDataFadeTypes(int clipDataIndex, int startTypeDirection, int endTypeDirection)
    {
        if (startTypeDirection == 0 && endTypeDirection == 0) return;
        ref var placement = ref clipData.GetElementRef(clipDataIndex);
        if (startTypeDirection != 0) placement.transitionIn = StepFadeType(placement.transitionIn, startTypeDirection);
        if (endTypeDirection != 0) placement.transitionOut = StepFadeType(placement.transitionOut, endTypeDirection);
        SetDirty();
    }

    /// <summary>The one placement that would cover all notes and all of the audio.</summary>
    public bool HasAutomaticClipData(out ClipData wanted)
    {
        wanted = default;
        if (!GetClipInfoRefForIndex(0).TryGetLoadedAsset(out var clipInfo)) return false;
        if (!clipInfo.IsClipAssetReady || ClipSections == null) return false;

        wanted.startBar = Math.Min(clipInfo.FirstBarInClip, FindBarOfFirstNote(clipInfo));
        var lastNoteTime = Notes.GetLastElementOrDefault().tick.ToSeconds();
        var clipTime = lastNoteTime;
        // If no section contains the last note, the time from the last section stands, so a note
        // beyond the end still gets a bar.
        foreach (var section in ClipSections)
        {
            clipTime = section.TrackTimeToClipTime(lastNoteTime);
            if (section.IsTrackTimeInClipSection(lastNoteTime)) break;
        }
        // Rounds up to take in the whole bar of the last note: a note at bar 7.25 and a
        // LastBarInClip of 6 give 8.
        wanted.endBar = Math.Max(clipInfo.GetBarAtTime(clipTime).CeilToInt(), clipInfo.LastBarInClip);
        return true;
    }

    /// <summary>Whether the chart has one plain placement, and it no longer covers everything.</summary>
    public bool ShouldClipDataAutomaticallyChange(out ClipData wanted)
    {
        wanted = default;
        if (clipInfoAssetReferences.GetLengthOrZero() != 1 || clipData.Length > 1) return false;
        if (!HasAutomaticClipData(out wanted)) return false;
        // Without placements this is the default one, with no fades and bars 0 to 0, so such a
        // chart can get its first placement here.
        var placement = clipData.GetFirstElementOrDefault();
        return placement.transitionIn == ClipTransition.None && placement.transitionOut == ClipTransition.None &&
            !ClipData.ClipDataMatches(placement, wanted);
    }

    public void SetAutomaticClipData(ClipData wanted)
    {
        clipData = [wanted];
        SetDirty();
    }

    /// <summary>
    /// Lets the one plain placement cover everything again, when it no longer does. What lies in the chart stays where it sounds.
    /// </summary>
    public bool FollowAudio()
    {
        // Every edit of the chart has it forget where its music plays.
        LoadAllNeededData();
        if (!ShouldClipDataAutomaticallyChange(out var wanted) || GetClipInfoRefForIndex(0).GetLoadedAsset() is not { } clipInfo) return false;
        // Must come before the placement changes, because it keeps the sections and the clipData
        // array of this moment. SetAutomaticClipData then assigns a new array, by which Restore
        // sees that the placements were changed on purpose and moves only the contents.
        var onBeats = ChartOnBeats.Remember(this, clipInfo);
        SetAutomaticClipData(wanted);
        onBeats?.Restore();
        return true;
    }

    /// <summary>Moves everything that lies at a time of the chart, and by so many bars what lies at a bar.</summary>
    public void MoveInTime(Func<double, double> move, int bars)
    {
        SetNotes(Notes.ConvertAll(note => note with { tick = move(note.tick.ToSeconds()).ToTrackTick() }));
        previewLoopBars += bars;
        // A missing path gives an empty span, so nothing happens. Both new times are worked out
        // before either is assigned, so setting startTime cannot affect the EndTime that is read.
        foreach (ref var turn in CollectionsMarshal.AsSpan(splinePath?.trackTurns))
            (turn.startTime, turn.EndTime) = ((float)move(turn.startTime), (float)move(turn.EndTime));
        foreach (ref var settings in CollectionsMarshal.AsSpan(splinePath?.trackTurnDefaultSettingsAtTime))
            settings.Tick = move(settings.Tick.ToSeconds()).ToTrackTick();
    }

    private int FindBarOfFirstNote(ClipInfo clipInfo)
    {
        const double sameBar = 0.001;
        if (NoteCount == 0 || ClipSections is not [var first, ..]) return 0;
        // The margin counts a note just short of a bar line as on it: 3.9995 gives bar 4, while
        // 3.99 stays in bar 3.
        return (clipInfo.GetBarAtTime(first.TrackTimeToClipTime(Notes[0].tick.ToSeconds())) + sameBar).FloorToInt();
    }

    private bool TryGetClipInfoOfPlacement(int clipDataIndex, [NotNullWhen(true)] out ClipInfo? clipInfo)
    {
        clipInfo = null;
        return clipData.TryGetElement(clipDataIndex, out var placement) &&
            GetClipInfoRefForIndex(placement.clipIndex).TryGetLoadedAsset(out clipInfo);
    }

    private static ClipTransition StepFadeType(ClipTransition type, int direction)
    {
        // Wraps at both ends: one back from None gives FadeInsideBorder, one on from there gives
        // None. Overshoot is not carried further, so 3 on from FadeOutsideBorder also gives None.
        var stepped = (int)type + direction;
        if (stepped < (int)ClipTransition.None) return ClipTransition.FadeInsideBorder;
        return stepped > (int)ClipTransition.FadeInsideBorder ? ClipTransition.None : (ClipTransition)stepped;
    }
}

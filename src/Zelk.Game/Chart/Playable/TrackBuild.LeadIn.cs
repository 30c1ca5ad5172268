/*
 * Builds the bridge that AddSegment puts before each segment in endless play, the first included.
 * AddLeadIn appends eight beats and advances the running totals, then its helpers adjust what lies
 * on either side: the last clip and section in the track, and the first clip of the new segment.
 * EndPreviousSection reads the new beats and totals, so it has to run after them.
 */
namespace Zelk.Chart;

internal sealed partial class TrackBuild
{
    private const int LeadInBars = 2;
    private const int LeadInBeats = 8;
    private const int GlideBeats = 4;
    private const int FadeOutStartBeat = 2;
    private const float FadeInEnd = 0.25f;

    /// <summary>
    /// Two bars in which endless play hands over from one song to the next: the tempo glides, the old music fades out
    /// and the new one in.
    /// </summary>
    private void AddLeadIn(ClipSection[] clips, double bpmScale)
    {
        // Takes the totals as they stand before the lead-in, so it must come before they advance.
        track.TimeSignatureSegments.Add(new TimeSignatureSegment
        {
            ticksPerBar = LeadInBeats / LeadInBars,
            beatsPerTick = Rational.One,
            startingBeat = _totalBeats,
            startingTick = _totalTicks,
            startingBar = _totalBars,
            tickLength = new Rational(1, 4),
        });
        _totalBeats += new Rational(LeadInBeats);
        _totalTicks += LeadInBeats;
        _totalBars += LeadInBars;

        track.GetClipInfoForClipSection(clips.GetFirstElementOrDefault()).TryGetLoadedAsset(out var clipInfo);
        var newLength = GetFirstBeatLength(clips, clipInfo) * bpmScale;
        var oldLength = track.Beats.IsValid ? track.Beats.LastBeatLength : newLength;
        // With beats of 0.5 s before and 0.4 s after, the eight last 0.475, 0.45, 0.425 and then
        // five times 0.4 s.
        for (var i = 1; i <= LeadInBeats; i++)
            track.Beats.AddBeatOfLength(oldLength + (newLength - oldLength) * Math.Min(1.0, (double)i / GlideBeats));

        FadeOutPreviousClip();
        EndPreviousSection();
        if (clips.Length > 0 && clipInfo != null) FadeInBeforeStart(ref clips[0], clipInfo);
    }

    /// <summary>
    /// In seconds at the clip's own tempo; the caller applies the scale. Without a loaded clip it
    /// is one second.
    /// </summary>
    private static double GetFirstBeatLength(ClipSection[] clips, ClipInfo? clipInfo)
    {
        if (clipInfo == null) return 1.0;
        var bar = new Rational(clips[0].startingClipBar);
        var beat = clipInfo.TimeSignatureSegments.GetBeatAtBar(bar).RoundToInt();
        return clipInfo.Beats.GetTimeAtBeat(beat + 1) - clipInfo.Beats.GetTimeAtBeat(beat);
    }

    private void FadeOutPreviousClip()
    {
        if (track.ClipSections.Count == 0) return;
        var clip = track.ClipSections[^1];
        if (!track.GetClipInfoForClipSection(clip).TryGetLoadedAsset(out var clipInfo)) return;
        clip.transitionClipOut = clipInfo.GetTimeRangeFromFromBeatRangeAtTime(
            clip.EndClipTimeNoTransition, new FloatRange(FadeOutStartBeat, LeadInBeats));
        track.ClipSections[^1] = clip;
    }

    /// <summary>The sections meet in the middle of the lead-in.</summary>
    private void EndPreviousSection()
    {
        if (track.TrackDataSections.Count == 0) return;
        var section = track.TrackDataSections[^1];
        // The total already includes the lead-in, so four beats back is its middle. CreateSection
        // starts the next section there.
        var middle = (_totalBeats - new Rational(LeadInBeats / 2)).AsIndexedPosition;
        section.tickRange.max = track.Beats.GetTimeAtBeat(middle).ToTrackTick();
        track.TrackDataSections[^1] = section;
    }

    private static void FadeInBeforeStart(ref ClipSection clip, ClipInfo clipInfo)
    {
        if (clip.startingClipBar < 1) return;
        // Negative, as it counts from the clip's start: if the two bars before it last 4 s, the
        // fade-in runs from -4 to -1.
        var start = (float)(clipInfo.GetTimeAtBar(clip.startingClipBar - LeadInBars) - clip.StartClipTimeNoTransition);
        clip.transitionClipIn = new FloatRange(start, start * FadeInEnd);
        clip.transitionTrackIn = default;
    }
}

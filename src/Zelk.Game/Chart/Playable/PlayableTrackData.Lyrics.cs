/*
 * Cuts the lyrics of each clip down to the part that the track plays and moves them to track time.
 * CreateLyricData empties all sections and then handles ClipSections in order, each adding phrases
 * to the track section of its chart. AddLyrics opens a phrase per line, fills it with syllables,
 * and stops at the first one past the part. Syllables move by beats, so they follow the tempo of
 * the track.
 */
namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    /// <summary>Moves the words of all clips onto the track. Previews have none.</summary>
    public void CreateLyricData()
    {
        // Emptied first, so that a second call does not add the phrases twice and a preview ends
        // up without any.
        for (var i = 0; i < TrackDataSections.Count; i++) SetLyricData(i, null);
        if (Setup!.SetupParameters.previewState != PreviewState.NotPreview) return;
        foreach (var section in ClipSections) AddLyrics(section);
    }

    private void SetLyricData(int sectionIndex, PlayableLyricData? lyricData)
    {
        var section = TrackDataSections[sectionIndex];
        section.lyricData = lyricData;
        TrackDataSections[sectionIndex] = section;
    }

    private void AddLyrics(ClipSection section)
    {
        if (section.BarCount < 1 || !TryGetClipInfo(section, out var clipInfo) || clipInfo.lyrics is not { } lyrics) return;

        var clipRange = new TrackTickRange(
            section.StartClipTimeNoTransition.ToTrackTick(), section.EndClipTimeNoTransition.ToTrackTick());
        // If the section starts at beat 32 of the track and beat 16 of the clip, the offset is 16,
        // and a word on clip beat 18 lands on track beat 34.
        var beatOffset = TimeSignatureSegments.GetBeatAtBar(new Rational(section.startingTrackBar)) -
            clipInfo.TimeSignatureSegments.GetBeatAtBar(new Rational(section.startingClipBar));
        var hasAdded = false;
        for (var lineIndex = 0; lineIndex < lyrics.LineCount; lineIndex++)
        {
            var line = lyrics.Lines[lineIndex];
            var cutOff = 0;
            foreach (var lineSyllable in line.Syllables)
            {
                var syllable = lineSyllable;
                // Gives a syllable at least one tick: 100 to 100 becomes 100 to 101.
                syllable.TickRange.max = syllable.TickRange.max.Max(syllable.TickRange.min + 1);
                if (syllable.TickRange.IntersectsWith(clipRange))
                {
                    // hasAdded is asked first because there may be no phrase yet, or the last one
                    // may come from an earlier clip section with the same line number.
                    if (!hasAdded || LastPhraseOf(section).ClipLineIndex != lineIndex)
                    {
                        // A line may be entered midway: if "Hello world" is first heard at
                        // character 6, the text becomes "world" and the range 6 to 11 becomes 0 to
                        // 5.
                        cutOff = syllable.TextRange.min;
                        StartPhrase(section, lineIndex, line.Text[cutOff..]);
                    }
                    syllable.TickRange = MoveToTrack(syllable.TickRange, clipInfo, beatOffset.AsIndexedPosition);
                    syllable.TextRange -= cutOff;
                    LastPhraseOf(section).Syllables.Add(syllable);
                    hasAdded = true;
                }
                else if (hasAdded)
                {
                    // Relies on syllables being in order of time: once some were added, one
                    // outside the range ends the search.
                    EndLastPhrase(section.trackDataIndex);
                    return;
                }
            }
        }
    }

    /// <summary>
    /// Adding to Syllables reaches the stored phrase even through a copy, as the list itself is
    /// shared. Needs a phrase to exist.
    /// </summary>
    private PlayableLyricData.Phrase LastPhraseOf(ClipSection section) =>
        TrackDataSections[section.trackDataIndex].lyricData!.Phrases[^1];

    private void StartPhrase(ClipSection section, int lineIndex, string text)
    {
        // Created with the first phrase, so a section without words keeps null.
        if (TrackDataSections[section.trackDataIndex].lyricData == null)
            SetLyricData(section.trackDataIndex, new PlayableLyricData());
        TrackDataSections[section.trackDataIndex].lyricData!.Phrases.Add(new PlayableLyricData.Phrase
        {
            Text = text,
            Syllables = [],
            ClipIndex = section.clipIndex,
            ClipLineIndex = lineIndex,
            ClipSectionIndex = section.trackDataIndex,
        });
    }

    private TrackTickRange MoveToTrack(TrackTickRange clipRange, ClipInfo clipInfo, IndexedPosition beatOffset) => new(
        MoveToTrack(clipRange.min, clipInfo, beatOffset), MoveToTrack(clipRange.max, clipInfo, beatOffset));

    private TrackTick MoveToTrack(TrackTick clipTick, ClipInfo clipInfo, IndexedPosition beatOffset) =>
        Beats.GetTimeAtBeat(clipInfo.Beats.GetBeatAtTime(clipTick.ToSeconds()) + beatOffset).ToTrackTick();

    private void EndLastPhrase(int sectionIndex)
    {
        var phrases = TrackDataSections[sectionIndex].lyricData!.Phrases;
        var phrase = phrases[^1];
        // The syllable ranges already count from the cut start of the text, so the end of the last
        // one is where the heard words stop.
        phrase.Text = phrase.Text[..phrase.Syllables[^1].TextRange.max];
        phrases[^1] = phrase;
    }
}

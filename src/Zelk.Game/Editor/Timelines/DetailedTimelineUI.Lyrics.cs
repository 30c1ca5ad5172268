/*
 * Draws the syllables of the shown phrases twice over: AddLyrics makes the bars and marks,
 * AddLyricText the words. Both take their data from LyricData and their row from
 * GetYPosForSyllableIndex, so a word lines up with its bar. Selection is looked up by event index,
 * and a negative index means that no event stands behind the syllable.
 */
namespace Zelk.Editor;

/// <summary>The syllables while words are edited, on four rows, so that neighbours don't cover each other.</summary>
public sealed partial class DetailedTimelineUI
{
    private const int Rows = 4;
    private const int MostEndMarks = 9;

    private static bool IsEditingLyrics => GameStates.LyricEditor.IsActive();

    /// <summary>
    /// A value here implies that frameInfo.trackData is set; the methods below rely on that where
    /// they use it unchecked.
    /// </summary>
    private PlayableLyricData? LyricData =>
        IsEditingLyrics && frameInfo.trackData?.TrackDataSections.GetFirstElementOrDefault().lyricData is { Phrases.Count: > 0 } data ? data : null;

    /// <summary>From the middle row.</summary>
    public float GetYPosForSyllableIndex(int syllableIndex) =>
        (0.3f - syllableIndex.Repeat(Rows) / (Rows - 1f) * 0.6f) * frameInfo.guiHeight;

    private void AddLyrics()
    {
        if (LyricData is not { } lyrics) return;
        foreach (var i in lyrics.GetPhrasesForTickRange(frameInfo.drawTickRange))
        {
            var syllables = lyrics.Phrases[i].Syllables;
            // The index counts from the phrase's start, hidden syllables included, so a syllable
            // keeps its row while the window moves. For a height of 100 the rows lie at 30, 10,
            // -10 and -30, then again at 30.
            for (var j = 0; j < syllables.Count; j++)
                if (syllables[j].TickRange.IntersectsWith(frameInfo.drawTickRange)) AddSyllable(syllables[j], GetYPosForSyllableIndex(j));
        }
    }

    private void AddSyllable(in PlayableSyllable syllable, float yPos)
    {
        var isSelected = IsEventSelected(syllable.EventIndex);
        var color = Color.White.WithAlpha(syllable.EventIndex < 0 ? 0.2f : isSelected ? 1f : 0.5f);
        var start = GetXPositionForTick(syllable.TickRange.min);
        AddMark(start, isSelected, yPos, color);
        var (bottom, height) = (frameInfo.position.Y + yPos, frameInfo.guiHeight);
        // The bar fills a fifth of the height, less than the marks at its ends: with height 100
        // and yPos 30 it reaches from 70 to 90.
        AddQuad(start, GetXPositionForTick(syllable.TickRange.max), bottom + 0.4f * height, bottom + 0.6f * height, color * 0.75f);
        if (syllable.EventIndex >= 0) AddEnds(syllable.EventIndex, yPos);
    }

    /// <summary>The first end counts; more than one is a mistake.</summary>
    private void AddEnds(int eventIndex, float yPos)
    {
        var track = frameInfo.trackData!;
        var clip = track.GetIndividualClipInfoRefForIndex(0);
        if (!clip.TryGetLoadedAsset(out var clipInfo) || clipInfo.lyrics is not { } lyrics) return;
        // End events directly follow the event of their syllable, so the walk stops at the first
        // event of another type.
        for (var i = 1; i <= MostEndMarks; i++)
        {
            var end = lyrics.events.GetElementOrDefault(eventIndex + i);
            if (end.type != SerializedLyricData.ClipEvent.EventType.SyllableEnd) return;
            var isSelected = IsEventSelected(eventIndex + i);
            var color = (i == 1 ? Color.White : new Color(1f, 0f, 0f)).WithAlpha(isSelected ? 1f : 0.5f);
            // Events are timed within the clip, so their time is converted to the track's before
            // it gets a position.
            AddMark(GetXPositionForTick(track.GetTrackTimeForClipTime(clip, end.Tick.ToSeconds()).ToTrackTick()), isSelected, yPos, color);
        }
    }

    private void AddMark(float x, bool isSelected, float yPos, Color color)
    {
        var (bottom, height) = (frameInfo.position.Y + yPos, frameInfo.guiHeight);
        AddLine(x, isSelected ? 8f : 4f, bottom + 0.25f * height, bottom + 0.75f * height, color);
    }

    private void AddLyricText()
    {
        if (lyricsTextBar.Alive() is not { } textBar) return;
        // Runs without lyrics too: placing nothing between start and end hides the old words when
        // editing stops.
        textBar.StartPlacingText();
        if (LyricData is { } lyrics)
            foreach (var i in lyrics.GetPhrasesForTickRange(frameInfo.drawTickRange)) AddPhraseText(textBar, lyrics.Phrases[i]);
        textBar.EndPlacingText();
    }

    private void AddPhraseText(DetailedTimelineTextBar textBar, in PlayableLyricData.Phrase phrase)
    {
        const float width = 1000f;
        for (var i = 0; i < phrase.Syllables.Count; i++)
        {
            var syllable = phrase.Syllables[i];
            // Skips rather than filters beforehand, because i also chooses the row and must match
            // the one in AddLyrics.
            if (!syllable.TickRange.IntersectsWith(frameInfo.drawTickRange)) continue;
            // While the words are typed, the syllables may still be those of a longer text.
            var range = syllable.TextRange.Clamp(new IntRange(0, phrase.Text.Length));
            var alpha = syllable.EventIndex < 0 ? 0.2f : IsEventSelected(syllable.EventIndex) ? 1f : 0.75f;
            textBar.AddText(phrase.Text.AsSpan(range.min, range.Length), GetXPositionForTick(syllable.TickRange.min),
                Color.White.WithAlpha(alpha), width, GetYPosForSyllableIndex(i));
        }
    }

    private bool IsEventSelected(int eventIndex) => frameInfo.trackData!.LyricEventIsSelected.IsIndexSelected(eventIndex);
}

/*
 * Turns the shown stretch of the track into vertical lines and bar numbers, all from frameInfo,
 * which must be filled before. AddBarQuadsForTrack walks from tick to tick with the step from
 * GetLineStep and the colors from FadeCrowdedLines. AddBarTextsForTrack works apart from it, in
 * whole bars, and fills the text bars for lyrics and numbers.
 */
namespace Zelk.Editor;

/// <summary>Lines of bars, beats and the steps between them, and the numbers of the bars.</summary>
public sealed partial class DetailedTimelineUI
{
    private const int MostLines = 2048;
    private const float LargestStep = 0.25f, SmallestStep = 1f / 64f;
    private const float UnitsPerNumber = 50f;

    /// <summary>Lines that stand closer than so many pixels fade: else they would be all that one sees.</summary>
    private const float RoomForLine = 9f;

    private void AddBarQuadsForTrack()
    {
        if (frameInfo.trackData is not { } track) return;
        var step = GetLineStep(track);
        var end = track.GetTickAtTime(GetDrawnEnd(track)).CeilToInt();
        IndexedPosition tick = Math.Max(track.GetTickAtTime(frameInfo.drawTickRange.min.ToSeconds()).FloorToInt(), 0);
        var (bottom, top) = (frameInfo.position.Y, frameInfo.position.Y + frameInfo.guiHeight);
        var (barColor, tickColor, subtickColor) = FadeCrowdedLines(track, step);
        for (var i = 0; i < MostLines && tick < end; i++)
        {
            var time = track.GetTimeForTick(tick);
            // The step is in whole notes, so the signature at each line decides its ticks: 1/16
            // with a tick length of 1/4 is 0.25 ticks.
            var ticks = step / track.GetTimeSignatureAtTime(time).tickLength.AsFloat;
            var x = GetXPositionForTick(time.ToTrackTick());
            // A bar's start is also a whole tick, so bars are tested first.
            if (track.GetBarAtTime(time).IsCloseToIndex()) AddLine(x, barLineWidth, bottom, top, barColor);
            else if (tick.IsCloseToIndex()) AddLine(x, tickLineWidth, bottom, top, tickColor);
            else AddLine(x, subtickLineWidth, bottom, top, subtickColor);
            tick += ticks;
            // Small errors would add up.
            if (tick.IsCloseToIndex()) tick = tick.RoundToInt();
        }
    }

    private void AddBarTextsForTrack()
    {
        // Comes before the check below, so that lyrics are updated even without a bar for numbers.
        AddLyricText();
        if (detailedTimelineTextBar.Alive() is not { } textBar || frameInfo.trackData is not { } track) return;
        var first = track.GetBarAtTime(frameInfo.drawTickRange.min.ToSeconds()).FloorToInt();
        var second = track.GetBarAtTime(track.GetTimeAtBar(first) + 2f * frameInfo.zoom);
        // Aims at one number per 50 units: 60 bars over a width of 1000 leave room for 20, so the
        // step is 3.
        var step = Math.Max(((second - first).AsDouble / (frameInfo.guiWidth / UnitsPerNumber)).RoundToInt(), 1);
        var lastBar = track.GetBarAtTime(track.SoundEndTime).RoundToInt();
        // Round numbers are those that one reads: they count from the music's first bar.
        var lead = track.LeadOfMusic.Bars;
        // With a lead of 2, first bar 7 and step 4, this gives bar 6, which is labelled 4.
        var low = Math.Min((first - lead).RoundedFloor(step) + lead, lastBar);
        var high = Math.Min((second + 1.5f).CeilToInt().RoundedCeil(step), lastBar);

        textBar.StartPlacingText();
        // A negative start moves up by whole steps, which keeps the labels round: -2 with step 4
        // becomes 2.
        for (var bar = low < 0 ? low.Repeat(step) : low; bar <= Math.Max(high, 0); bar += step)
            textBar.AddText(StringUtils.GetTextForNumberBelow1000(bar - lead), GetXPositionForTick(track.GetTimeAtBar(bar).ToTrackTick()),
                barNumberColor, frameInfo.guiWidth, 0f);
        textBar.EndPlacingText();
    }

    /// <summary>From line to line, in whole notes: the step of the cursor, unless there would be too many.</summary>
    private float GetLineStep(PlayableTrackData track)
    {
        var step = frameInfo.trackEditor!.Quantization;
        var start = track.GetTimeAtBar(track.GetBarAtTime(frameInfo.drawTickRange.min.ToSeconds()).FloorToInt());
        var beats = IndexedPosition.Delta(track.GetBeatAtTime(start + 2f * frameInfo.zoom), track.GetBeatAtTime(start));
        // Counts the lines in units of 1024: 256 beats at a step of 1/64 make 4096 lines, a
        // surplus of 4, and the step grows to 1/16.
        var surplus = (beats / (step * 4f) / 1024f).RoundToInt();
        if (surplus >= 2) step *= BitOperations.RoundUpToPowerOf2((uint)surplus);
        return float.IsNaN(step) ? LargestStep : step.Clamp(SmallestStep, LargestStep);
    }

    private (Color bar, Color tick, Color subtick) FadeCrowdedLines(PlayableTrackData track, float step)
    {
        // Spacing is measured once, at the current time, so all lines of a kind fade alike. A tick
        // of 0.5 s in a window of 100 s and 900 pixels takes 4.5 pixels, half of RoomForLine, and
        // gets half its alpha.
        var time = frameInfo.currentTrackTick.ToSeconds();
        var signature = track.GetTimeSignatureAtTime(time);
        var pixelsPerTick = (float)(track.GetTimeForTick(track.GetTickAtTime(time) + 1) - time) / (2f * frameInfo.zoom) *
            frameInfo.guiWidth / frameInfo.pixelWidth;
        return (Fade(barLineColor, signature.ticksPerBar), Fade(tickLineColor, 1f), Fade(subtickLineColor, step / signature.tickLength.AsFloat));

        Color Fade(Color color, float ticks) => color.WithAlpha(color.a * (pixelsPerTick * ticks / RoomForLine).Clamp01());
    }

    private double GetDrawnEnd(PlayableTrackData track)
    {
        var end = frameInfo.drawTickRange.max.ToSeconds();
        return track.SoundEndTime < end ? track.SoundEndTime : end;
    }
}

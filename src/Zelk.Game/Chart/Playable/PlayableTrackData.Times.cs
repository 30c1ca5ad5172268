namespace Zelk.Chart;

public sealed partial class PlayableTrackData
{
    public double GetTimeForBeat(IndexedPosition beat) => Beats.GetTimeAtBeat(beat);

    public IndexedPosition GetBeatAtTime(double time) => Beats.GetBeatAtTime(time);

    public TimeSignatureSegment GetTimeSignatureAtTime(double time) => TimeWrappers.GetTimeSignatureAtTime(this, time);

    /// <summary>In ticks of the time signature.</summary>
    public IndexedPosition GetTickAtTime(double time) => TimeWrappers.GetTickAtTime(this, time);

    public double GetTimeForTick(IndexedPosition tick) => TimeWrappers.GetTimeForTick(this, tick);

    public TrackTick GetTrackTickOffsetByBeats(TrackTick tick, float beatOffset) =>
        this.GetTimeOffsetByBeats(tick.ToSeconds(), beatOffset).ToTrackTick();

    /// <summary>
    /// How much earlier the track begins than its music. Who edits reads times and bars of the music, the same while they set
    /// notes as while they time the song.
    /// </summary>
    public (double Time, int Bars) LeadOfMusic
    {
        get
        {
            var first = ClipSections.GetFirstElementOrDefault();
            return (first.StartTrackTimeNoTransition - first.StartClipTimeNoTransition, first.startingTrackBar - first.startingClipBar);
        }
    }

    /// <summary>Whether a tick of the time signature is the first of its bar.</summary>
    public bool IsStrongTick(int tick)
    {
        var signature = TimeSignatureSegments.GetSignatureAtTick(tick);
        return signature.ticksPerBar >= 1 && (tick - signature.startingTick) % signature.ticksPerBar == 0;
    }
}

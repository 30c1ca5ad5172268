namespace GameSystems.TrackPlayback;

public sealed partial class TrackOutputStream
{
    /// <summary>The place of one chunk frame in a ring, as a job holds it.</summary>
    public readonly struct OutputSlot(TrackOutputStream stream, int claim, long chunkFrame)
    {
        /// <summary>False once the slot is wanted for something else: the job has nothing to do then.</summary>
        public bool IsWanted => stream.IsCurrent(claim, chunkFrame);

        public Span<float> Floats => stream.GetFloats(chunkFrame);

        internal void MarkLoaded() => stream.MarkLoaded(claim, chunkFrame);
    }

    /// <summary>The last job of a chunk frame.</summary>
    private struct DoneSamplingJob : IJob
    {
        public OutputSlot Output;

        public readonly void Run() => Output.MarkLoaded();
    }
}

namespace GameSystems.TrackPlayback;

public sealed partial class TrackPlaybackHandle
{
    private const int RoomForSamples = 256;

    /// <summary>By the number of the chunk frame.</summary>
    internal readonly GrowingList<QueuedGlobalFrame> queuedFrames = new();

    /// <summary>By a running number.</summary>
    internal readonly GrowingList<FramedSampleAndState> frameSamplesQueue = new(RoomForSamples);

    private void ClearQueues()
    {
        queuedFrames.Clear();
        frameSamplesQueue.Clear();
    }

    /// <summary>A chunk frame of the output that the owner was asked about.</summary>
    internal struct QueuedGlobalFrame
    {
        /// <summary>How many of its samples are on their way into the output.</summary>
        public int samplesComplete;

        /// <summary>Its samples in the queue of samples.</summary>
        public IntRange frameSampleRange;

        /// <summary>Not set in the default value, which stands for a frame that nobody was asked about yet.</summary>
        public bool hasQueued;
    }

    /// <summary>A piece of a song that goes into a chunk frame.</summary>
    internal struct FramedSampleAndState
    {
        public bool hasStartedSampling;
        public LoadedClipHandle clipHandle;
        public FloatRange volume;
        public IntRange sampleRange;

        /// <summary>The chunks of the song that may be read for it, with room for the stretching.</summary>
        public readonly IntRange SampleChunks
        {
            get
            {
                const int size = TrackPlaybackSystem.ChunkSize;
                var range = sampleRange.Sanitized;
                if (range.Length == 0) return default;
                var chunks = (range.Length + size - 1) / size;
                return new IntRange(range.min / size - 2 * chunks, range.max / size + 3 * chunks)
                    .Clamp(IntRange.FromCount(clipHandle.TotalChunkCount));
            }
        }

        /// <summary>There is nothing to wait for: the song can't be played, or has nothing there.</summary>
        public readonly bool IsSilent => clipHandle.State == LoadedClipHandle.LoadState.FailedToLoad ||
            (clipHandle.State == LoadedClipHandle.LoadState.Loaded && SampleChunks.Length <= 0);
    }
}

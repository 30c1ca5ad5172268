namespace GameSystems.TrackPlayback;

public sealed partial class TrackPlaybackSystem
{
    private const int FramesBehind = 3;
    private const int FramesAhead = 20;
    private const int MostNewFrames = 10;
    private const double FastestWindow = 4.0;

    // Owners are asked in output frames, which must not overflow.
    private const int LastFrame = int.MaxValue / ChunkSize;

    // Frames of a song may differ by so many from those of a chunk and are still taken one by one.
    private const int UnstretchedTolerance = 2;

    // All jobs that write into any output, one after the other.
    private JobHandle _allOutputJobs;

    /// <summary>Waits until everything that was scheduled is in the output, for who renders without a device.</summary>
    public void CompleteOutput() => _allOutputJobs.Complete();

    /// <summary>Gives up memory that songs have not needed for a while. It may wait for a job: nobody should see that.</summary>
    public void ForgetUnused()
    {
        CompleteOutput();
        StretchApi.ForgetUnused();
    }

    /// <summary>Brings every handle's output as far ahead of its clock as the decoded songs allow.</summary>
    private void ScheduleOutput(ChunkCache cache)
    {
        cache.FinishChunks();
        var latency = (GetLatencyValue()?.Value ?? 0) / 1000.0;
        foreach (var handle in _playbackHandles)
            if (handle.IsActive)
            {
                var mix = handle.GetOrTakeMix();
                mix.InValues = GetInValues(handle, latency);
                mix.SetupForHandle(handle);
                QueueFrames(cache, handle);
            }
            else handle.ClearQueuedFrames();
        foreach (var handle in _playbackHandles) SampleFrames(cache, handle);
        cache.RequestChunks();
        ReleaseUnwantedClips();
    }

    private TrackOutputMix.DspInValues GetInValues(TrackPlaybackHandle handle, double latency)
    {
        var volume = handle.Volume * AudioOutput.ListenerVolume;
        return new TrackOutputMix.DspInValues
        {
            LatencyOffset = handle.DisableLatency ? 0.0 : latency,
            Pitch = handle.Pitch,
            MusicVolume = MusicVolume * volume,
            SfxVolume = SfxVolume * volume,
            Hits = handle.Hits,
            FilterRange = handle.FilterRange.RoundToInt(),
        };
    }

    /// <summary>
    /// The chunk frames around the clock that shall be ready: many ahead, some behind, more of both when it goes fast, and
    /// never more than the ring holds.
    /// </summary>
    private static IntRange GetWindow(TrackPlaybackHandle handle)
    {
        var speed = (int)Math.Round(Math.Abs(handle.Pitch).Clamp(1.0, FastestWindow));
        var direction = handle.Pitch > 0 ? 1 : handle.Pitch < 0 ? -1 : 0;
        var behind = FramesBehind * speed;
        var ahead = Math.Min(FramesAhead * speed, TrackOutputStream.TotalCachedOutputChunks - behind);
        var current = (long)Math.Max(0, DspState.GetChunkFrameForDspTime(handle.GetCurrentTime()));
        long from = current - behind * direction, to = current + ahead * direction;
        return new IntRange(
            (int)Math.Min(from, to).Clamp(0L, LastFrame), (int)Math.Max(from, to).Clamp(0L, LastFrame));
    }

    private void QueueFrames(ChunkCache cache, TrackPlaybackHandle handle)
    {
        var window = GetWindow(handle);
        handle.ForgetOutdatedFrames();
        handle.queuedFrames.RemoveOutsideOfRange(window);
        var samplesInUse = new IntRange(int.MaxValue, int.MinValue);
        var newFrames = 0;
        foreach (var frame in window.GetEnumerator(handle.Pitch < 0 ? -1 : 1))
        {
            var queued = handle.queuedFrames.GetElementOrDefault(frame);
            if (!queued.hasQueued && newFrames < MostNewFrames)
            {
                queued = FillFrame(cache, handle, frame);
                newFrames++;
            }
            samplesInUse.min = Math.Min(samplesInUse.min, queued.frameSampleRange.min);
            samplesInUse.max = Math.Max(samplesInUse.max, queued.frameSampleRange.max);
        }
        handle.frameSamplesQueue.RemoveOutsideOfRange(samplesInUse);
    }

    /// <summary>Asks the owner what sounds in a chunk frame.</summary>
    private TrackPlaybackHandle.QueuedGlobalFrame FillFrame(ChunkCache cache, TrackPlaybackHandle handle, int frame)
    {
        var next = handle.frameSamplesQueue.GetIndexRange().max;
        var queued = new TrackPlaybackHandle.QueuedGlobalFrame { frameSampleRange = new IntRange(next), hasQueued = true };
        using var samples = ListPool<TrackPlaybackHandle.FrameSample>.GetBorrowBlock();
        using var preloaded = ListPool<PreloadedSampleRange>.GetBorrowBlock();
        handle.OnFillFrameCallback?.Invoke(IntRange.FromStartAndCount(frame * ChunkSize, ChunkSize), samples.List);
        foreach (var sample in samples.List)
        {
            if (sample.preloadedClip.Alive() is { } clip)
            {
                preloaded.List.Add(new PreloadedSampleRange(sample.volume.Center, sample.sampleRange.min, clip));
                continue;
            }
            if (GetLoadedClipHandle(sample.clip) is not { } song) continue;
            var queuedSample = new TrackPlaybackHandle.FramedSampleAndState
            {
                clipHandle = song,
                volume = sample.volume,
                sampleRange = sample.sampleRange,
            };
            handle.frameSamplesQueue.Add(queuedSample);
            queued.frameSampleRange.max++;
            MarkClipWanted(song);
            foreach (var chunk in queuedSample.SampleChunks) cache.ClaimChunk(song, chunk);
        }

        // It may still hold what the owner answered before.
        handle.OutputStream.ForgetChunk(frame);
        var output = handle.OutputStream.ClaimOutputFloatsForGlobalFrame(frame);
        _allOutputJobs = Jobs.Schedule(new ClearSamplesJob { Output = output }, _allOutputJobs);
        handle.OutputStream.QueuePreloadedSample(preloaded.List, frame);
        // Silence is ready at once. Were it waited for, the music after it would have to fade in.
        if (queued.frameSampleRange.Length == 0) handle.OutputStream.FinaliseSampling(frame, ref _allOutputJobs);
        handle.queuedFrames.SetActiveElement(frame, queued);
        return queued;
    }

    /// <summary>
    /// Puts into the output what is decoded by now, in the order in which it will be heard. A frame never begins before
    /// the one that is heard earlier has all that it needs.
    /// </summary>
    private void SampleFrames(ChunkCache cache, TrackPlaybackHandle handle)
    {
        foreach (var index in handle.frameSamplesQueue.GetIndexRange())
            MarkClipWanted(handle.frameSamplesQueue[index].clipHandle);
        var waiting = 0;
        foreach (var frame in handle.queuedFrames.GetIndexRange().GetEnumerator(handle.Pitch < 0 ? -1 : 1))
        {
            ref var queued = ref handle.queuedFrames[frame];
            if (queued.samplesComplete >= queued.frameSampleRange.Length) continue;
            foreach (var index in queued.frameSampleRange)
            {
                ref var sample = ref handle.frameSamplesQueue[index];
                if (sample.hasStartedSampling || !(sample.IsSilent || IsReady(cache, sample)) || waiting > 0) continue;
                sample.hasStartedSampling = true;
                if (!sample.IsSilent) ScheduleSampling(cache, handle, frame, sample);
                queued.samplesComplete++;
            }
            if (waiting == 0 && queued.samplesComplete >= queued.frameSampleRange.Length)
                handle.OutputStream.FinaliseSampling(frame, ref _allOutputJobs);
            // The next frames only ask for their chunks: one by one these would come too late for a fast song.
            else if (++waiting >= MostNewFrames) return;
        }
    }

    /// <summary>Asks for all chunks, also when the first isn't there: so they are decoded together.</summary>
    private static bool IsReady(ChunkCache cache, in TrackPlaybackHandle.FramedSampleAndState sample)
    {
        var isReady = sample.clipHandle.State == LoadedClipHandle.LoadState.Loaded;
        foreach (var chunk in sample.SampleChunks)
            if (cache.ClaimChunk(sample.clipHandle, chunk) == ChunkCache.NotReady) isReady = false;
        return isReady;
    }

    private void ScheduleSampling(
        ChunkCache cache, TrackPlaybackHandle handle, int frame, in TrackPlaybackHandle.FramedSampleAndState sample)
    {
        var output = handle.OutputStream.ClaimOutputFloatsForGlobalFrame(frame);
        var song = new SongView(cache.CachedFloats, sample.clipHandle.LoadedChunks);
        _allOutputJobs = Math.Abs(sample.sampleRange.Length - ChunkSize) > UnstretchedTolerance
            ? Jobs.Schedule(
                new SampleChunkJob
                {
                    Output = output, Song = song, ClipKey = sample.clipHandle.clipCacheIndex,
                    VolumeRange = sample.volume, SampleRange = sample.sampleRange,
                }, _allOutputJobs)
            : Jobs.Schedule(
                new SampleChunkSimpleJob
                {
                    Output = output, Song = song, VolumeRange = sample.volume, SampleStart = sample.sampleRange.min,
                }, _allOutputJobs);
    }
}

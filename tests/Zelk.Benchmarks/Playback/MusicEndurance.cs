using System.Diagnostics;
using SDL;

namespace Zelk.Benchmarks.Playback;

/// <summary>
/// Plays song after song on a device that only keeps time, while other threads want all processor cores for themselves,
/// and counts what a player would have heard of it.
/// </summary>
public static class MusicEndurance
{
    private const int SecondsPerSong = 30;

    public static void Run(int seconds, int busyThreads)
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        var jukebox = new Jukebox();
        using var end = new CancellationTokenSource();
        for (var i = 0; i < busyThreads; i++) new Thread(() => KeepBusy(end.Token)) { IsBackground = true }.Start();

        AudioOutput.Open();
        int unready = 0, frames = 0;
        var allocated = 0L;
        var longestFrame = TimeSpan.Zero;
        for (var song = 0; song * SecondsPerSong < seconds; song++)
        {
            var handle = jukebox.Play(song);
            // As a play does: the music begins while its first notes are still on their way.
            handle.SetMusicPlaybackTime(-1.0);
            var unreadyAtStart = 0;
            for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds < SecondsPerSong;)
            {
                var frame = Stopwatch.GetTimestamp();
                var before = GC.GetAllocatedBytesForCurrentThread();
                FrameLoop.RunFrame();
                allocated += GC.GetAllocatedBytesForCurrentThread() - before;
                frames++;
                Thread.Sleep(15);
                if (Stopwatch.GetElapsedTime(frame) > longestFrame) longestFrame = Stopwatch.GetElapsedTime(frame);
                if (handle.GetCurrentTime() < 0.0) unreadyAtStart = handle.UnreadyBlocks;
            }
            unready += handle.UnreadyBlocks - unreadyAtStart;
            jukebox.Stop(handle);
        }
        end.Cancel();
        Console.WriteLine($"{AudioOutput.Clock:0} s played with {busyThreads} busy threads on {Environment.ProcessorCount} cores, " +
            $"longest frame {longestFrame.TotalMilliseconds:0} ms: {unready} blocks without their music, " +
            $"{AudioOutput.LateWakeUps} late wake-ups, {allocated / frames} bytes allocated in a frame.");
        AudioOutput.Close();
    }

    private static void KeepBusy(CancellationToken end)
    {
        while (!end.IsCancellationRequested) GC.KeepAlive(new byte[1000]);
    }
}

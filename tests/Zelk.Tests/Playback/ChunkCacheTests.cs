/*
 * Drives a ChunkCache with room for four chunks by hand and checks which chunk gives up its slot
 * and how a shortage is reported. A claim gives the slot of a chunk that is there, and otherwise a
 * negative value. Claims count as use in the current CurrentUpdateFrame, so the tests set that
 * number themselves.
 */
using Zelk.Tests.Audio;

namespace Zelk.Tests.Playback;

public sealed class ChunkCacheTests
{
    [Fact]
    public void The_chunk_that_was_wanted_least_recently_makes_room()
    {
        using var music = new MusicHost();
        var (song, samples) = music.AddSong("tones", TestSignals.Tones(2));
        var clip = music.System.GetLoadedClipHandle(song)!;
        clip.AddReference();
        var cache = new ChunkCache(4, [clip]);
        // Claimed before the song is decoded, so there is nothing to load from yet.
        Assert.Equal(ChunkCache.NotReady, cache.ClaimChunk(clip, 0));
        music.WaitFor(song);

        Assert.Equal(ChunkCache.OutsideClip, cache.ClaimChunk(clip, -1));
        Assert.Equal(ChunkCache.OutsideClip, cache.ClaimChunk(clip, clip.TotalChunkCount));
        // Chunk 0 is claimed twice but gets only one slot. Slots go out in the order of claiming,
        // so 3, 0, 1 and 2 get slots 0 to 3, as the next line finds.
        Assert.Equal([-1, -1, -1, -1, -1], Claim(3, 0, 1, 2, 0));
        Assert.Equal([0, 1, 2, 3], Claim(3, 0, 1, 2));
        // LoadedChunks gives the slot of a chunk. Chunk 0 sits in slot 1, so its samples begin one
        // FloatsPerChunk into the cache.
        for (var chunk = 0; chunk < 4; chunk++)
            Assert.Equal(
                samples.AsSpan(chunk * TrackPlaybackSystem.FloatsPerChunk, TrackPlaybackSystem.FloatsPerChunk),
                cache.CachedFloats.AsSpan(clip.LoadedChunks[chunk] * TrackPlaybackSystem.FloatsPerChunk, TrackPlaybackSystem.FloatsPerChunk));

        // Chunk 3 was wanted before all others: 4 takes its place.
        Assert.Equal([-1], Claim(4));
        // Chunk 4 now has slot 0, which was chunk 3's, while the others kept theirs.
        Assert.Equal([0, 1, 2, 3], Claim(4, 0, 1, 2));
        Assert.Equal([-1], Claim(3));

        // Plays one round of the cache: a new frame, claims, requests, and then a finish three
        // frames later that waits for the loading. ToArray matters, since Select is lazy and the
        // claims must be made before RequestChunks.
        int[] Claim(params int[] chunks)
        {
            cache.CurrentUpdateFrame++;
            cache.FinishChunks();
            var claimed = chunks.Select(chunk => cache.ClaimChunk(clip, chunk)).ToArray();
            cache.RequestChunks();
            // One that takes long is waited for.
            cache.CurrentUpdateFrame += 3;
            cache.FinishChunks();
            return claimed;
        }
    }

    [Fact]
    public void A_cache_that_is_too_small_is_told_once()
    {
        using var music = new MusicHost();
        var (song, _) = music.AddSong("tones", TestSignals.Tones(2));
        var clip = music.System.GetLoadedClipHandle(song)!;
        clip.AddReference();
        music.WaitFor(song);
        var told = 0;
        void Count(LogLevel level, string text) => told += text.Contains("too few") ? 1 : 0;
        Log.Written += Count;
        var cache = new ChunkCache(4, [clip]) { CurrentUpdateFrame = 1 };
        for (var chunk = 0; chunk < 4; chunk++) cache.ClaimChunk(clip, chunk);
        Assert.Equal(0, told);
        // All four slots were claimed in this same frame, so none can be given up. Four claims
        // fail, but the message may come only once.
        for (var chunk = 4; chunk < 8; chunk++) Assert.Equal(ChunkCache.NotReady, cache.ClaimChunk(clip, chunk));
        Log.Written -= Count;
        Assert.Equal(1, told);
    }
}

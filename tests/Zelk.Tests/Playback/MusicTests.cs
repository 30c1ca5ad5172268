using Zelk.Tests.Audio;

namespace Zelk.Tests.Playback;

public sealed class MusicTests
{
    private const float Inaudible = 1e-4f;

    [Fact]
    public void A_song_is_heard_as_it_was_decoded_from_its_start_across_a_pause_and_after_a_seek()
    {
        using var music = new MusicHost();
        var (reference, samples) = music.AddSong("tones", TestSignals.Tones(20));
        var handle = music.Play(reference, from: -0.5);
        music.WaitFor(reference);
        music.Host.Sound.Listen();
        music.Step(300);
        AssertHeard(music, samples, -24_000);

        handle.PausePlayingMusic();
        var time = handle.GetCurrentTime();
        music.Step(5);
        Assert.Equal(time, handle.GetCurrentTime());
        handle.StartPlayingMusic();
        music.Step();
        music.Host.Sound.Listen();
        music.Step(120);
        AssertHeard(music, samples, (int)Math.Ceiling(time * 48_000));

        handle.SetMusicPlaybackTime(15.0);
        music.WaitFor(reference);
        music.Host.Sound.Listen();
        music.Step(120);
        AssertHeard(music, samples, 15 * 48_000, skipped: 1000);
    }

    /// <param name="skipped">Frames in which something else dies away.</param>
    private static void AssertHeard(MusicHost music, float[] samples, int firstFrame, int skipped = 0)
    {
        var heard = music.Host.Sound.Heard;
        Assert.True(heard.Count > 100_000);
        for (var i = skipped * 2; i < heard.Count; i++)
        {
            var at = firstFrame * 2 + i;
            Assert.Equal(at >= 0 && at < samples.Length ? samples[at] : 0f, heard[i], Inaudible);
        }
    }
}

/*
 * Follows songs from their decoded samples to the output and checks that each is heard at the
 * right place, without gaps or steps. A handle's callback is asked for a range of the timeline and
 * names the clips, with the range of each clip's own samples that belongs there. Where the speed
 * is unchanged, AssertHeard compares sample by sample. Stretched music no longer matches its
 * source that way, so MeasureFrequency, FindCentre or the shape of a pure tone judge it instead.
 */
using Zelk.Tests.Audio;

namespace Zelk.Tests.Playback;

public sealed class MusicTests
{
    private const float Inaudible = 1e-4f;
    private const int Rate = TrackPlaybackSystem.OutputFrequency;

    [Fact]
    public void A_song_is_heard_as_it_was_decoded_from_its_start_across_a_pause_and_after_a_seek()
    {
        using var music = new MusicHost();
        var (reference, samples) = music.AddSong("tones", TestSignals.Tones(20));
        // Starting half a second before the song gives silence first, so AssertHeard is told that
        // the first frame heard is -Rate / 2.
        var handle = music.Play(reference, from: -0.5);
        music.WaitFor(reference);
        music.Host.Sound.Listen();
        music.Step(300);
        AssertHeard(music, samples, -Rate / 2);

        handle.PausePlayingMusic();
        var time = handle.GetCurrentTime();
        music.Step(5);
        Assert.Equal(time, handle.GetCurrentTime());
        handle.StartPlayingMusic();
        music.Step();
        music.Host.Sound.Listen();
        music.Step(120);
        // The paused time can lie between two frames, so it is rounded up to a whole one. The
        // first block is left out because the music comes in there.
        AssertHeard(music, samples, (int)Math.Ceiling(time * Rate), skipped: AudioOutput.BlockFrames);

        handle.SetMusicPlaybackTime(15.0);
        // Lets the chunks at the new place load while time stands still, so the wait itself moves
        // nothing on.
        music.WaitFor(reference);
        music.Host.Sound.Listen();
        music.Step(120);
        AssertHeard(music, samples, 15 * Rate, skipped: 1000);
    }

    [Theory]
    [InlineData(0.97)]
    [InlineData(3.3)]
    public void Another_pitch_leaves_no_step_between_blocks(double pitch)
    {
        using var music = new MusicHost();
        var (song, samples) = music.AddSong("tones", TestSignals.Tones(20));
        var handle = music.Play(song, from: 0.0);
        handle.Pitch = pitch;
        music.WaitFor(song);
        music.Host.Sound.Listen();
        music.Step(200);
        var heard = music.Host.Sound.Heard;
        for (var i = 0; i < heard.Count / 2; i++)
        {
            // At a pitch of 3.3, output frame 3 lies at 9.9 in the song. The expected value is
            // then nine tenths of the way from sample 9 to sample 10.
            var frame = (int)(i * pitch);
            float here = samples[2 * frame], next = samples[2 * frame + 2];
            Assert.Equal(here + (next - here) * (float)(i * pitch - frame), heard[2 * i], Inaudible);
        }
    }

    [Theory]
    [InlineData(0.75)]
    [InlineData(1.5)]
    public void Another_speed_keeps_the_pitch_and_the_moment_of_each_click(double speed)
    {
        using var music = new MusicHost();
        // The two sides test different things: the steady tone on the left shows the pitch, and a
        // click of 1 ms each half second on the right shows the time.
        var (song, _) = music.AddSong("both", TestSignals.Make(12, 2, Rate, static (t, channel) => channel == 0
            ? TestSignals.Sine(t, 1000)
            : t % 0.5 is >= 0.25 and < 0.251 ? 0.9f : 0f));
        music.Play(song, 0.0, speed);
        music.WaitFor(song);
        music.Host.Sound.Listen();
        music.Step(350);
        var heard = music.Host.Sound.Heard;

        Assert.Equal(1000, MeasureFrequency(heard, from: Rate, frames: 4 * Rate), 1.0);
        // At a speed of 0.75 the click at 0.25 s is heard at 0.333 s. Clicks stay at least a third
        // of a second apart, so a window of 0.1 s to each side holds only one. Its centre lies
        // half a millisecond or so after its start, well within the tolerance.
        for (var click = 0.25; click / speed < 5.0; click += 0.5)
            Assert.Equal(click / speed, FindCentre(heard, click / speed - 0.1, click / speed + 0.1), 0.005);
    }

    [Fact]
    public void One_song_that_cant_be_played_silences_no_other()
    {
        using var music = new MusicHost();
        var (song, samples) = music.AddSong("tones", TestSignals.Tones(3));
        var (ended, _) = music.AddSong("short", TestSignals.Tones(0.5));
        // The first has no file at all. The second lasts half a second but is asked for one second
        // further on, so its range is past its end from the beginning. Both come before the good
        // song in the list, which must be heard regardless.
        AudioClipAssetReference[] all = [new() { m_guid = "missing" }, ended, song];
        var handle = music.System.CreatePlaybackHandle((range, list) =>
        {
            foreach (var clip in all)
                list.Add(new() { clip = clip, volume = FloatRange.One, sampleRange = clip == ended ? range + Rate : range });
        });
        handle.StartPlayingMusic();
        foreach (var clip in all) music.WaitFor(clip);
        music.Host.Sound.Listen();
        music.Step(120);
        AssertHeard(music, samples, 0);
        Assert.Contains("missing", Assert.Single(music.Host.Errors));
        music.Host.ExpectErrors();
    }

    [Fact]
    public void A_song_that_comes_after_silence_is_heard_from_its_first_sample()
    {
        // The extra 100 frames make the song begin within a chunk and not at its edge.
        const int start = 5 * TrackPlaybackSystem.ChunkSize + 100;
        using var music = new MusicHost();
        var (song, samples) = music.AddSong("tones", TestSignals.Tones(3));
        var handle = music.System.CreatePlaybackHandle((range, list) =>
        {
            // Shifts the range from the timeline to the song's own samples. The chunk in which the
            // song begins gets a range from -100, and those first 100 frames must stay silent.
            if (range.max > start) list.Add(new() { clip = song, volume = FloatRange.One, sampleRange = range + -start });
        });
        handle.StartPlayingMusic();
        music.WaitFor(song);
        music.Host.Sound.Listen();
        music.Step(120);
        AssertHeard(music, samples, -start);
        Assert.Equal(0, handle.UnreadyBlocks);
    }

    [Fact]
    public void A_new_handle_plays_nothing_that_the_last_one_left()
    {
        using var music = new MusicHost();
        var (song, _) = music.AddSong("tones", TestSignals.Tones(5));
        var handle = music.Play(song, from: 0.0);
        music.WaitFor(song);
        music.Step(10);
        music.System.ReleasePlaybackHandle(handle);
        music.Step(10);

        music.Host.Sound.Listen();
        // Without a callback this handle has nothing of its own to play, so any sound at all would
        // come from the one released before.
        music.System.CreatePlaybackHandle(null).StartPlayingMusic();
        music.Step(60);
        Assert.All(music.Host.Sound.Heard, static sample => Assert.Equal(0f, sample));
    }

    [Theory]
    [InlineData(1.0 / 60.0)]
    [InlineData(0.19)]
    public void What_changes_ahead_is_heard_without_a_gap(double frame)
    {
        using var music = new MusicHost();
        var (song, samples) = music.AddSong("tones", TestSignals.Tones(5));
        var volume = 1f;
        var handle = music.System.CreatePlaybackHandle((range, list) => list.Add(
            new() { clip = song, volume = new FloatRange(volume, volume), sampleRange = range }));
        handle.StartPlayingMusic();
        music.WaitFor(song);
        music.Host.Sound.Listen();
        music.Step(60);
        volume = 0f;
        // Chunks prepared ahead still have the old volume. Clearing them makes the engine ask
        // again, and the callback then gives the new one.
        handle.ClearCachedAudio();
        music.Step(seconds: frame);
        music.Step(60);

        var heard = music.Host.Sound.Heard;
        // Walks back over the silence at the end to the last sample that isn't zero.
        var lastSound = heard.Count - 1;
        while (heard[lastSound] == 0f) lastSound--;
        // The volume changed after one second. The old sound may go on for 0.2 seconds more and
        // for as long as the frame in which the change was noticed.
        Assert.InRange(lastSound / 2.0 / Rate, 1.0, 1.2 + frame);
        // What is heard at this moment goes on as it was.
        Assert.Equal(0, (lastSound + 1) / 2 % TrackPlaybackSystem.ChunkSize);
        // Up to its end the old sound must be unchanged: neither faded nor broken off and begun
        // again.
        for (var i = 0; i < lastSound; i++) Assert.Equal(samples[i], heard[i], Inaudible);
    }

    [Theory]
    [InlineData(0.9)]
    [InlineData(1.25)]
    public void A_stretched_song_that_is_asked_for_again_goes_on_without_a_step(double speed)
    {
        const double Frequency = 440;
        using var music = new MusicHost();
        var (song, _) = music.AddSong("tone", TestSignals.Make(8, 2, Rate, static (t, _) => TestSignals.Sine(t, Frequency)));
        var handle = music.Play(song, from: 0.0, speed);
        music.WaitFor(song);
        music.Host.Sound.Listen();
        for (var i = 0; i < 5; i++)
        {
            music.Step(40);
            handle.ClearCachedAudio();
            // What plays is in use.
            music.System.ForgetUnused();
        }

        // Each sample of a pure tone follows from the two before it.
        var heard = music.Host.Sound.Heard;
        // For a tone of steady pitch, next = 2 · cos(w) · here - previous, whatever its loudness
        // or phase; here the factor is about 1.9967. What is left over in the loop is therefore
        // near zero until the tone jumps.
        var turn = (float)(2 * Math.Cos(2 * Math.PI * Frequency / Rate));
        var step = 0f;
        // Starts half a second in and ends early, because each turn reads two frames ahead.
        for (var i = Rate; i < heard.Count - 4; i += 2)
            step = Math.Max(step, Math.Abs(heard[i + 4] - turn * heard[i + 2] + heard[i]));
        Assert.InRange(step, 0f, 0.001f);
    }

    [Fact]
    public void Sounds_play_within_the_music_to_the_frame()
    {
        using var music = new MusicHost();
        // One side only and a constant 1, so what is heard shows the volume directly. It lasts
        // 4800 frames.
        var tick = new AudioClip("tick", TestSignals.Make(0.1, 1, Rate, static (_, _) => 1f));
        var handle = music.System.CreatePlaybackHandle((range, list) =>
        {
            // Told in every chunk in which it sounds.
            if (range.min < 10_000 + tick.Frames && range.max > 10_000)
                list.Add(new() { preloadedClip = tick, volume = new FloatRange(0.2f, 0.4f), sampleRange = new IntRange(10_000) });
        });
        handle.StartPlayingMusic();
        // Three frames pass with the sound off before anything is played. The places below still
        // count from zero.
        music.Host.Sound.IsOn = false;
        music.Step(3);
        music.Host.Sound.IsOn = true;
        music.Host.Sound.Listen();
        music.Step(60);
        var heard = music.Host.Sound.Heard;
        // Expects the middle of the volume range, 0.3, on both sides from frame 10,000 up to but
        // not including 14,800, and silence elsewhere.
        for (var i = 0; i < heard.Count; i++)
            Assert.Equal(i / 2 >= 10_000 && i / 2 < 10_000 + tick.Frames ? 0.3f : 0f, heard[i], 1e-5f);
    }

    /// <param name="skipped">Frames in which the music comes in, or something else dies away.</param>
    private static void AssertHeard(MusicHost music, float[] samples, int firstFrame, int skipped = 0)
    {
        var heard = music.Host.Sound.Heard;
        // Without enough sound the loop would compare little or nothing and pass; more than 90,000
        // samples are over 0.9 seconds.
        Assert.True(heard.Count > 90_000);
        for (var i = skipped * 2; i < heard.Count; i++)
        {
            // Places before the song's start or after its end count as silence, so a negative
            // first frame is allowed.
            var at = firstFrame * 2 + i;
            Assert.Equal(at >= 0 && at < samples.Length ? samples[at] : 0f, heard[i], Inaudible);
        }
    }

    /// <summary>Counts how often the left side rises through zero.</summary>
    private static double MeasureFrequency(IReadOnlyList<float> heard, int from, int frames)
    {
        double first = 0, last = 0;
        // Starts at -1 so that the first crossing only sets the beginning. After that it counts
        // whole turns between the first and the last crossing.
        var turns = -1;
        for (var i = from; i < from + frames; i++)
        {
            float here = heard[2 * i], next = heard[2 * i + 2];
            if (here >= 0 || next < 0) continue;
            // Places the crossing between two frames: from -0.1 to 0.3 it lies a quarter of the
            // way. Without this the result would be bound to whole frames.
            last = i + here / (here - next);
            if (++turns == 0) first = last;
        }
        // Needs at least two crossings, since otherwise the distance divided by is zero.
        return turns * Rate / (last - first);
    }

    /// <summary>Where the energy of the right side has its centre, in seconds.</summary>
    private static double FindCentre(IReadOnlyList<float> heard, double from, double to)
    {
        double sum = 0, weighted = 0;
        for (var i = (int)(from * Rate); i < to * Rate; i++)
        {
            // Squaring makes negative samples count as much as positive ones and lets the click
            // outweigh faint traces around it. Complete silence gives zero by zero, which is no
            // number and fails the caller's comparison.
            double energy = heard[2 * i + 1] * heard[2 * i + 1];
            sum += energy;
            weighted += energy * i;
        }
        return weighted / sum / Rate;
    }
}

/*
 * Plays generated tones through the engine and checks what filters, volume, latency, the hit
 * effect and fading out do to the samples. The usual path is to start a song, let WaitFor decode
 * it while time stands still, call Listen, step frames and read Heard. Heard holds both sides in
 * turn, so frame i is at 2 * i and neighbours on one side are two apart. At 48,000 frames a
 * second, a step of a sixtieth is 800 frames. One test calls AudioOutput.Render itself to choose
 * the block sizes.
 */
using Zelk.Tests.Audio;

namespace Zelk.Tests.Playback;

/// <summary>What a handle's owner can do to the music on its way to the ear.</summary>
public sealed class MixTests
{
    /// <summary>
    /// The largest difference in a sample that still passes, 80 dB below full scale.
    /// </summary>
    private const float Inaudible = 1e-4f;
    private const int Rate = TrackPlaybackSystem.OutputFrequency;

    /// <summary>
    /// The left side carries 100 Hz and the right 4000 Hz; low and high are the parts of each that
    /// should remain. The numbers follow a gentle first-order slope: with an upper limit of 200 Hz,
    /// 100 Hz keeps 1 / √(1 + 0.5²) = 0.894, and a tone right at a limit keeps 0.707. A range of 0
    /// to 0 leaves the music whole, while a reversed one silences it.
    /// </summary>
    [Theory]
    [InlineData(10f, 22_000f, 1f, 1f)]
    [InlineData(0f, 0f, 1f, 1f)]
    [InlineData(20_000f, 22_000f, 0f, 0f)]
    [InlineData(10f, 5f, 0f, 0f)]
    [InlineData(10f, 200f, 0.894f, 0.052f)]
    [InlineData(4000f, 22_000f, 0.025f, 0.707f)]
    public void Filters_take_away_what_lies_outside_their_range(float from, float to, float low, float high)
    {
        using var music = new MusicHost();
        var (song, _) = music.AddSong("sines", TestSignals.Make(3, 2, Rate,
            static (t, channel) => TestSignals.Sine(t, channel == 0 ? 100 : 4000)));
        music.Play(song, from: 0.0).FilterRange = new FloatRange(from, to);
        music.WaitFor(song);
        music.Host.Sound.Listen();
        music.Step(120);
        var heard = music.Host.Sound.Heard;
        Assert.Equal(low, Loudest(0), 0.04f);
        Assert.Equal(high, Loudest(1), 0.04f);

        float Loudest(int channel)
        {
            var loudest = 0f;
            // Starts half a second in, as Rate samples are Rate / 2 frames, so that the filter's
            // onset doesn't count.
            for (var i = Rate; i < heard.Count; i += 2) loudest = Math.Max(loudest, Math.Abs(heard[i + channel]));
            // The sines peak at 0.5, so this turns the loudest sample into the part that was let
            // through.
            return loudest / 0.5f;
        }
    }

    [Fact]
    public void Music_fades_when_the_program_ends()
    {
        using var music = new MusicHost();
        var (song, _) = music.AddSong("sine", TestSignals.Make(3, 2, Rate, static (t, _) => TestSignals.Sine(t, 100)));
        music.Play(song, from: 0.0);
        music.WaitFor(song);
        music.Step(30);
        music.Host.Sound.Listen();
        AudioOutput.FadeOut();
        music.Step(30);
        var heard = music.Host.Sound.Heard;
        // The first 2400 samples are 25 ms, two and a half turns of the tone, so they contain a
        // full peak. It must still be nearly as loud as before.
        Assert.InRange(heard.Take(Rate / 20).Max(MathF.Abs), 0.4f, 0.51f);
        // No step is larger than those of the sine itself.
        for (var i = 2; i < heard.Count; i++) Assert.InRange(MathF.Abs(heard[i] - heard[i - 2]), 0f, 0.007f);
        // Rate * 6 / 10 samples are 0.3 seconds. From there on the output must be exactly zero,
        // not merely quiet.
        Assert.All(heard.Skip(Rate * 6 / 10), static sample => Assert.Equal(0f, sample));
    }

    [Fact]
    public void A_hit_warps_the_music_for_a_moment()
    {
        var settings = DataAsset.Create<TrackPlaybackSystemSettings>();
        // The curve tells how far into the music one is at a time after the hit. It reaches 0.1 at
        // 0.2 seconds, so the music runs at half speed and then jumps back to where it would have
        // been. The constant volume keeps level changes out of the comparison.
        settings.hitEffectCurve = Curve.Linear(0f, 0f, 0.2f, 0.1f);
        settings.hitVolumeCurve = Curve.Constant(1f);
        using var music = new MusicHost(settings);
        var (song, samples) = music.AddSong("tones", TestSignals.Tones(4));
        var handle = music.Play(song, from: 0.0);
        music.WaitFor(song);
        music.Host.Sound.Listen();
        music.Step(60);
        handle.MakeHitEffect();
        music.Step(60);

        // The sixty steps before the hit last one second, so the hit falls on this frame.
        const int start = Rate;
        var heard = music.Host.Sound.Heard;
        for (var i = 0; i < heard.Count / 2; i++)
        {
            var since = i - start;
            // Half speed puts odd frames between two samples. Three frames after the hit the place
            // is 1.5, so the mean of frames 1 and 2 after the start is expected.
            var at = since > 0 && since < 0.2 * Rate ? start + since / 2 : i;
            var next = since > 0 && since < 0.2 * Rate && since % 2 == 1 ? at + 1 : at;
            Assert.Equal((samples[2 * at] + samples[2 * next]) / 2, heard[2 * i], 0.001f);
        }
    }

    [Fact]
    public void The_hit_effect_ends_where_the_music_is()
    {
        using var host = new TestHost();
        var settings = ContentStore.Load<TrackPlaybackSystemSettings>("settings", "TrackPlaybackSystem")!;
        var end = settings.hitEffectCurve.LastKeyTime;
        Assert.InRange(end, 0.1f, 0.5f);
        // A curve that ends at its own time has caught up with the music, so nothing jumps when
        // the effect stops.
        Assert.Equal((0f, end), (settings.hitEffectCurve.Evaluate(0f), settings.hitEffectCurve.Evaluate(end)));
        Assert.Equal((0f, 0f), (settings.hitVolumeCurve.Evaluate(0f), settings.hitVolumeCurve.Evaluate(end)));
    }

    /// <summary>From frame 8192 on there is none. The device asks for so many frames in turn.</summary>
    [Theory]
    [InlineData(6240, 480)]
    [InlineData(0, 512)]
    [InlineData(0, 500, 780)]
    [InlineData(0, 80, 480)]
    public void Music_that_comes_too_late_has_faded_before_it_is_missing(int hitAt, params int[] asked)
    {
        using var music = new MusicHost(MusicHost.LoadSettings());
        // The peak is 0.9 and the tone low, so neighbouring frames differ by at most about 0.005.
        // AssertHasNoStep allows 0.02, so a cut at this loudness would stand out.
        var low = TestSignals.Make(2, 2, Rate, static (t, _) => 1.8f * TestSignals.Sine(t, 40));
        var (song, _) = music.AddSong("low", low);
        var (late, _) = music.AddSong("late", low);
        // The callback reads this variable each time it is asked, so changing it later changes the
        // song for whatever is asked from then on.
        var next = song;
        var handle = music.System.CreatePlaybackHandle((range, samples) => samples.Add(
            new() { clip = next, volume = FloatRange.One, sampleRange = range }));
        handle.StartPlayingMusic();
        music.WaitFor(song);
        var heard = new float[2 * 10_000];
        int at = 0, turn = 0;
        Play(5760);
        next = late;
        handle.ClearCachedAudio();
        // One frame without any time passing lets the engine ask again and get the song that isn't
        // loaded.
        music.Step(seconds: 0.0);
        // No frame runs from here on, so the other song isn't even opened.
        Play(hitAt);
        if (hitAt > 0) handle.MakeHitEffect();
        Play(10_000);
        MusicHost.AssertHasNoStep(heard);
        // The fade mustn't begin too early either: after frame 7000 the music must still be loud
        // somewhere.
        Assert.Contains(heard[(2 * 7000)..], static sample => Math.Abs(sample) > 0.5f);
        Assert.All(heard[(2 * 8192)..], static sample => Assert.Equal(0f, sample, Inaudible));

        // Renders up to a given frame in blocks whose sizes are taken from the list over and over.
        // The last block is cut short to end exactly there, and the place in the list carries over
        // to the next call.
        void Play(int until)
        {
            for (int frames; at < until; at += frames)
            {
                frames = Math.Min(asked[turn++ % asked.Length], until - at);
                AudioOutput.Render(heard.AsSpan(2 * at, 2 * frames));
            }
        }
    }

    [Fact]
    public void The_latency_is_read_every_frame()
    {
        using var music = new MusicHost();
        var latency = music.UseStoredValues("AudioLatency");
        var (song, samples) = music.AddSong("tones", TestSignals.Tones(4));
        var handle = music.Play(song, from: 0.0);
        // Set after the music was started, so it only counts if the value is read again.
        latency.Value = 100;
        music.WaitFor(song);
        music.Host.Sound.Listen();
        music.Step(30);
        // 100 ms are 4800 frames, so frame 480 of the output carries frame 5280 of the song.
        Assert.Equal(samples[2 * (4800 + 480)], music.Host.Sound.Heard[2 * 480], Inaudible);
        handle.DisableLatency = true;
        music.Step(30);
        var heard = music.Host.Sound.Heard;
        // Listening began at the song's start, so without latency the same index holds the same
        // sample again.
        Assert.Equal(samples[heard.Count - 200], heard[^200], Inaudible);
    }

    [Fact]
    public void A_volume_moves_without_a_step()
    {
        using var music = new MusicHost();
        var (song, samples) = music.AddSong("low", TestSignals.Make(3, 2, Rate, static (t, _) => TestSignals.Sine(t, 50)));
        var handle = music.Play(song, from: 0.0);
        music.WaitFor(song);
        music.Host.Sound.Listen();
        for (var frame = 0; frame < 120; frame++)
        {
            handle.Volume = frame % 20 < 10 ? 1f : 0.2f;
            music.Step();
        }
        var heard = music.Host.Sound.Heard;
        // Frame 12,100 lies in step 15, five steps after the volume went down, so it has arrived
        // at 0.2. The sine is far from zero there, which the division needs.
        Assert.Equal(0.2f, heard[2 * 12_100] / samples[2 * 12_100], 0.001f);
        // The sine alone moves by at most about 0.0033 per frame; the rest of the allowance is for
        // the gliding volume.
        for (var i = 2; i < heard.Count; i++) Assert.Equal(heard[i - 2], heard[i], 0.006f);
    }
}

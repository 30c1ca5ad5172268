/*
 * Checks the sound output against exact sample values, the mixer volumes, the real device and the
 * pace kept without one. The exact tests open a TestHost, let its Sound listen, attach nodes or
 * play a source, and move the clock themselves. What came out is read from Heard, where left and
 * right samples alternate, although nodes write one whole side after the other. The tests that
 * wait for a running device watch Clock or a block count, with a time limit.
 */
using System.Runtime.InteropServices;
using SDL;

namespace Zelk.Tests.Audio;

public sealed class AudioOutputTests
{
    private sealed class Tone(float left, float right) : IMixNode
    {
        public int Blocks;

        /// <summary>Holds up the thread of the sound in its next block.</summary>
        public volatile int SleepsOnceFor;

        public void Setup(int channels, int sampleRate) => Assert.Equal((2, 48_000), (channels, sampleRate));

        public void Mix(Span<float> planar, int frames)
        {
            Blocks++;
            // Exchange hands back the length of the nap and sets the field to zero in one go, so a
            // value of 300 delays a single block.
            if (SleepsOnceFor > 0) Thread.Sleep(Interlocked.Exchange(ref SleepsOnceFor, 0));
            planar[..frames].Fill(left);
            planar[frames..].Fill(right);
        }
    }

    private sealed class Count : IMixNode
    {
        /// <summary>
        /// A power of two, so that every sum up to 16 is exact in a float (24 bits, 20 of them
        /// behind the point) and neighbours can be compared without a tolerance.
        /// </summary>
        public const float Step = 1f / (1 << 20);

        private float _last;

        public void Setup(int channels, int sampleRate) { }

        public void Mix(Span<float> planar, int frames)
        {
            for (var i = 0; i < frames; i++) planar[i] = _last += Step;
        }
    }

    private sealed class Broken : IMixNode
    {
        public void Setup(int channels, int sampleRate) { }

        public void Mix(Span<float> planar, int frames) => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void Nodes_are_summed_and_die_away_when_they_end()
    {
        using var host = new TestHost();
        host.Sound.Listen();
        var tone = new Tone(0.25f, 0.4f);
        var attachment = AudioOutput.Attach(tone);
        AudioOutput.Attach(new Tone(0.25f, 0.4f));
        host.Sound.Advance(0.02);
        Assert.Equal([0.5f, 0.8f], host.Sound.Heard.Take(2));
        Assert.Equal(0.02, AudioOutput.Clock, 9);

        attachment.End();
        Assert.False(attachment.IsLive);
        host.Sound.Listen();
        host.Sound.Advance(0.05);
        Assert.Equal(2, tone.Blocks);
        // The first sample is still near the sum of both tones and the last left one holds the
        // second tone alone, so the ended node fades instead of breaking off.
        Assert.Equal(0.5f, host.Sound.Heard[0], 0.01f);
        Assert.Equal(0.25f, host.Sound.Heard[^2], 0.0001f);
    }

    [Fact]
    public void What_is_too_loud_together_is_turned_down_and_not_cut_off()
    {
        using var host = new TestHost();
        host.Sound.Listen();
        var source = new SceneObject("source").Add<AudioSource>();
        // Sine peaks at 0.5, so the first half second reaches 0.9 and has to pass unchanged, while
        // the second reaches 1.5 and has to be turned down by that factor.
        source.Clip = new AudioClip("loud", TestSignals.Make(1, 1, 48_000, static (t, _) => (t < 0.5 ? 1.8f : 3f) * TestSignals.Sine(t, 100)));
        source.Play();
        host.Sound.Advance(1);
        var heard = host.Sound.Heard;
        for (var i = 0; i < 48_000; i++)
        {
            var plain = source.Clip.Samples[i] * source.Clip.Unit;
            if (i < 24_000) Assert.Equal(plain, heard[2 * i]);
            Assert.InRange(Math.Abs(heard[2 * i]), 0f, 0.9999f);
            // Later than the first peaks, only the volume is another.
            if (i > 24_500) Assert.Equal(plain / 1.5f, heard[2 * i], 0.02f);
        }
    }

    [Fact]
    public void Broken_sound_is_told_and_costs_only_itself()
    {
        using var host = new TestHost();
        host.Sound.Listen();
        AudioOutput.Attach(new Broken());
        AudioOutput.Attach(new Tone(0.25f, float.NaN));
        host.Step();
        Assert.Equal([0.25f, 0f], host.Sound.Heard.TakeLast(2));
        Assert.Contains("on purpose", Assert.Single(host.Errors));
        host.ExpectErrors();
    }

    [Fact]
    public void Source_plays_its_clip_to_the_frame()
    {
        using var host = new TestHost();
        host.Sound.Listen();
        var source = new SceneObject("source").Add<AudioSource>();
        source.Clip = new AudioClip("ramp", TestSignals.Make(0.1, 1, 48_000, static (t, _) => (float)t));
        source.Volume = 0.5f;
        // 0.03 s are 1440 frames, so the clip starts at frame 1447. Its ramp begins with a zero,
        // which is why 1448 frames are silent.
        source.PlayScheduled(0.03 + 7 / 48_000.0);
        host.Sound.Advance(0.1);
        Assert.True(source.IsPlaying);
        Assert.All(host.Sound.Heard.Take((1440 + 8) * 2), static s => Assert.Equal(0f, s));
        // The mono clip has to appear on both sides, hence i % 2. One frame of the ramp at half
        // volume is a step of about 1.04e-5, just above the tolerance, so a start that is one
        // frame off fails.
        for (var i = 0; i < 1000; i++)
            Assert.Equal(i / 48_000f * 0.5f, host.Sound.Heard[(1440 + 7 + i) * 2 + i % 2], 1e-5f);

        host.Sound.Advance(0.04);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Pitch = 2f;
        source.Play();
        // At double pitch the 0.1 s clip is over in 0.05 s, so only the loop keeps it going here.
        // The stop set for 0.05 s ahead lies between the next two checks, at 0.04 and 0.07 s.
        host.Sound.Advance(1.01);
        source.StopScheduled(AudioOutput.Clock + 0.05);
        host.Sound.Advance(0.04);
        Assert.True(source.IsPlaying);
        host.Sound.Advance(0.03);
        Assert.False(source.IsPlaying);

        source.Play();
        host.Sound.Advance(0.1);
        Assert.True(source.IsPlaying);
        source.SceneObject.SetActive(false);
        host.Sound.Listen();
        host.Sound.Advance(0.03);
        Assert.False(source.IsPlaying);
        Assert.Equal(0f, host.Sound.Heard[^1]);
    }

    [Fact]
    public void Mixer_turns_groups_by_name_and_reads_back_what_was_set()
    {
        using var host = new TestHost();
        host.Sound.Listen();
        var master = DataAsset.Create<AudioMixerGroup>("Master");
        var effects = DataAsset.Create<AudioMixerGroup>("Sfx");
        var mixer = DataAsset.Create<AudioMixer>();
        master.volumes = ["MasterVolume"];
        effects.volumes = ["SFXVolume", "Boost"];
        effects.parent = master;
        mixer.groups = [master, effects];

        // -6.0206 dB halves the amplitude. The two effects volumes cancel out to 0 dB, and the
        // listener halves once more, so a clip of ones ends at 0.5 * 0.5 = 0.25.
        Assert.True(mixer.SetFloat("MasterVolume", -6.0206f));
        Assert.True(mixer.SetFloat("SFXVolume", -12.3f));
        Assert.True(mixer.SetFloat("Boost", 12.3f));
        Assert.False(mixer.SetFloat("Voice", 1f));
        Assert.True(mixer.GetFloat("SFXVolume", out var volume));
        Assert.Equal(-12.3f, volume);
        Assert.False(mixer.GetFloat("Voice", out _));

        var source = new SceneObject("source").Add<AudioSource>();
        source.Clip = new AudioClip("one", TestSignals.Make(1, 1, 48_000, static (_, _) => 1f));
        source.OutputGroup = effects;
        source.Play();
        AudioOutput.ListenerVolume = 0.5f;
        host.Sound.Advance(0.1);
        Assert.Equal(0.25f, host.Sound.Heard[^1], 0.0001f);
        // By arithmetic -80 dB would leave a ten-thousandth, but this value has to give exact
        // silence.
        mixer.SetFloat("MasterVolume", -80f);
        host.Sound.Advance(0.1);
        Assert.Equal(0f, host.Sound.Heard[^1]);
    }

    [Fact]
    public void Device_keeps_asking_for_sound()
    {
        using var host = new TestHost();
        host.Sound.Listen();
        var tone = new Tone(0f, 0f);
        AudioOutput.Attach(tone);
        AudioOutput.Open();
        SpinWait.SpinUntil(() => AudioOutput.Clock > 0.1, 10_000);
        AudioOutput.Close();
        Assert.InRange(tone.Blocks, 10, 1000);
        Assert.False(AudioOutput.IsOpen);
    }

    [Fact]
    public void A_device_that_wakes_up_too_late_is_counted()
    {
        using var host = new TestHost();
        var tone = new Tone(0f, 0f);
        AudioOutput.Attach(tone);
        AudioOutput.Open();
        Assert.True(SpinWait.SpinUntil(() => tone.Blocks > 5, 10_000));
        var before = AudioOutput.LateWakeUps;
        tone.SleepsOnceFor = 300;
        Assert.True(SpinWait.SpinUntil(() => AudioOutput.LateWakeUps > before, 10_000));
    }

    /// <summary>What the device is given is written into a file, frame by frame with its own number.</summary>
    [Fact]
    public void Collecting_garbage_neither_drops_nor_repeats_sound()
    {
        using var host = new TestHost();
        var file = Path.Combine(Paths.Data, "heard.raw");
        SDL3.SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE"u8, file);
        // The disk driver has to be chosen before Open. Afterwards the hint is reset so that it
        // does not reach later tests.
        SDL3.SDL_SetHintWithPriority(SDL3.SDL_HINT_AUDIO_DRIVER, "disk"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        AudioOutput.Attach(new Count());
        AudioOutput.Open();
        SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DRIVER);
        for (var i = 1; i <= 3; i++)
        {
            Assert.True(SpinWait.SpinUntil(() => AudioOutput.Clock > i * 0.3, 20_000));
            AudioOutput.CollectGarbage();
        }
        Assert.True(SpinWait.SpinUntil(static () => AudioOutput.Clock > 1.2, 20_000));
        AudioOutput.Close();
        // Keeps the left samples, the only ones Count writes, which stand at even places. Zeros
        // are dropped as silence; the count itself starts at Step and so is never zero.
        var heard = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file)).ToArray().Where(static (s, i) => i % 2 == 0 && s != 0f).ToArray();
        Assert.True(heard.Length > AudioOutput.SampleRate);
        for (var i = 1; i < heard.Length; i++) Assert.Equal(heard[i - 1] + Count.Step, heard[i]);
    }

    [Fact]
    public void A_driver_that_somebody_asked_for_in_vain_does_not_stop_the_game()
    {
        using var host = new TestHost();
        SDL3.SDL_SetHintWithPriority(SDL3.SDL_HINT_AUDIO_DRIVER, "none"u8, SDL_HintPriority.SDL_HINT_OVERRIDE);
        AudioOutput.Open();
        Assert.True(AudioOutput.IsOpen);
    }

    [Fact]
    public void Time_goes_right_without_a_loudspeaker()
    {
        var pace = new SilentPace();
        Assert.Equal(0, pace.Advance(5.0));
        var frames = 0;
        // Steps of 10.7 ms are 513.6 frames, so the fractions have to be carried along. After 60 s
        // at most 0.02 s, or 960 frames, may be missing and none may be too many.
        for (var now = 5.0107; now < 65.0; now += 0.0107) frames += pace.Advance(now);
        Assert.InRange(frames, 59.98 * AudioOutput.SampleRate, 60.0 * AudioOutput.SampleRate);

        // A gap of minutes is not made up for: the call gives nothing, and the next 10 ms give
        // their 480 frames, or one less through rounding.
        Assert.Equal(0, pace.Advance(500.0));
        Assert.InRange(pace.Advance(500.01), 479, 480);
    }
}

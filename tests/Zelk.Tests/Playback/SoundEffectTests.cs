/*
 * Plays short sound effects through the test host's sound device and looks at what comes out, and
 * at which sources serve them. Most sounds here are constant levels, so the last value heard tells
 * by its height which sound was playing and how its group changed it. The constructor installs a
 * set of effects that the tests share with the code under test through SoundEffectAssets, and some
 * tests change it further. Each test gets its own host, which Dispose closes.
 */
using Zelk.Tests.Audio;
using Zelk.Tests.Chart;
using NoteSoundType = Zelk.Playback.NoteSoundPlayer.NoteSoundType;

namespace Zelk.Tests.Playback;

public sealed class SoundEffectTests : IDisposable
{
    private readonly TestHost _host = new();
    private readonly SoundEffectAssets _sounds = DataAsset.Create<SoundEffectAssets>();

    public SoundEffectTests()
    {
        _sounds.backSound = Constant(0.25f);
        // The name "backSound" stands both for the field above and for an entry in this list. The
        // levels differ, 0.25 and 0.9, to show that the field wins.
        _sounds.namedSounds =
        [
            new() { name = "backSound", sound = Constant(0.9f) },
            new() { name = "gong", sound = Constant(0.5f) },
        ];
        SoundEffectAssets.SetInstance(_sounds);
        // Setting null has to leave the set above in place; otherwise "gong" could not be heard at
        // 0.5 below.
        SoundEffectAssets.SetInstance(null);
    }

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData("gong", 0.5f)]
    [InlineData("backSound", 0.25f)]
    [InlineData(null, 0.1f)]
    [InlineData("no gong", 0.1f)]
    [InlineData("NoneAtAll", 0f)]
    public void A_name_can_take_the_place_of_a_sound(string? name, float heard)
    {
        _host.Sound.Listen();
        // The sound's own level is 0.1, which is heard when the name is null or unknown.
        // "NoneAtAll" is a name of its own that silences it.
        Constant(0.1f).Play(name);
        _host.Sound.Advance(0.05);
        Assert.Equal(heard, _host.Sound.Heard[^1], 1e-5f);
    }

    [Fact]
    public void Sources_are_used_again()
    {
        var player = SoundEffectPlayer.Instance;
        Assert.Null(player.PlayOneShot(default));
        var first = player.PlayOneShot(Constant(1f))!;
        var second = player.PlayOneShot(Constant(1f))!;
        Assert.NotSame(first, second);
        // Thirty frames outlast the third of a second that each sound takes.
        _host.Step(30);
        Assert.False(first.IsPlaying);

        // Who stops what has ended already takes it from nobody.
        player.StopOneShot(first);
        // Both are started at once, so they need two sources. Had the stop above handed the first
        // source back a second time, both sounds would get the same one and the set would be too
        // small.
        var again = new[] { player.PlayOneShot(Constant(1f))!, player.PlayOneShot(Constant(1f))! };
        Assert.Equal(new HashSet<AudioSource> { first, second }, [.. again]);
    }

    [Fact]
    public void A_sound_is_ended_wherever_it_plays_and_no_other()
    {
        // Each call makes a clip of its own, so these are two different sounds although they are
        // heard alike.
        var (cheer, click) = (Constant(1f), Constant(1f));
        var cheering = SoundEffectPlayer.Instance.PlayOneShot(cheer)!;
        _host.Step(30);
        // It has ended, and its source serves another sound.
        Assert.Same(cheering, SoundEffectPlayer.Instance.PlayOneShot(click));
        // The source once played the cheer but now plays the click. Sounds are matched by what a
        // source plays at present, so this must change nothing.
        SoundEffectPlayer.Instance.StopOneShots(cheer);
        Assert.True(cheering.IsPlaying);
        SoundEffectPlayer.Instance.StopOneShots(click);
        Assert.False(cheering.IsPlaying);
    }

    [Fact]
    public void A_loop_plays_until_it_is_stopped_and_follows_its_group()
    {
        var master = DataAsset.Create<AudioMixerGroup>();
        var voices = DataAsset.Create<AudioMixerGroup>();
        master.volumes = ["all"];
        voices.parent = master;
        var mixer = DataAsset.Create<AudioMixer>();
        mixer.groups = [master, voices];
        _sounds.MixerSettings = new MixerSettings { mainMixer = mixer, voiceMixerGroup = voices, masterMixerGroup = master };
        var loop = Constant(0.5f) with { mixerGroupType = AudioMixerGroupType.Voice };
        AudioSource? source = null;
        loop.StartOrStopLooping(ref source, true);
        var started = source;
        // Starting is asked for again while the source is set, as a caller may do each frame; the
        // running loop is kept.
        loop.StartOrStopLooping(ref source, true);
        Assert.Same(started, source);

        _host.Sound.Listen();
        _host.Step(120);
        Assert.Equal(0.5f, _host.Sound.Heard[^1], 1e-5f);
        // -6.0206 dB is a factor of 10^(-6.0206 / 20) = 0.5, so 0.5 becomes 0.25. The volume
        // belongs to the master group and reaches the voices through their parent.
        mixer.SetFloat("all", -6.0206f);
        _host.Step(2);
        Assert.Equal(0.25f, _host.Sound.Heard[^1], 1e-4f);
        Assert.True(SoundEffectPlayer.Instance.IsSoundPlayingOnMixer(voices, null));
        // The second argument is a source to leave out, and the only one playing is left out here.
        // The next check shows that a sound counts for its own group and not for the parent.
        Assert.False(SoundEffectPlayer.Instance.IsSoundPlayingOnMixer(voices, source));
        Assert.False(SoundEffectPlayer.Instance.IsSoundPlayingOnMixer(master, null));

        loop.StartOrStopLooping(ref source, false);
        Assert.Null(source);
        // The source is null already, so stopping again has to do nothing.
        loop.StartOrStopLooping(ref source, false);
        _host.Step(10);
        Assert.Equal(0f, _host.Sound.Heard[^1], 1e-4f);
    }

    [Theory]
    [InlineData("0:m 100:t 200:d", "MatchNote NoteToHit DrumHit")]
    [InlineData("0:d 500:e 600:d 900:e~2", "DrumHit DrumHitRelease DrumHit None")]
    [InlineData("0:< 500:s", "Spin ScratchSection")]
    [InlineData("0:h 200:. 400:.~2 600:h 800:.", "NoteToHit None Release NoteToHit None")]
    public void Notes_tick_by_what_is_to_be_done(string chart, string sounds)
    {
        var notes = ChartNotes.Play(chart);
        var play = new PlayState(new PlayableTrackData());
        // Every note gives one word, None included, so the expected words stand in the order of
        // the chart's notes.
        var ticks = Enumerable.Range(0, notes.noteCount).Select(i => NoteSoundPlayer.GetNoteSoundTypeForNote(i, play, notes));
        Assert.Equal(sounds, string.Join(' ', ticks));
    }

    [Fact]
    public void Releases_sound_like_hits()
    {
        _sounds.coloredHitNoteSoundEffect = Constant(0.3f);
        Assert.Equal(_sounds.coloredHitNoteSoundEffect,
            NoteSoundPlayer.GetSoundEffectForNoteSoundType(NoteSoundType.Release, _sounds));
        Assert.True(NoteSoundPlayer.GetSoundEffectForNoteSoundType(NoteSoundType.None, _sounds).IsEmpty);
    }

    /// <summary>A third of a second at full strength.</summary>
    private static SoundEffect Constant(float volume) => new()
    {
        volume = volume,
        clips = [new AudioClip("constant", TestSignals.Make(1 / 3.0, 1, 48_000, static (_, _) => 1f))],
    };
}

/*
 * Plays charts through the real frame loop and audio output, and judges them by the samples that
 * were heard. The constructor prepares tuning, a song and the Track, Start begins a chart and
 * waits for its song, and Listen marks where recording starts. Heard samples are interleaved
 * stereo, so frame i lies at index 2 * i. The host steps 60 frames a second, and a second has
 * 100,000 ticks.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Audio;
using Zelk.Tests.Chart;
using Zelk.Tests.Playback;
using Zelk.UI;

namespace Zelk.Tests.Gameplay;

/// <summary>A play with its music, run by the frame loop as in the game.</summary>
public sealed class PlayMusicTests : IDisposable
{
    private const int Rate = TrackPlaybackSystem.OutputFrequency;
    private readonly MusicHost _music = new(MusicHost.LoadSettings());
    private readonly AudioClipAssetReference _song;
    private readonly float[] _samples;

    public PlayMusicTests()
    {
        ChartNotes.UseTuning();
        (_song, _samples) = _music.AddSong("tones", TestSignals.Tones(20));
        new SceneObject("Track").Add<Track>();
    }

    private static PlayState Play => Track.PlayStates[0];

    public void Dispose()
    {
        // The play is left while the music host still exists.
        GameStates.WorldMenu.BecomeActive();
        _music.Dispose();
    }

    [Fact]
    public void Notes_and_music_run_by_one_clock()
    {
        Start();
        // The play starts ahead of its music, at a negative tick.
        Assert.True(Play.CurrentTrackTick < 0);
        _music.Host.StepUntil(static () => Play.CurrentTrackTick > 0);
        _music.Host.Sound.Listen();
        var start = Play.GetMusicTime();
        _music.Step(120);
        // 120 frames are two seconds, and the play's clock must have moved as far as the music.
        Assert.Equal(start + 2, Play.currentTrackTime, 0.05);
        AssertHears(start);
    }

    [Fact]
    public void A_pause_holds_everything_and_gives_a_second_to_get_ready()
    {
        Start();
        _music.Host.StepUntil(static () => Play.CurrentTrackTick > 100_000);
        Track.PauseGame();
        Assert.True(GameStates.PausedActually.IsActive());
        var tick = Play.CurrentTrackTick;
        _music.Step(30);
        Assert.Equal(tick.ToSeconds(), Play.CurrentTrackTick.ToSeconds(), 0.03);

        Track.UnPauseGame();
        // 55 frames are 0.92 s, still within the second to get ready; ten more make 1.08 s, and
        // the music plays again.
        _music.Step(55);
        Assert.False(Play.IsMusicPlaying());
        _music.Step(10);
        Assert.True(Play.IsMusicPlaying());
        Assert.Equal(PlayStateStatus.Playing, Play.playStateStatus);
        _music.Step(60);
        // About 1.08 s of music have followed the wait, of which at least 0.8 must show in the
        // tick.
        Assert.True(Play.CurrentTrackTick > tick + 80_000);
    }

    [Fact]
    public void A_tutorial_waits_until_its_note_is_hit()
    {
        Start(isTutorial: true);
        var hand = new ScriptedHand();
        // The scripted hand replaces the other inputs, so nothing else can turn or tap.
        Play.wheelState.wheelInputMethods.Clear();
        Play.wheelState.wheelInputMethods.Add(hand);
        _music.Host.StepUntil(static () => Play.CurrentTrackTick > 200_000);
        // Four seconds pass, yet the song stays at its note with the pitch at 0.
        _music.Step(240);
        Assert.InRange(Play.currentTrackTime, 2.0f, 2.15f);
        Assert.Equal(0f, Play.pitchScale);
        _music.Host.Sound.Listen();
        _music.Step(10);
        Assert.All(_music.Host.Sound.Heard, static sample => Assert.Equal(0f, sample));

        // The tap counts only with the wheel on the note's colour, so the wheel is set first.
        Play.wheelState.SnapWheelToMatchColor(0, 0);
        hand.Act("tap");
        _music.Step();
        hand.Begin();
        Assert.True(Play.ScoreState.GetNoteState(0).IsCleared);
        _music.Step(90);
        Assert.Equal(1f, Play.pitchScale);
        Assert.True(Play.currentTrackTime > 2.3f);
    }

    [Fact]
    public void Misses_pauses_and_jumps_leave_no_step_in_the_music()
    {
        const int Notes = 40;
        // A low tone changes little from sample to sample, so a break in the music stands out.
        var (low, _) = _music.AddSong("low", TestSignals.Make(20, 2, Rate, static (t, _) => 1.8f * TestSignals.Sine(t, 40)));
        // Nobody plays, and so many misses would otherwise end the play.
        GameplayVariables.Instance.allowFailure = false;
        // Some come while the music is still warped by the one before.
        var notes = string.Join(' ', Enumerable.Range(0, Notes).Select(static i => $"{1000 + i * 350 + i % 3 * 100}:t"));
        Start(low, notes);
        _music.Host.Sound.Listen();
        var misses = 0;
        FrameLoop.Add(FramePhase.LateUpdate, () => misses += Play.thisFrame.madeError ? 1 : 0);
        // Pauses come near 0, 4.01, 8.03, 12.04 and 16.05 s. After each, 100 frames cover the
        // second of waiting and some music, and then the song jumps ahead by 0.1234 s.
        for (var jump = 0; Play.currentTrackTime < 16f; jump++)
        {
            _music.Host.StepUntil(() => Play.currentTrackTime > 4.013f * jump);
            Track.PauseGame();
            _music.Step(20);
            Track.UnPauseGame();
            _music.Step(100);
            Play.SetMusicPlaybackTime(Play.currentTrackTime + 0.1234);
        }
        // Makes sure that the run really held the misses whose sound is judged below.
        Assert.True(misses >= 30, $"{misses} misses");
        MusicHost.AssertHasNoStep(_music.Host.Sound.Heard);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void A_miss_bends_the_music_unless_the_player_wants_it_pure(int isOff, bool bends)
    {
        // Half a wave in frames. The division drops remainders, so choose a height for which it
        // comes out even.
        const int Height = 60, HalfWave = Rate / Height / 2;
        var (tone, _) = _music.AddSong("tone", TestSignals.Make(10, 2, Rate, static (t, _) => TestSignals.Sine(t, Height)));
        GameplayVariables.Instance.allowFailure = false;
        PlayerSettingsData.Instance!._DisableAudioFilter.SetValue(isOff);
        Start(tone, "2000:t 4000:t");
        _music.Host.StepUntil(static () => Play.currentTrackTime > 1.9f);
        _music.Host.Sound.Listen();
        _music.Step(60);
        Assert.Equal(NoteClearType.Failed, Play.ScoreState.GetNoteState(0).clearType);
        // In a pure tone, half a wave undoes the one before.
        var heard = _music.Host.Sound.Heard;
        // Compares each left sample with the one half a wave earlier; in the untouched tone their
        // sum is near 0.
        var isBent = Enumerable.Range(HalfWave, heard.Count / 2 - HalfWave).Any(i => MathF.Abs(heard[2 * i] + heard[2 * (i - HalfWave)]) > 0.05f);
        Assert.Equal(bends, isBent);
    }

    [Fact]
    public void The_sound_of_a_note_that_is_taken_out_of_play_goes_on_to_its_end()
    {
        UseSounds(static _ => TestSignals.Make(0.1, 1, Rate, static (_, _) => 0f));
        // The 2 Hz wave is 0 at the start and again after 0.25 s, so the sound begins and ends
        // softly, and any step must come from cutting it short.
        SoundEffectAssets.Instance!.coloredHitNoteSoundEffect = MakeSound(TestSignals.Make(0.25, 1, Rate,
            static (t, _) => TestSignals.Sine(t, 2) * TestSignals.Sine(t, 30)));
        PlayerSettingsProfileStore.Instance!.ClearNotesAfterConsecutiveMisses.SetValue(true);
        PlayerSettingsData.Instance!._DisableAudioFilter.SetValue(true);
        var tuning = GameplayVariables.Instance;
        (tuning.healthLossPerTapNote, tuning.invalidateRegionHealthThreshold) = (1, 1);
        tuning.defaultDifficultySettings = new() { maxHealth = 10_000 };
        var (silence, _) = _music.AddSong("silence", TestSignals.Make(20, 2, Rate, static (_, _) => 0f));
        // 130 taps, 110 ms apart, so the quarter-second sounds overlap and some are still sounding
        // when notes are taken out.
        Start(silence, string.Join(' ', Enumerable.Range(0, 130).Select(static i => $"{1000 + i * 110}:t")));
        _music.Host.Sound.Listen();
        _music.Host.StepUntil(static () => Play.currentTrackTime > 15f, atMost: 2000);
        // This and the next check show that notes were taken out and that the hit sound was heard;
        // otherwise the last check would prove nothing.
        Assert.Contains(Play.ScoreState!.noteStates, static note => note.damageDisabled);
        Assert.Contains(_music.Host.Sound.Heard, static sample => sample > 0.1f);
        MusicHost.AssertHasNoStep(_music.Host.Sound.Heard);
    }

    [Fact]
    public void The_beats_before_a_song_are_said_each_on_its_time()
    {
        StartCounting();
        _music.Step(240);
        AssertCounts(0.1f, 0.2f, 0.3f, 0.4f, 0.5f);
    }

    [Fact]
    public void A_pause_in_the_countdown_is_silent_and_the_beats_after_it_are_said_on_their_time()
    {
        StartCounting();
        // The third word has begun, but not come to its vowel.
        _music.Host.StepUntil(static () => Play.currentTrackTime > 0.9f);
        Track.PauseGame();
        // Two frames go by unrecorded before silence is demanded.
        _music.Step(2);
        _music.Host.Sound.Listen();
        _music.Step(60);
        Assert.All(_music.Host.Sound.Heard, static sample => Assert.Equal(0f, sample));
        Track.UnPauseGame();
        _music.Step(240);
        // The word cut off by the pause, 0.3, is not said again.
        AssertCounts(0.4f, 0.5f);

        // Who starts again hears only the new play count.
        Track.SetupPlayStates(true);
        // Starts again 50 frames into the first count, so words of the old play could still be
        // waiting.
        _music.Step(50);
        Track.SetupPlayStates(true);
        _music.Host.Sound.Listen();
        _music.Step(240);
        AssertCounts(0.1f, 0.2f, 0.3f, 0.4f, 0.5f);
    }

    [Fact]
    public void A_slide_sounds_as_long_as_it_lasts()
    {
        UseSounds(static _ => TestSignals.Make(0.1, 1, Rate, static (_, _) => 0f));
        // The clip lasts only 0.1 s, so a full second of sound shows that it is repeated.
        SoundEffectAssets.Instance!.slideLoopingSoundEffect = MakeSound(TestSignals.Make(0.1, 1, Rate, static (_, _) => 0.2f));
        var (silence, _) = _music.AddSong("silence", TestSignals.Make(10, 2, Rate, static (_, _) => 0f));
        Start(silence, "2000:h 3000:.");
        var hand = new ScriptedHand();
        Play.wheelState.wheelInputMethods.Clear();
        Play.wheelState.wheelInputMethods.Add(hand);
        // Stops just short of the hold at 2.0 s.
        _music.Host.StepUntil(static () => Play.CurrentTrackTick > 199_000);
        Play.wheelState.SnapWheelToMatchColor(0, 0);
        hand.Act("hold");
        _music.Host.Sound.Listen();
        _music.Step();
        hand.Begin();
        _music.Step(120);
        var heard = _music.Host.Sound.Heard;
        // Loud samples of both channels, halved and divided by the rate, give seconds: the slide
        // from 2.0 to 3.0 s must give about 1.
        Assert.Equal(1.0, heard.Count(static sample => sample > 0.1f) / 2.0 / Rate, 0.1);
        Assert.Equal(0f, heard[^1]);
    }

    /// <summary>Each word is a single push after a fifth of a second, where its vowel begins, and has another height.</summary>
    private void StartCounting()
    {
        UseSounds(static height => TestSignals.Make(0.5, 1, Rate, (t, _) => (int)Math.Round(t * Rate) == Rate / 5 ? height : 0f));
        var (silence, _) = _music.AddSong("silence", TestSignals.Make(10, 2, Rate, static (_, _) => 0f));
        // Listens before the start, so the first word can't be missed.
        _music.Host.Sound.Listen();
        Start(silence, "4000:t");
    }

    /// <summary>
    /// The words are counted at 120 beats a minute, the first of them when the music begins: the last lies four beats before
    /// the first note.
    /// </summary>
    private void AssertCounts(params float[] heights)
    {
        var heard = _music.Host.Sound.Heard;
        var words = new List<(int Frame, float Height)>();
        // Goes through the left channel only; each word shows up as one loud frame.
        for (var i = 0; i < heard.Count; i += 2)
            if (heard[i] > 0.01f) words.Add((i / 2, heard[i]));
        Assert.Equal(heights, words.Select(static word => MathF.Round(word.Height, 2)));
        // Frame of the recording at which the song's time 0 was heard. The recording ends now, so
        // the time since then is counted back from its end; a negative frame means it was before
        // Listen.
        var start = heard.Count / 2 - (int)Math.Round((AudioOutput.Clock - Play.PlaybackHandle!.GetOutputTime(0.0)!.Value) * Rate);
        // The height tells which word it is: 0.3 is the third, due (3 - 1) × half a second, so one
        // second after the start, give or take a frame.
        Assert.All(words, word => Assert.InRange(word.Frame - start - (MathF.Round(word.Height * 10f) - 1f) * Rate / 2, -1, 1));
    }

    private static SoundEffect MakeSound(PcmAudio sound) => new() { volume = 1f, clips = [new AudioClip("sound", sound)] };

    /// <summary>Words from low to high.</summary>
    private static void UseSounds(Func<float, PcmAudio> makeWord)
    {
        var sounds = DataAsset.Create<SoundEffectAssets>();
        // Heights 0.1 to 0.5 mark the words in the order they are said, which AssertCounts relies
        // on.
        var words = Enumerable.Range(1, 5).Select(i => MakeSound(makeWord(i * 0.1f))).ToArray();
        (sounds.voiceReadySound, sounds.voice3Sound, sounds.voice2Sound, sounds.voice1Sound, sounds.voiceGoSound) =
            (words[0], words[1], words[2], words[3], words[4]);
        SoundEffectAssets.SetInstance(sounds);
    }

    private void Start(bool isTutorial = false) => Start(_song, "2000:t 4000:t", isTutorial);

    private void Start(AudioClipAssetReference song, string notes, bool isTutorial = false)
    {
        var clip = TestSongs.Clip(length: 20);
        clip.clipAssetReference = song;
        var chart = TestSongs.Chart(notes, clip, endBar: 10);
        chart.isTutorial = isTutorial;
        PlayStarter.Start(chart);
        // The song must have loaded before a test steps on.
        _music.WaitFor(song);
    }

    /// <summary>What sounds is the song at about this time, in one piece.</summary>
    private void AssertHears(double seconds)
    {
        var heard = _music.Host.Sound.Heard;
        var length = Rate / 2;
        var best = double.PositiveInfinity;
        // Tries every start within 0.1 s of the expected time and keeps the best fit.
        for (var from = (int)((seconds - 0.1) * Rate); from < (seconds + 0.1) * Rate; from++)
        {
            var difference = 0.0;
            // Compares the second half-second heard, at every 50th frame, and gives up on a start
            // once it is worse than the best. At least one second must have been recorded.
            for (var i = length; i < 2 * length && difference < best; i += 50)
                difference += Math.Abs(heard[2 * i] - _samples[2 * Math.Max(from + i, 0)]);
            best = Math.Min(best, difference);
        }
        Assert.True(best < 0.1, $"Off by {best}");
    }
}

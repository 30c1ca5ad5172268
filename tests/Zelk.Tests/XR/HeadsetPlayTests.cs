/*
 * Songs are played through the whole game with a scripted headset, and the tests check score,
 * wheel angle, tutorial, sound and prompts. The constructor builds a game and a pair of hands for
 * each test; Start then connects the headset and loads a track. From there frames go by in Play,
 * Listen or a test's own loop, where the hands move before the host steps, so that the game meets
 * the new pose in the same frame. Settings are static, so tests change them once Start has the
 * game running.
 */
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.XR;

/// <summary>Songs played with hands in the air.</summary>
public sealed class HeadsetPlayTests : IDisposable
{
    private const float Frame = 1f / 60f;

    private readonly ScriptedXrRuntime _headset = new() { PictureSize = new Int2(32, 32) };
    private readonly WholeGame _game;
    private readonly HandPlayer _hands;

    public HeadsetPlayTests()
    {
        _game = new WholeGame(prepare: () => Xr.Runtime = _headset);
        _hands = new HandPlayer(_headset);
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(TrackData.DifficultyType.Easy)]
    [InlineData(TrackData.DifficultyType.Normal)]
    [InlineData(TrackData.DifficultyType.Hard)]
    [InlineData(TrackData.DifficultyType.Expert)]
    public void Two_trembling_hands_hit_every_note(TrackData.DifficultyType difficulty)
    {
        var play = Start(difficulty);
        // Sticks take hold of the rim from above.
        Play(play, 30);
        // The cap of 10800 steps, three minutes at 60 a second, keeps a song that never completes
        // from hanging the test.
        for (var i = 0; i < 60 * 180 && !play.Completed; i++)
        {
            // The hands act for the tick that the song will reach with the coming step, a sixtieth
            // of a second ahead, not for the tick it stands at now.
            _hands.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, Frame);
            _hands.MoveHands(Frame);
            _game.Host.Step();
        }
        // Only an unbroken run can bring the combo up to the number of hitable notes. On failure
        // the message describes the track that was played.
        Assert.True(play.Combo == play.MaxPossibleScoreState.TotalHitableNotes,
            SongRun.Describe(play.TrackData!.TrackDataSections[0].trackData!));
        Assert.Contains(_headset.Pulses, static pulse => pulse.Hand == HandSide.Right);
    }

    [Fact]
    public void Hands_at_rest_turn_nothing()
    {
        var play = Start(TrackData.DifficultyType.Easy);
        Play(play, 30);
        _hands.TakeHold();
        Play(play, 60);
        // The angle is read a second after the grip, so that movement from taking hold does not
        // count as drift.
        var angle = play.wheelState.currentAngle;
        Play(play, 600);
        // These two checks rule out an empty success: the wheel must stand still although the hand
        // is in wheel mode and engaged, not because nobody holds it.
        Assert.Equal(XRHandMode.WheelMove, XRPlayerRig.Instance!.GetExpectedHandMode(1, play));
        Assert.True(play.wheelState.wheelInputMethods.xrInputMethod!.GetDeviceStateForHand(XRPlayerRig.Instance.hands[1]).wasEngaged);
        Assert.Equal(angle, play.wheelState.currentAngle, 0.75f);
        Assert.Equal(0, Allocation.OfSteady(() => _game.Host.Step(20)));
    }

    [Fact]
    public void A_first_song_waits_until_the_hands_know_what_to_do()
    {
        var play = Start(TrackData.DifficultyType.Hard, isFirst: true);
        var start = play.CurrentTrackTick;
        var lesson = play.wheelState.wheelInputMethods.xrInputMethod!;
        Play(play, 120);
        Assert.Equal((XRTutorialState.State.WaitingForEngage, start), (lesson.tutorialState!.state, play.CurrentTrackTick));
        Assert.True(XRPlayerRig.Instance!.tutorialVisuals!.SceneObject.ActiveInHierarchy);

        // Practice ends as soon as the lesson stops holding the game, or after 1200 frames, twenty
        // seconds, if it never does.
        for (var i = 0; i < 1200 && lesson.tutorialState.StopGame; i++)
        {
            _hands.Practise(i);
            Play(play, 1);
        }
        Play(play, 60);
        Assert.True(play.CurrentTrackTick > start);
        // The lesson was learnt on Hard, yet it must no longer be due on Expert either.
        Assert.False(XRPlayerSettingsData.ShouldShowTutorialForDifficulty(TrackData.DifficultyType.Expert));
    }

    /// <summary>The headset goes on seeing them.</summary>
    [Fact]
    public void Sticks_on_the_table_hold_up_nobody_who_plays_with_a_gamepad()
    {
        var play = Start(TrackData.DifficultyType.Hard, isFirst: true);
        var start = play.CurrentTrackTick;
        var pad = new Gamepad();
        InputDevices.Add(pad);
        Play(play, 120);
        // A connected gamepad alone does not release the song; that takes the button press below.
        Assert.Equal(start, play.CurrentTrackTick);
        pad.South.Press();
        Play(play, 2);
        pad.South.Release();
        Play(play, 60);
        Assert.True(play.CurrentTrackTick > start);
        Assert.True(XRPlayerSettingsData.ShouldShowTutorialForDifficulty(TrackData.DifficultyType.Hard), "Nobody has learnt anything.");
    }

    [Fact]
    public void An_arm_that_always_turns_the_wheel_lets_go_to_take_hold_anew()
    {
        var play = Start(TrackData.DifficultyType.Easy);
        XRPlayerSettingsData.Instance!.MotionAlwaysMoves!.Value = 1;
        Play(play, 30);
        Assert.InRange(Turn(), 5f, 360f);
        _headset.RightHand.Secondary.Press();
        Play(play, 30);
        Assert.Equal(0f, Turn(), 0.5f);
        // The wheel must rest because the button lets go of it, not because the press has paused
        // the game.
        Assert.True(Track.IsPlaying);
        _headset.RightHand.Secondary.Release();
        Assert.InRange(Turn(), 5f, 360f);

        // Returns the spread of wheel angles over 40 frames of practice: angles between -10 and 20
        // give 30. Practice starts at step 15 in each call, so the calls compare the same
        // movement.
        float Turn()
        {
            var (least, most) = (float.MaxValue, float.MinValue);
            for (var i = 0; i < 40; i++)
            {
                _hands.Practise(15 + i);
                Play(play, 1);
                (least, most) = (MathF.Min(least, play.wheelState.currentAngle), MathF.Max(most, play.wheelState.currentAngle));
            }
            return most - least;
        }
    }

    [Fact]
    public void A_hand_that_cuts_through_the_air_is_heard_but_not_above_the_music()
    {
        var play = Start(TrackData.DifficultyType.Easy);
        Play(play, 240);
        var music = Listen(isSwinging: false);
        var volumes = PlayerSettingsData.Instance!;
        volumes.MusicVolume!.Value = 0;
        Track.PauseGame();
        Play(play, 120);
        // With the music off and the game paused there must be silence, so whatever is heard next
        // comes from the hand.
        Assert.Equal(0f, Listen(isSwinging: false));
        var hand = Listen(isSwinging: true);
        Assert.InRange(hand, music * 0.1f, music * 0.7f);

        volumes.SFXVolume!.Value = 0;
        SaveDataLoader.SetMixerVolume(volumes.SFXVolume);
        Play(play, 60);
        Assert.Equal(0f, Listen(isSwinging: true));
    }

    /// <summary>How loud two seconds are.</summary>
    private float Listen(bool isSwinging)
    {
        _game.Host.Sound.Listen();
        for (var i = 0; i < 120; i++)
        {
            _hands.MoveHands(Frame);
            if (isSwinging)
            {
                // The swing is laid over the pose that the hands already have. At 0.2 radians a
                // frame one sweep to and fro takes about 31 frames, half a second, and reaches 0.3
                // to each side.
                var now = _headset.Moments[0];
                // To and fro: up and down it would step through the pause menu, which sounds as well.
                var way = new Vector3(0.3f * MathF.Sin(i * 0.2f), 0.4f, 0f);
                _headset.Now = now with { RightHand = now.RightHand with { position = now.RightHand.position + way } };
            }
            _game.Host.Step();
        }
        var heard = _game.Host.Sound.Heard;
        // The root of the mean square, because samples swing around zero: 0.5 and -0.5 give 0.5
        // here, while their plain mean would be 0.
        return MathF.Sqrt(heard.Sum(static sample => sample * sample) / heard.Count);
    }

    [Fact]
    public void Prompts_say_what_hands_do()
    {
        var play = Start(TrackData.DifficultyType.Easy, song: TrackListSystem.TutorialTrack);
        var wanted = new TranslationReference("TutorialGeneric_TapWheel_XRAlt").Translation;
        for (var i = 0; i < 3000 && !IsSaid(); i++)
        {
            _hands.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, Frame);
            Play(play, 1);
        }
        Assert.True(IsSaid());

        bool IsSaid() => play.Container!.TutorialNoteVisuals.Exists(
            prompt => prompt.translatedText!.SceneObject.Get<CustomUIText>()!.Text.Contains(wanted, StringComparison.Ordinal));
    }

    /// <summary>
    /// Lets frames pass with the hands merely moving, without playing notes, and stops early once
    /// the song completes.
    /// </summary>
    private void Play(PlayState play, int frames)
    {
        for (var i = 0; i < frames && !play.Completed; i++)
        {
            _hands.MoveHands(Frame);
            _game.Host.Step();
        }
    }

    private PlayState Start(TrackData.DifficultyType difficulty, bool isFirst = false, MetadataHandle? song = null)
    {
        _game.Settle();
        GlobalUIMethods.ToggleVRConnection();
        _game.StepUntil(static () => XRSystem.Connected);
        // Marks the player as one who knows the headset. It has to happen before the track loads,
        // or the tutorial would hold the song at its start.
        if (!isFirst) XRPlayerSettingsData.Instance!.HasPlayedXRDifficulty!.Value = (int)TrackData.DifficultyType.Zu;
        LoadIntoPlayingGameState.LoadTrack(
            (song ?? TrackListSystem.PrimaryTrackList!.Handles[1]).GetSetupForDifficulty(difficulty), fromUserRequest: false);
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        return Track.PlayStates[0];
    }
}

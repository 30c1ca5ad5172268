/*
 * Runs the whole game with a scripted headset through the interruptions of real use: it is put on
 * askew, taken off, disconnected, loses its hands, runs slowly or fails to start. Each test sets
 * the headset's fields, lets the game step, and checks what the player would find. The helpers at
 * the end carry the shared steps: Play loads a song, AssertWaits proves that it stands still, GoOn
 * resumes it from the pause menu, and AssertAhead measures where things stand as seen from the
 * eyes. Order matters throughout, since the game notices a changed headset only when it steps.
 */
using Zelk.Gameplay;
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.Tests.Menus;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Tests.XR;

/// <summary>What happens to heads, hands and headsets on any evening.</summary>
public sealed class HeadsetMishapTests : IDisposable
{
    private const float Frame = 1f / 60f;

    private readonly ScriptedXrRuntime _headset;
    private readonly WholeGame _game;
    private readonly HeadsetPlayer _player;

    public HeadsetMishapTests()
    {
        (_game, _headset) = HeadsetPlayer.Start();
        _player = new HeadsetPlayer(_game, _headset);
    }

    private static ZelkMenu Menu => GameStateManager.Instance!.CurrentMenu!;

    private static XRPlayerRig Rig => XRPlayerRig.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Menus_and_wheel_stand_before_whoever_puts_it_on()
    {
        // The second time is in another place, facing the other way, so that a position kept from
        // the first time would show.
        for (var time = 0; time < 2; time++)
        {
            // No head is still while a headset comes over it.
            _headset.Now = ScriptedXrRuntime.StandAt(new Vector3(time, 0.1f, 0.4f), turn: 180f * time);
            // This earlier look points elsewhere than the pose in Now: -70 degrees against 0 the
            // first time, 130 against 180 the second.
            _headset.Moments.Add(ScriptedXrRuntime.StandAt(new Vector3(time, 0.1f * time, 0.5f), turn: 200f * time - 70f) with { Time = 0.05 });
            _player.PutOn();
            // A place of zero means that the menu's own origin lies at the eyes.
            AssertAhead(Rig.titleMenuTransform!, Vector3.Zero);
            GlobalUIMethods.ToggleVRConnection();
            // The next start must find the headset off, so the disconnection has to be complete
            // first.
            _game.StepUntil(static () => !XRSystem.Connected);
        }
        _player.PutOn();
        var play = Play(TrackData.DifficultyType.Easy);
        _game.Host.Step(10);
        AssertAhead(Rig.expectedWheelTransform!, XRPlayerSettingsData.Instance!.WheelOffsetFromPlayer);
        // Whoever looks at notes two metres away sees the score without looking elsewhere.
        var far = Vector3.Distance(Rig.camera!.Transform.Position, play.Hud!.WarpTransform!.Position) / XRSystem.ActiveXROrigin!.Transform.WorldScale.X;
        Assert.Equal(2f, far, 0.05f);
    }

    [Fact]
    public void A_headset_that_is_started_on_the_table_waits_for_its_player()
    {
        _headset.ShowsOwnMenu = true;
        // The headset lies 0.9 lower than a standing player's head and a little turned. Menus that
        // were placed for good by this pose would be far off later.
        _headset.Now = ScriptedXrRuntime.StandAt(new Vector3(0f, -0.9f, 0f), turn: 20f);
        _player.PutOn();
        // Somebody at the desk can use the menus with the mouse in the meantime.
        var mouse = MenuPlayer.With(MenuPlayer.Device.Mouse, _game);
        mouse.Use(Menu, "Settings");
        mouse.Use(Menu, "BackButton");
        _headset.Now = ScriptedXrRuntime.Standing;
        // The player already stands, but the headset still shows its own menu. The place counts
        // from when that closes, two frames before the check.
        _game.Host.Step(30);
        _headset.ShowsOwnMenu = false;
        _game.Host.Step(2);
        AssertAhead(Rig.titleMenuTransform!, Vector3.Zero);
    }

    /// <summary>It may be somebody else, in another place.</summary>
    [Fact]
    public void It_fits_also_whoever_puts_it_on_after_a_rest()
    {
        _player.PutOn();
        _headset.IsWorn = false;
        _game.Host.Step(30);
        // Another place, another height and a quarter turn, all at once, so that nothing from
        // before the rest would fit by accident.
        var player = ScriptedXrRuntime.StandAt(new Vector3(-1f, -0.3f, 1f), turn: 90f);
        (_headset.Now, _headset.IsWorn) = (player, true);
        _game.Host.Step(120);
        AssertAhead(Rig.titleMenuTransform!, Vector3.Zero);

        // A hand that only nods points as well, whichever way the player looks in the room.
        for (var frame = 0; frame < 10; frame++)
        {
            // The hand tilts by 3 degrees a frame, up to 27, and does not change its place.
            // Turning alone must be enough to bring its ray out, and hands[1] is the right one.
            _headset.Now = player with { RightHand = new Pose(player.RightHand.position, player.RightHand.rotation * Rotation.Euler(-3f * frame, 0f, 0f)) };
            _game.Host.Step();
        }
        Assert.InRange(Rig.hands[1].engageRaycast, 0.9f, 1f);
    }

    [Fact]
    public void The_display_stands_as_before_when_the_headset_comes_back_in_the_middle_of_a_song()
    {
        _player.PutOn();
        var play = Play(TrackData.DifficultyType.Easy);
        _game.Host.Step(60);
        var view = play.Hud!.SceneObject.FindInDescendants<Zelk.Rendering.DomeHudView>()!.SceneObject.RectTransform!;
        var size = view.SizeDelta;
        // Paused before the headset goes, so that the song is still there to be continued from the
        // pause menu afterwards.
        Track.PauseGame();
        GlobalUIMethods.ToggleVRConnection();
        _game.StepUntil(static () => !XRSystem.Connected);
        _player.PutOn();
        GoOn(play);
        Assert.Equal(size, view.SizeDelta);
    }

    [Fact]
    public void A_hand_answers_a_question_that_comes_when_a_song_has_ended()
    {
        _player.PutOn();
        var play = Play(TrackData.DifficultyType.Easy);
        _game.Host.Step(30);
        // Goes straight to the end of the song, a state that is neither play nor an ordinary menu,
        // where the hands must still be able to point.
        GameStates.CompleteSequence.BecomeActive();
        _game.StepUntil(static () => GameStates.CompleteSequence.IsActive());
        var dialog = ModalMessageDialog.Instance!;
        dialog.AddMessage(
            new ModalMessageDialog.ModalMessage { message = "?", affirmativeText = Strings.Okay, affirmativeCallback = ModalMessageDialog.EmptyCallback });
        // Waits until the dialog has come in completely, because its buttons can still move before
        // that.
        _game.StepUntil(() => dialog is { IsActive: true, InAmount: 1f });
        _player.Use(dialog, "Affirmative", staysInMenus: false);
        _game.StepUntil(() => !dialog.IsActive);
    }

    [Fact]
    public void Other_windows_are_no_matter_but_its_own_menu_and_a_rest_pause_the_song()
    {
        _player.PutOn();
        // The window loses the focus, as when another one is clicked. The menus must go on
        // working.
        App.ReportFocus(false);
        _player.Use(Menu, "Settings");
        _player.Use(Menu, "BackButton");
        var play = Play(TrackData.DifficultyType.Easy);
        // Inside the song the focus comes and goes once more, since the change itself could pause
        // it as well as the state.
        App.ReportFocus(true);
        App.ReportFocus(false);
        _game.Host.Step(60);
        Assert.True(GameStates.PlayingTrack.IsActive());

        _headset.ShowsOwnMenu = true;
        AssertWaits(play, seconds: 2);
        _headset.ShowsOwnMenu = false;
        GoOn(play);

        _headset.IsWorn = false;
        AssertWaits(play, seconds: 20);
        // After twenty seconds of rest the headset must still be connected, and no message may
        // stand in the way.
        Assert.True(XRSystem.Connected && !ModalMessageDialog.Instance!.IsActive);
        _headset.IsWorn = true;
        GoOn(play);
    }

    [Fact]
    public void A_song_that_was_loaded_meanwhile_waits_too()
    {
        _player.PutOn();
        // Taken off before loading begins, so the song has no moment at which it is both playing
        // and worn.
        _headset.IsWorn = false;
        Play(TrackData.DifficultyType.Easy);
        _game.StepUntil(static () => GameStates.PausedTrack.IsActive());
        _headset.IsWorn = true;
        GoOn(Track.PlayStates[0]);
    }

    [Fact]
    public void Whoever_takes_it_off_finds_the_menus_in_the_window()
    {
        _player.PutOn();
        _headset.IsWorn = false;
        _game.Settle();
        var mouse = MenuPlayer.With(MenuPlayer.Device.Mouse, _game);
        mouse.Use(Menu, "Settings");
        mouse.Use(Menu, "Tab CustomiseHeadset");
        mouse.Use(Menu, "Headset", staysInMenus: false);
        _game.StepUntil(static () => !XRSystem.Connected);
        // The headset is really off, and the ordinary camera draws the window again.
        Assert.Equal((XrState.Off, true), (_headset.State, XRSystem.CurrentGameCamera!.Enabled));
    }

    [Fact]
    public void A_hand_keeps_what_it_presses_while_the_other_one_waves()
    {
        _player.PutOn();
        var button = MenuPlayer.Find(Menu, "Settings").RectTransform!;
        _player.Point(button);
        // The pose that ended the pointing. The right hand keeps it exactly while only the left
        // one moves.
        var still = _headset.Moments[^1];
        Wave(8);
        _headset.RightHand.Trigger.Press();
        Wave(8);
        // The left hand points at the same button and moves more, yet the pressing hand must stay
        // the active one, or the click would be lost on release.
        Assert.Equal(HandSide.Right, Rig.ActiveHand!.xrController!.side);
        _headset.RightHand.Trigger.Release();
        Wave(2);
        _game.Settle();
        Assert.True(ZuCustomiseMenu.Instance!.InputIsActive);

        void Wave(int frames)
        {
            // From the left hand to the button. The waving adds 0 to 3 degrees to this, in turn.
            var way = Toward(button, still.LeftHand.position);
            for (var i = 0; i < frames; i++)
            {
                _headset.Now = still with { LeftHand = new Pose(still.LeftHand.position, way * Rotation.Euler(0f, i % 4, 0f)) };
                _game.Host.Step();
            }
        }
    }

    [Fact]
    public void A_list_is_let_go_by_a_hand_that_is_lost_and_a_trembling_one_still_clicks_on_its_rows()
    {
        _player.PutOn();
        _player.Use(Menu, "Settings");
        _player.Use(Menu, "Tab CustomiseHeadset");
        var row = MenuPlayer.Find(Menu, "Centre").RectTransform!;
        var list = row.SceneObject.FindInAncestors<CustomScrollRect>()!;
        // Begins count up and ends count down, so 1 means that one drag is going on, and 0 that
        // each has been ended.
        var drags = 0;
        ZuInputModule.Instance!.DragBegan += _ => drags++;
        ZuInputModule.Instance.DragEnded += _ => drags--;
        _player.Point(row);
        _headset.RightHand.Trigger.Press();
        // Moving the pointer 200 units with the trigger held turns the press into a drag.
        _player.Point(row, aside: new Vector3(0f, 200f, 0f));
        Assert.Equal(1, drags);
        // The trigger is not released here: losing the hand must end the drag by itself, otherwise
        // the list would hang on a hand that is not there.
        _headset.LostHands.Add(HandSide.Right);
        _game.Host.Step(2);
        Assert.Equal(0, drags);

        // It comes back as it went: that is no press.
        _headset.LostHands.Clear();
        _game.Host.Step(10);
        _headset.RightHand.Trigger.Release();
        _game.Host.Step(60);
        // The trigger was still down when the hand returned. Neither that nor its release may
        // begin a drag or leave one open.
        Assert.Equal(0, drags);

        var option = MenuPlayer.Find(Menu, "XR.ShowSpectatorCamera");
        list.SetNormalizedPosition(0f, 1);
        _game.Host.Step(30);
        // Shaking moves the pointer a little during the click, which must count as a click and not
        // as a drag of the list.
        _player.ClickTrembling(option.RectTransform!);
        _game.Settle();
        Assert.Equal(1, XRPlayerSettingsData.Instance!.ShowSpectatorCamera!.Value);
    }

    [Fact]
    public void A_slow_computer_shows_the_game_in_the_headset_and_afterwards()
    {
        _game.Settle();
        GlobalUIMethods.ToggleVRConnection();
        // Twenty frames a second. The 40 frames that follow are two seconds, by which time the
        // black must have gone entirely.
        _game.Host.StepUntil(static () => XRSystem.Connected, seconds: 0.05);
        _game.Host.Step(40, 0.05);
        Assert.Equal(0f, XRSystem.Instance!.BlackFadeAmount);
        GlobalUIMethods.ToggleVRConnection();
        _game.Host.StepUntil(static () => !XRSystem.Connected, seconds: 0.05);
        _game.Host.Step(40, 0.05);
        Assert.Equal(0f, XRSystem.Instance.BlackFadeAmount);
    }

    [Fact]
    public void Whoever_plays_with_a_gamepad_is_not_taught_to_use_sticks()
    {
        _player.PutOn();
        // Both hands are missing, as when the controllers lie switched off, so no sticks may be
        // drawn.
        _headset.LostHands.UnionWith([HandSide.Left, HandSide.Right]);
        _game.Host.Step(2);
        Assert.DoesNotContain(Rig.hands, static hand => hand.drumstickTransform!.SceneObject.ActiveInHierarchy);
        // With isFirst the record of played difficulties is left alone, so a lesson would be due
        // if there were hands to teach.
        var play = Play(TrackData.DifficultyType.Easy, isFirst: true);
        var start = play.CurrentTrackTick;
        _game.Host.Step(120);
        // The song must run on. A lesson that waits for sticks would hold it up.
        Assert.True(play.CurrentTrackTick > start);
        // They may take them up later.
        Assert.True(XRPlayerSettingsData.ShouldShowTutorialForDifficulty(TrackData.DifficultyType.Easy));
    }

    /// <summary>The headset has the game wait until shortly before it wants the picture, now longer and now shorter.</summary>
    [Fact]
    public void Hits_count_from_when_the_hands_were_read()
    {
        var frame = 0;
        // Passes 4, 8 and 0 milliseconds in turn while the game waits for the headset, so the wait
        // differs from frame to frame.
        _headset.Waiting = () => _game.Host.Pass(++frame % 3 * 0.004);
        _player.PutOn();
        var play = Play(TrackData.DifficultyType.Normal);
        var hands = new HandPlayer(_headset);
        for (var i = 0; i < 60 * 180 && !play.Completed; i++)
        {
            // The game's clock must include that wait. Otherwise hits would be timed by up to 8
            // milliseconds too early, and differently in each frame.
            Assert.Equal(Clock.RealNow, Clock.UnscaledNow);
            hands.Act(play, play.CurrentTrackTick + TrackTick.OneSecond / 60, Frame);
            hands.MoveHands(Frame);
            _game.Host.Step();
        }
        // A combo as long as the number of notes means that none was missed. The description of
        // the track helps to find the one that was.
        Assert.True(play.Combo == play.MaxPossibleScoreState.TotalHitableNotes,
            SongRun.Describe(play.TrackData!.TrackDataSections[0].trackData!));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_start_that_fails_says_what_is_missing(bool lacksGraphics)
    {
        _game.Settle();
        (_headset.CanStart, _headset.LacksGraphics) = (false, lacksGraphics);
        GlobalUIMethods.ToggleVRConnection();
        _game.StepUntil(static () => ModalMessageDialog.Instance!.IsActive);
        // The two causes have different messages, so a player without the graphics is not told to
        // look at the connection.
        Assert.Equal((lacksGraphics ? Strings.XR_GraphicsRequired : Strings.XR_ConnectionRequired).Translation,
            ModalMessageDialog.Instance!.CurrentMessage!.message);
    }

    /// <summary>
    /// The rotation that makes a hand at the given place point at the middle of a control. The
    /// place must be in the room's coordinates, so the control's centre is brought from its own
    /// space to the world and from there into the room.
    /// </summary>
    private static Quaternion Toward(RectTransform at, Vector3 from)
    {
        var room = XRSystem.ActiveXROrigin!.floorOffset!;
        return Rotation.Look(room.PointToLocal(at.PointToWorld(new Vector3(at.Rect.Center, 0f))) - from);
    }

    /// <summary>Seen from the eyes, as the player looked when the headset went on. In metres.</summary>
    private static void AssertAhead(Transform thing, Vector3 place)
    {
        var (eyes, metre) = (Rig.camera!.Transform, XRSystem.ActiveXROrigin!.Transform.WorldScale.X);
        // The conjugate undoes the rotation of the eyes, so the offset is in their right, up and
        // forward. Dividing by the scale of the origin turns world units into metres.
        var way = Vector3.Transform(thing.Position - eyes.Position, Quaternion.Conjugate(eyes.Rotation)) / metre;
        Assert.True(Vector3.Distance(place, way) < 0.03f, $"{way} instead of {place}");
        // A dot product of 0.9 allows about 26 degrees between the two directions, while the place
        // above must fit within 3 centimetres.
        Assert.True(Vector3.Dot(eyes.Forward, thing.Forward) > 0.9f, $"{thing.Forward} before {eyes.Forward}");
    }

    private void AssertWaits(PlayState play, int seconds)
    {
        _game.StepUntil(static () => GameStates.PausedTrack.IsActive());
        // Read only once the pause has begun, since the song still moves until then. After that
        // not a single tick may pass.
        var now = play.CurrentTrackTick;
        _game.Host.Step(seconds * 60);
        Assert.Equal((now, true), (play.CurrentTrackTick, GameStates.PausedTrack.IsActive()));
    }

    /// <summary>
    /// Resumes from the pause menu and returns only when the song has passed the tick at which it
    /// stood, because the playing state alone does not prove that time runs.
    /// </summary>
    private void GoOn(PlayState play)
    {
        _game.Host.Step(30);
        _player.Use(Menu, "Continue", staysInMenus: false);
        var now = play.CurrentTrackTick;
        _game.StepUntil(() => GameStates.PlayingTrack.IsActive() && play.CurrentTrackTick > now);
    }

    /// <summary>
    /// Loads the second song of the list and returns its state of play. Unless isFirst is set, the
    /// difficulties count as played, which keeps the lesson away.
    /// </summary>
    private PlayState Play(TrackData.DifficultyType difficulty, bool isFirst = false)
    {
        if (!isFirst) XRPlayerSettingsData.Instance!.HasPlayedXRDifficulty!.Value = (int)TrackData.DifficultyType.Zu;
        LoadIntoPlayingGameState.LoadTrack(
            TrackListSystem.PrimaryTrackList!.Handles[1].GetSetupForDifficulty(difficulty), fromUserRequest: false);
        // Paused counts as arrived too: with the headset off, the song is paused as soon as it is
        // loaded, and waiting for play alone would not end.
        _game.StepUntil(static () => GameStates.PlayingTrack.IsActive() || GameStates.PausedTrack.IsActive());
        return Track.PlayStates[0];
    }
}

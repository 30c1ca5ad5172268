/*
 * Proves that player settings have an effect a player can notice during a song. A table pairs a
 * setting's name with a value other than the usual one and with a probe that reads something off a
 * MomentStage. The first test probes three times per setting, with the usual value, the other one
 * and the usual one again, all on one shared stage. A probe must therefore give the same answer
 * whenever the settings are the same. Pausing on lost focus needs the whole game and has a test of
 * its own.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Gameplay;

/// <summary>What only shows while somebody plays.</summary>
public sealed class SettingsInPlayTests
{
    /// <summary>Another value than the usual one, and what the player sees, hears or feels of it.</summary>
    private static readonly Dictionary<string, (int Other, Func<MomentStage, object?> Effect)> Effects = new()
    {
        ["DisableTrackMotion"] = (1, static s => s.Bends),
        ["HideMissedNotes"] = (1, static s => s.At(1.9, 0.18).CountDrawn()),
        ["NoteBeamLength"] = (80, static s => s.At(1.8).ReadTrack()),
        ["NoteBeamBrightness"] = (90, static s => s.At(1.8).ReadTrack()),
        ["TrackLinesLength"] = (90, static s => s.At(1.8).ReadTrack()),
        ["TrackLinesBrightness"] = (90, static s => s.At(1.8).ReadTrack()),
        ["_EnableColoredTrackLines"] = (1, static s => s.At(1.8).ReadTrack()),
        ["EnableColorOverrides"] = (1, static s => s.At(1.8).ReadTrack()),
        ["GameplayCameraZoom"] = (60, static s => s.At(1.8).Zoom),
        ["_BackgroundQualityLevel"] = (0, static s => s.At(1.8).Tiles),
        ["BackgroundOverride"] = (1, static s => s.At(1.8).World),
        ["EnableBackgroundLyrics"] = (0, static s => s.At(1.8, 0.3).Words),
        ["BackgroundTrackActivityCurveProfile"] = (0, static s => s.Hit(2.05).Sky),
        ["PerfectPlusStyle"] = (1, static s => s.Hit(2.05).Judgement),
        ["JudgementLogCount"] = (5, static s => s.Hit(2.05).CountJudgements()),
        ["HudDistance"] = (80, static s => s.At(1.8).DisplayPlace),
        ["HudTrackInfo"] = (2, static s => s.At(1.8).Title),
        ["_DisableCameraShake"] = (1, static s => s.At(1.8).Shake()),
        ["PlayNoteTickSFX"] = (0, static s => s.CountNoteSounds()),
        ["MouseAlwaysMoves"] = (0, static s => s.At(0.5).TurnWithMouse(20f)),
        ["SensitivityStick"] = (200, static s => s.At(0.5).TurnWithStick()),
        ["GamepadControlStyle"] = (1, static s => s.At(0.5).TurnWithStick()),
        ["GamepadAssistAmount"] = (0, static s => s.At(0.5).TurnWithStick()),
        ["HapticFeedbackEnable"] = (0, static s => s.At(0.5).Tremble()),
        ["SensitivityTouch"] = (200, static s => s.At(0.5).TurnWithFinger()),
        ["BeatTouchOffsetLandscape"] = (90, static s => s.At(0.5).BeatsWithFingerAt(0.2f)),
        ["BeatTouchPositionLandscape"] = (1, static s => s.At(0.5).BeatsWithFingerAt(0.05f)),
        ["BeatTouchOffsetPortrait"] = (90, static s => s.At(0.5).BeatsWithFingerAt(0.5f, 0.245f, isUpright: true)),
        ["BeatTouchPositionPortrait"] = (0, static s => s.At(0.5).BeatsWithFingerAt(0.5f, 0.05f, isUpright: true)),
        ["MotionAimAssist"] = (100, static s => s.At(1.95).AimWithFinger()),
        ["UseMotionControls"] = (2, static s => s.At(0.5).TurnPad()),
        ["GamepadMotionAlwaysMoves"] = (0, static s => s.At(0.5).TurnPad(isOn: true)),
        ["SensitivityGyro"] = (200, static s => s.At(0.5).TurnPad(isOn: true)),
        ["BeatTouchOpacity"] = (20, static s => s.At(0.5).ReadPanel(SongRun.Play.Container!.beatTouchesVisualQuad!)),
        ["WheelTouchOpacity"] = (20, static s => s.At(0.5).ReadPanel(SongRun.Play.Container!.wheelTouchesVisualQuad!)),
        ["DisableSpinFlash"] = (1, static s => s.Hit(7.1).CountSpinFlashes()),
        ["HoldNoteAssistance"] = (1, static s => s.Hit(4.7).TurnWithMouse(40f)),
        ["ClearNotesAfterConsecutiveMisses"] = (1, static s => s.At(MomentStage.Hard, 1.5).CountNotesTakenAway()),
        ["NoFailMode"] = (1, static s => s.At(MomentStage.Hard, 0.1).LoseAllHealth()),
    };

    /// <summary>Those, and what other tests of play or of its sound ask for.</summary>
    internal static IEnumerable<string> Shown => [.. Effects.Keys, "PauseOnLostFocus", "MusicPreviewVolume", "_DisableAudioFilter"];

    /// <summary>
    /// Goes through the table and compares the three readings of each setting: the second has to
    /// differ from the first, the third has to equal it. So a setting fails if it does nothing, and
    /// also if its effect outlives it.
    /// </summary>
    [Fact]
    public void Every_setting_does_something_and_stops_doing_it()
    {
        // One stage serves the whole table, so a setting that leaves something behind can also
        // distort the readings of those after it. Read the first fault first.
        using var stage = new MomentStage();
        // Faults are gathered and asserted at the end, so that one run names all the settings that
        // fail and not just the first.
        var faults = new List<string>();
        foreach (var (name, (other, effect)) in Effects)
        {
            var value = FindValue(name);
            var usual = value.Value;
            // Guards the table itself. If the usual value ever becomes the one listed here, the
            // setting would seem to change nothing, so the test stops at once instead of blaming
            // the game.
            Assert.NotEqual(usual, other);
            var before = effect(stage);
            value.Value = other;
            var changed = effect(stage);
            value.Value = usual;
            var after = effect(stage);
            // Equals compares boxed numbers and tuples by value but arrays by reference. A probe
            // has to return something with value equality, or equal readings would count as
            // different and the check below would fail.
            if (Equals(before, changed)) faults.Add($"{name} changes nothing: {before}");
            if (!Equals(before, after)) faults.Add($"{name} leaves {after} for {before}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// Loses the focus once with the setting off and once with it on, and expects the pause to
    /// follow the setting.
    /// </summary>
    [Fact]
    public void A_lost_window_pauses_the_play_if_the_player_wants_that()
    {
        using var game = new WholeGame();
        game.Settle();
        var song = TrackListSystem.PrimaryTrackList!.Handles[0];
        LoadIntoPlayingGameState.LoadTrack(new PlayableTrackDataSetup(song, TrackData.DifficultyType.Easy, default), fromUserRequest: false);
        game.StepUntil(static () => GameStates.PlayingTrack.IsActive());
        // Off has to come first, while the song still runs. The loop gives back the focus but does
        // not unpause the track itself, so a pause from an earlier round could be mistaken for one
        // of this round.
        foreach (var pauses in new[] { false, true })
        {
            PlayerSettingsData.Instance!.PauseOnLostFocus.SetValue(pauses);
            App.ReportFocus(false);
            // The loss is reported between frames; one step lets the game react before the pause
            // is read.
            game.Host.Step();
            Assert.Equal(pauses, Track.IsPaused);
            App.ReportFocus(true);
        }
    }

    /// <summary>
    /// Asks the stores in the order of the array and takes the first that knows the name, so a name
    /// held by two stores means the earlier one. A name that none knows makes First throw, which
    /// shows a misspelt or removed setting at once.
    /// </summary>
    private static IIntValue FindValue(string name)
    {
        DataStore?[] stores =
        [
            PlayerSettingsData.Instance, PlayerSettingsProfileStore.Instance, PlayerInputSettingsProfileStore.Instance,
            HUDPlayerSettings.Instance, TrackPlayerSettings.Instance, GraphicsSettingsDataStore.Instance,
            InputAccessibilityPlayerSettings.Instance, PlayerProfileStore.GetProfile(0),
        ];
        return stores.Select(store => store!.IntValueForBaseName.GetValueOrDefault(name)).First(static value => value != null)!;
    }
}

using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Playback;
using Zelk.Rendering;
using Zelk.Services;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Every option of the settings does something at once, still does it after the next start, and can be undone.</summary>
public sealed class SettingsTableTests
{
    /// <summary>What the game does for each option.</summary>
    private static readonly Dictionary<string, Func<object?>> Effects = new()
    {
        ["Language"] = static () => "UI_Yes".TranslationOrEmpty(),
        ["PauseOnLostFocus"] = static () => Play.PauseOnLostFocus,
        ["TrackSpeedOverride"] = static () => Play.TrackSpeedOverride,
        ["HideMissedNotes"] = static () => Play.HideMissedNotes,
        ["VisualMissEffectType"] = static () => IsOn(Preview.WheelVisuals!.SceneObject.FindInDescendants<EnableObjectsWithSetting>(inactiveToo: true)!.objects[0].obj),
        ["HudLayout"] = static () => ShaderGlobals.IsKeywordEnabled("HUD_SHAPE_CYLINDER_NOT_SPHERE"),
        ["HudDistance"] = static () => HUDPlayerSettings.Instance!.HudDistance.GetValue(),
        ["JudgementPlacement"] = static () => Hud("JudgementPlacement"),
        ["JudgementLogCount"] = static () => Scene.Find<DomeHud>()!.GetValue("JudgementLogCount"),
        ["PerfectPlusStyle"] = static () => PlayerSettingsProfileStore.Instance!.NoPerfectPlus,
        ["FullComboIndicatorStyle"] = static () => Hud("FullComboIndicatorStyle"),
        ["AccuracyBarPlacement"] = static () => Hud("AccuracyBarPlacement"),
        ["TrackTimeBarPlacement"] = static () => Hud("TrackTimeBarPlacement"),
        ["HudTrackInfo"] = static () => Scene.Find<DomeHud>()!.GetValue("HudTrackInfo"),
        ["Vsync"] = static () => Window.VSyncCount,
        ["Frame limit"] = static () => App.TargetFrameRate,
        ["BufferingFrameCount"] = static () => Window.MaxQueuedFrames,
        ["GraphicsLevel"] = static () => ShaderGlobals.IsKeywordEnabled("_REDUCE_EFFECT_QUALITY"),
        ["RenderScale"] = static () => MathF.Round(RenderSettings.RenderScale / QualityScale, 2),
        ["_AntiAliasing"] = static () => RenderSettings.EdgeSmoothing,
        ["_BackgroundQualityLevel"] = static () => GraphicsSettingsDataStore.Instance!.BackgroundQualityLevel,
        ["BloomScale"] = static () => RenderSettings.BloomOffWeight,
        ["BackgroundOverride"] = static () => PlayerSettingsData.Instance!.BackgroundOverride.GetValue(),
        ["EnableBackgroundLyrics"] = static () => PlayerSettingsData.Instance!.EnableBackgroundLyricsValue,
        ["DisableEQ"] = static () => PlayerSettingsData.Instance!.DisableEQ.GetValue(),
        ["EQOpcaticy"] = static () => ShaderGlobals.GetFloat(ShaderIds.Of("_GlobalEqualizerOpacity")),
        ["GameplayCameraZoom"] = static () => GraphicsSettingsDataStore.Instance!.GameplayCameraZoomRemapped,
        ["TrackOpacity"] = static () => Track.GetFloat(ShaderIds.Of("_Alpha")),
        ["TrackSkinOpacity"] = static () => Track.GetVector(PatternParams).W,
        ["TrackSkinSaturation"] = static () => Track.GetVector(PatternParams).Z,
        ["TrackSkinHueCycleStyle"] = static () => Track.GetVector(PatternParams).Y == 0f,
        ["TrackSkinNoteShadow"] = static () => Track.GetVector(PatternParams).X,
        ["NoteBeamLength"] = static () => Play.NoteBeamLength,
        ["NoteBeamBrightness"] = static () => Play.NoteBeamBrightness,
        ["TrackLinesLength"] = static () => Play.TrackLinesLength,
        ["TrackLinesBrightness"] = static () => Play.TrackLinesBrightness,
        ["_EnableColoredTrackLines"] = static () => Play.EnableColoredTrackLines,
        ["MasterVolume"] = static () => Loudness("MasterVolume"),
        ["MusicVolume"] = static () => Loudness("MusicVolume"),
        ["SFXVolume"] = static () => Loudness("SFXVolume"),
        ["VoiceVolume"] = static () => Loudness("VoiceVolume"),
        ["MusicPreviewVolume"] = static () => PlayerSettingsData.Instance!.MusicPreviewVolume.GetValue(),
        ["MenuMusicStyle"] = static () => PlayerSettingsData.Instance!.MenuMusicStyle.GetValue(),
        ["PlayNoteTickSFX"] = static () => Play.PlayNoteTickSFX,
        ["_DisableAudioFilter"] = static () => Play.DisableAudioFilter,
        ["MuteOnLostFocus"] = LoudnessInBackground,
        ["WedgeA"] = static () => PlayStateContainer.AltSettings.GetCurrent(PlayerProfileStore.GetProfile(0)).Wedge0Alt,
        ["WedgeB"] = static () => PlayStateContainer.AltSettings.GetCurrent(PlayerProfileStore.GetProfile(0)).Wedge1Alt,
        ["DisableAudioDeviceChangePopup"] = static () => PlayerSettingsData.Instance!.DisableAudioDeviceChangePopup.GetValue(),
        ["EnableColorOverrides"] = static () => Play.ColorProfile,
        ["ScaleUI"] = static () => ZelkGame.ScaleUI,
        ["DisableTrackMotion"] = static () => Play.DisableTrackMotion,
        ["_DisableCameraShake"] = static () => PlayerSettingsData.Instance!.DisableCameraShake,
        ["BackgroundTrackActivityCurveProfile"] = static () =>
            Zelk.Backgrounds.BackgroundSystem.Instance!.GetCurrentTrackActivityCurveProfile()?.profileName?.Key,
        ["DisableSpinFlash"] = static () => Play.DisableSpinFlash,
        ["DisableScratchColorFlashing"] = static () => ShaderGlobals.GetFloat(ShaderIds.Of("_ScratchColorCyclingAmount")),
        ["Sensitivity"] = static () => InputMapping.AllControllers.OfType<MouseGameController>().Single()
            .GetKeyHandles(ActionSets.None, ZelkCommands.CursorWheelDelta)!.OfType<MouseKey>().Single().Sensitivity,
        ["MouseAlwaysMoves"] = static () => Play.MouseAlwaysMoves,
        ["EnableMouseScrollWheel"] = static () => PlayerSettingsData.Instance!.EnableMouseScrollWheel.GetValue(),
        ["SensitivityStick"] = static () => Play.SensitivityStick,
        ["GamepadControlStyle"] = static () => Play.GamepadControlStyle,
        ["GamepadAssistAmount"] = static () => Play.GamepadAssistAmount,
        ["HapticFeedbackEnable"] = static () => Play.HapticFeedbackEnable,
        ["SensitivityTouch"] = static () => Play.SensitivityTouch,
        ["BeatTouchOffsetLandscape"] = static () => Play.BeatTouchOffsetLandscape,
        ["BeatTouchPositionLandscape"] = static () => Play.BeatTouchPositionLandscape,
        ["BeatTouchOpacity"] = static () => Play.BeatTouchOpacity,
        ["WheelTouchOpacity"] = static () => Play.WheelTouchOpacity,
        ["NoFailMode"] = static () => Play.NoFailMode,
        ["HoldNoteAssistance"] = static () => Play.HoldNoteAssistance,
        ["ClearNotesAfterConsecutiveMisses"] = static () => Play.ClearNotesAfterConsecutiveMisses,
    };

    /// <summary>They choose for the apply button, or have a page of their own with tests of its own.</summary>
    private static readonly string[] Others =
        ["Screen mode", "Screen size", "Refresh rate", "InputOffset", "AudioLatency", "TrackSpeed", "Device", "Keys of the editor", "UseMotionControls"];

    private static readonly int PatternParams = ShaderIds.Of("_PatternParams");

    private static PlaySettings Play => PlaySettings.OfPlayer(0);

    [Fact]
    public void Every_option_works_at_once_and_after_the_next_start_until_it_is_reset()
    {
        var (before, changed) = (new Dictionary<string, object?>(), new Dictionary<string, object?>());
        string kept;
        using (var game = new WholeGame())
        {
            foreach (var (_, options) in VisitPages(game))
                foreach (var option in options)
                {
                    AssertTexts(option);
                    Assert.True(Effects.ContainsKey(option.Name), $"Say among the effects what {option.Name} changes.");
                    before[option.Name] = Effects[option.Name]();
                    // A list has a second value wherever it stands, and one with a different look on each side of the usual one.
                    option.ChangeOption(option.TargetIndex > option.ValueRange.min && option.Name != "PerfectPlusStyle" ? -1 : 1, instant: true);
                    game.Host.Step(14);
                    changed[option.Name] = Effects[option.Name]();
                    Assert.True(!Equals(before[option.Name], changed[option.Name]), $"{option.Name} changes nothing.");
                }
            kept = game.EndAndKeep();
        }
        Assert.Equal(Effects.Keys.Order(), changed.Keys.Order());

        using (var game = new WholeGame(saved: kept))
            foreach (var (page, options) in VisitPages(game))
            {
                foreach (var option in options) AssertEffect(changed, option.Name);
                page.FindInDescendants<ZuOptionValueResetGroup>()?.SetToDefaults();
                game.Host.Step(14);
                foreach (var option in options) AssertEffect(before, option.Name);
            }
        Directory.Delete(kept, recursive: true);
    }

    private static void AssertTexts(ZuNavigableOptionMultiChoice option)
    {
        for (var i = option.ValueRange.min; i < option.ValueRange.max; i++)
            if (option.GetValueText(i) is { } key && key.Contains('_')) Assert.True(key.TranslationOrEmpty() != "", $"There is no text {key}.");
    }

    private static void AssertEffect(Dictionary<string, object?> expected, string option) =>
        Assert.Equal((option, expected[option]), (option, Effects[option]()));

    private static IEnumerable<(SceneObject Page, List<ZuNavigableOptionMultiChoice> Options)> VisitPages(WholeGame game)
    {
        // What devices can do is offered once they are there.
        InputDevices.Add(new Gamepad());
        _ = game.Host.Mouse;
        game.Host.TouchScreen.Begin(1, Vector2.One);
        game.Host.Step();
        game.Host.TouchScreen.End(1, Vector2.One);
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
        game.Settle();
        game.StepUntil(static () => TrackPreviewHelper.CurrentPreviewPlayState != null);
        foreach (var page in GameStates.FindRelativeToDeepestState("CustomiseMenu")!.childStates)
        {
            page.BecomeActive();
            game.Host.Step(14);
            var options = new List<ZuNavigableOptionMultiChoice>();
            ZuCustomiseMenu.Instance!.SceneObject.GetAllInDescendants(options);
            options.RemoveAll(option => Others.Contains(option.Name));
            yield return (ZuCustomiseMenu.Instance.SceneObject, options);
        }
    }

    private static float QualityScale => GraphicsSystem.TryGetGraphicsQualitySettingsCollection(out var qualities)
        ? qualities.graphicsSettings[GraphicsSettingsDataStore.Instance!.GraphicsLevel!.Value].RenderScale
        : 1f;

    private static PlayState Preview => TrackPreviewHelper.CurrentPreviewPlayState!;

    /// <summary>What the track is drawn with.</summary>
    private static PropertyBlock Track
    {
        get
        {
            var block = new PropertyBlock();
            Preview.Container!.SplineRenderer!.bonedMesheStrip!.skinnedMeshRenderer!.GetBlock(block);
            return block;
        }
    }

    /// <summary>On which side the display shows what the setting moves: how far from the middle is a matter of others, too.</summary>
    private static object Hud(string setting)
    {
        var parts = new List<DomeHudLayoutElement>();
        Preview.Hud!.SceneObject.GetAllInDescendants(parts, inactiveToo: true);
        var part = parts.Single(part => part.playerValue == setting);
        return part.SceneObject.ActiveSelf ? part.Transform.LocalPosition.Sign() : "nowhere";
    }

    private static object? LoudnessInBackground()
    {
        App.ReportFocus(false);
        var volume = AudioOutput.ListenerVolume;
        App.ReportFocus(true);
        return volume;
    }

    private static bool IsOn(EngineObject? shown) => shown switch
    {
        SceneObject o => o.ActiveSelf,
        Transform t => t.SceneObject.ActiveSelf,
        _ => ((Behaviour)shown!).Enabled,
    };

    private static object? Loudness(string volume) =>
        SoundEffectAssets.Instance!.MixerSettings!.mainMixer!.GetFloat(volume, out var decibel) ? decibel : null;
}

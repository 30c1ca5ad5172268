/*
 * Changes the options of the settings pages one by one and compares what the game does before the
 * change, after it, and in a second game. Effects maps the name of an option to a probe that reads
 * the running game; an option without a probe is judged by its target index. VisitPages opens one
 * page after another and hands its options to the test, which works on them while that page is
 * open. The first game leaves its saved data in a folder. The second starts from it, expects the
 * changed values, resets each page and expects the first values again.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Playback;
using Zelk.Rendering;
using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Every option of the settings does something at once, still does it after the next start, and can be undone.</summary>
public sealed class SettingsTableTests
{
    /// <summary>What the game does for each option. What shows in play alone is in the table of <see cref="SettingsInPlayTests"/>.</summary>
    private static readonly Dictionary<string, Func<TestHost, object?>> Effects = new()
    {
        ["Language"] = static _ => "UI_Yes".TranslationOrEmpty(),
        ["TrackSpeedOverride"] = static _ => GetTrackSpeed(),
        ["VisualMissEffectType"] = static _ => IsOn(Preview.WheelVisuals!.SceneObject.FindInDescendants<EnableObjectsWithSetting>(inactiveToo: true)!.objects[0].obj),
        ["HudLayout"] = static _ => ShaderGlobals.IsKeywordEnabled("HUD_SHAPE_CYLINDER_NOT_SPHERE"),
        ["JudgementPlacement"] = static _ => Hud("JudgementPlacement"),
        ["FullComboIndicatorStyle"] = static _ => Hud("FullComboIndicatorStyle"),
        ["AccuracyBarPlacement"] = static _ => Hud("AccuracyBarPlacement"),
        ["TrackTimeBarPlacement"] = static _ => Hud("TrackTimeBarPlacement"),
        ["Vsync"] = static _ => Window.VSyncCount,
        ["Frame limit"] = static _ => App.TargetFrameRate,
        ["BufferingFrameCount"] = static _ => Window.MaxQueuedFrames,
        ["GraphicsLevel"] = static _ => ShaderGlobals.IsKeywordEnabled("_REDUCE_EFFECT_QUALITY"),
        ["RenderScale"] = static _ => MathF.Round(RenderSettings.RenderScale / QualityScale, 2),
        ["_AntiAliasing"] = static _ => RenderSettings.EdgeSmoothing,
        ["BloomScale"] = static _ => RenderSettings.BloomOffWeight,
        ["DisableEQ"] = HasSpectrum,
        ["EQOpcaticy"] = static _ => ShaderGlobals.GetFloat(ShaderIds.Of("_GlobalEqualizerOpacity")),
        ["TrackOpacity"] = static _ => Track.GetFloat(ShaderIds.Of("_Alpha")),
        ["TrackSkinOpacity"] = static _ => Track.GetVector(PatternParams).W,
        ["TrackSkinSaturation"] = static _ => Track.GetVector(PatternParams).Z,
        ["TrackSkinHueCycleStyle"] = static _ => Track.GetVector(PatternParams).Y == 0f,
        ["TrackSkinNoteShadow"] = static _ => Track.GetVector(PatternParams).X,
        ["MasterVolume"] = static _ => Loudness("MasterVolume"),
        ["MusicVolume"] = static _ => Loudness("MusicVolume"),
        ["SFXVolume"] = static _ => Loudness("SFXVolume"),
        ["VoiceVolume"] = static _ => Loudness("VoiceVolume"),
        ["MenuMusicStyle"] = HearMenuMusic,
        ["MuteOnLostFocus"] = static _ => LoudnessInBackground(),
        ["WedgeA"] = static _ => Wedge(NoteColorType.NoteA),
        ["WedgeB"] = static _ => Wedge(NoteColorType.NoteB),
        ["DisableAudioDeviceChangePopup"] = static _ => AsksForNewDevice(),
        ["ScaleUI"] = static _ => ZuCustomiseMenu.Instance!.SceneObject.FindInDescendants<SdfUiText>()!.PreferredHeight.RoundToInt(),
        ["DisableScratchColorFlashing"] = static _ => ShaderGlobals.GetFloat(ShaderIds.Of("_ScratchColorCyclingAmount")),
        ["Sensitivity"] = RollMouse,
        ["EnableMouseScrollWheel"] = Scroll,
    };

    /// <summary>They choose for the apply button, or have a page of their own with tests of its own.</summary>
    private static readonly string[] Others =
        ["Screen mode", "Screen size", "Refresh rate", "InputOffset", "AudioLatency", "TrackSpeed", "Device", "Keys of the editor", "UseMotionControls"];

    /// <summary>Where the next value does the same in the menus.</summary>
    private static readonly Dictionary<string, int> FarSteps = new() { ["TrackSpeedOverride"] = 20, ["EnableMouseScrollWheel"] = -2 };

    /// <summary>
    /// Probes above read X, Y, Z and W of this vector for four different options. The field is set
    /// after Effects, which does no harm because the lambdas read it only when they are called.
    /// </summary>
    private static readonly int PatternParams = ShaderIds.Of("_PatternParams");

    [Fact]
    public void Every_option_works_at_once_and_after_the_next_start_until_it_is_reset()
    {
        // Both tables are keyed by the option's name and outlive the first game, because the
        // second one is compared with them.
        var (before, changed) = (new Dictionary<string, object?>(), new Dictionary<string, object?>());
        string kept;
        using (var game = new WholeGame())
        {
            foreach (var (_, options) in VisitPages(game))
                foreach (var option in options)
                {
                    AssertTexts(option);
                    // The exclusive or wants each option in just one of the two tables: a new
                    // option that stands in neither fails here, and so does one that stands in
                    // both.
                    Assert.True(Effects.ContainsKey(option.Name) ^ SettingsInPlayTests.Shown.Contains(option.Name),
                        $"Say among the effects here, or among those in play, what {option.Name} changes.");
                    // Has to be read before the change below. That change goes one value down, or
                    // one up if the option stands at its minimum, unless FarSteps names another
                    // step: TrackSpeedOverride goes 20 up.
                    before[option.Name] = FindEffect(game, option);
                    // A list has a second value wherever it stands.
                    option.ChangeOption(FarSteps.GetValueOrDefault(option.Name, option.TargetIndex > option.ValueRange.min ? -1 : 1), instant: true);
                    game.Host.Step(14);
                    changed[option.Name] = FindEffect(game, option);
                    Assert.True(!Equals(before[option.Name], changed[option.Name]), $"{option.Name} changes nothing.");
                }
            kept = game.EndAndKeep();
        }
        // Finds a probe whose option was on none of the visited pages, for example after the
        // option got another name.
        Assert.Empty(Effects.Keys.Except(changed.Keys));

        using (var game = new WholeGame(saved: kept))
            foreach (var (page, options) in VisitPages(game))
            {
                // The whole page is compared before the reset, which takes the changed values
                // away.
                foreach (var option in options) AssertEffect(game, changed, option);
                // Without a reset group nothing happens here, and the options of such a page would
                // fail below, because they still have their changed values.
                page.FindInDescendants<ZuOptionValueResetGroup>()?.SetToDefaults();
                game.Host.Step(14);
                foreach (var option in options) AssertEffect(game, before, option);
            }
        Directory.Delete(kept, recursive: true);
    }

    private static void AssertTexts(ZuNavigableOptionMultiChoice option)
    {
        // The maximum is exclusive: a range from 0 to 3 gives the indexes 0, 1 and 2. Only a text
        // with an underscore is taken for a key that needs a translation; others, such as plain
        // numbers, pass unread.
        for (var i = option.ValueRange.min; i < option.ValueRange.max; i++)
            if (option.GetValueText(i) is { } key && key.Contains('_')) Assert.True(key.TranslationOrEmpty() != "", $"There is no text {key}.");
    }

    /// <summary>
    /// The name stands in both tuples so that a failed comparison tells which option it was.
    /// </summary>
    private static void AssertEffect(WholeGame game, Dictionary<string, object?> expected, ZuNavigableOptionMultiChoice option) =>
        Assert.Equal((option.Name, expected[option.Name]), (option.Name, FindEffect(game, option)));

    /// <summary>What only shows in play is tested there: here it has to be kept.</summary>
    private static object? FindEffect(WholeGame game, ZuNavigableOptionMultiChoice option) =>
        Effects.TryGetValue(option.Name, out var effect) ? effect(game.Host) : option.TargetIndex;

    /// <summary>
    /// As an iterator it goes on to the next page only when the caller asks for it, so the options
    /// it gave out belong to the open page until then. Collecting all pages first would leave the
    /// caller with the last one open.
    /// </summary>
    private static IEnumerable<(SceneObject Page, List<ZuNavigableOptionMultiChoice> Options)> VisitPages(WholeGame game)
    {
        // What devices can do is offered once they are there.
        InputDevices.Add(new Gamepad());
        // The value is thrown away: the property is read only for what reading it does.
        _ = game.Host.Mouse;
        game.Host.TouchScreen.Begin(1, Vector2.One);
        game.Host.Step();
        game.Host.TouchScreen.End(1, Vector2.One);
        game.Settle();
        GameStates.FindRelativeToDeepestState("CustomiseMenu").BecomeActive();
        game.Settle();
        // The probes that go through Preview need a play of the preview and would throw without
        // one.
        game.StepUntil(static () => TrackPreviewHelper.CurrentPreviewPlayState != null);
        foreach (var page in GameStates.FindRelativeToDeepestState("CustomiseMenu")!.childStates)
        {
            page.BecomeActive();
            game.Host.Step(14);
            var options = new List<ZuNavigableOptionMultiChoice>();
            ZuCustomiseMenu.Instance!.SceneObject.GetAllInDescendants(options);
            options.RemoveAll(option => Others.Contains(option.Name));
            // The object is that of the whole menu each time. What is found below it depends on
            // the page that is active, for the reset group as well as for the options.
            yield return (ZuCustomiseMenu.Instance.SceneObject, options);
        }
    }

    /// <summary>
    /// The probe of RenderScale divides by this, so that the part which comes from the graphics
    /// level is not taken for an effect of the option. Without quality settings the factor is 1 and
    /// changes nothing.
    /// </summary>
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
        // Single throws unless exactly one part follows the setting. Inactive parts are searched
        // too, because a hidden part is a valid answer: "nowhere".
        var part = parts.Single(part => part.playerValue == setting);
        return part.SceneObject.ActiveSelf ? part.Transform.LocalPosition.Sign() : "nowhere";
    }

    private static float GetTrackSpeed()
    {
        // The speed is the distance covered between the times 10 and 11, rounded to one decimal so
        // that tiny differences between two games do not count.
        var path = Preview.TrackData!.Spline!;
        return MathF.Round((float)(path.GetTraveledDistanceForTime(11) - path.GetTraveledDistanceForTime(10)), 1);
    }

    /// <summary>The shapes of the wheel's parts of one colour.</summary>
    private static object Wedge(NoteColorType color)
    {
        // The colour comes from an applier above the part. A part without one gives null, which
        // equals no colour, and is left out.
        var parts = Preview.WheelVisuals!.AllReplaceableObjects.Where(part => part.SceneObject.FindInAncestors<WheelWedgeColorApplier>()?.wedgeColorType == color);
        // Joined into one text because the results are compared with Equals, which for a lazy
        // sequence would compare references and find a change every time.
        return string.Join(' ', parts.SelectMany(static part => part.replaceableAssets).SelectMany(static asset => asset.componentsToDrive)
            .OfType<MeshFilter>().Select(static shape => shape.SharedMesh?.Name));
    }

    private static object HasSpectrum(TestHost host)
    {
        // The spectrum is requested before the steps, and one level that is not zero is enough to
        // count as a spectrum.
        SpectrumProcessor.Instance.RequestForThisFrame();
        host.Step(3);
        return SpectrumProcessor.Instance.Levels.ToArray().Any(static level => level != Vector2.Zero);
    }

    private static object HearMenuMusic(TestHost host)
    {
        host.Step(30, 0.1);
        return SharedMenuMusic.PlaybackHandle.IsMusicPlaying();
    }

    /// <summary>Whether a change of the sound device leads to a question.</summary>
    private static bool AsksForNewDevice()
    {
        AudioOutput.ReportDevicesChanged();
        var dialog = ModalMessageDialog.Instance!;
        var asks = dialog.IsActive;
        // An open dialog would stay for the options that follow, and the next call could not tell
        // a new question from the old one.
        if (asks) dialog.CloseMenu(immediate: true);
        return asks;
    }

    /// <summary>How far the same push of the mouse goes.</summary>
    private static object RollMouse(TestHost host)
    {
        // The position is reported as it was and only the movement is new; the step after it lets
        // the input take up the report before the delta is read.
        host.Mouse.Report(host.Mouse.Position, new Vector2(100f, 0f));
        host.Step();
        return InputMapping.GetMouseDelta(ZelkCommands.CursorWheelDelta).X;
    }

    private static object Scroll(TestHost host)
    {
        host.Mouse.Wheel.Report(new Vector2(0f, 1f));
        host.Step();
        return InputMapping.GetScrollDelta().Y;
    }

    private static object? LoudnessInBackground()
    {
        App.ReportFocus(false);
        var volume = AudioOutput.ListenerVolume;
        // The focus is given back before the return because the other probes run in the same game.
        App.ReportFocus(true);
        return volume;
    }

    /// <summary>
    /// What is neither a SceneObject nor a Transform has to be a Behaviour. Anything else throws in
    /// the last arm, and so does null.
    /// </summary>
    private static bool IsOn(EngineObject? shown) => shown switch
    {
        SceneObject o => o.ActiveSelf,
        Transform t => t.SceneObject.ActiveSelf,
        _ => ((Behaviour)shown!).Enabled,
    };

    /// <summary>
    /// Gives null if the mixer does not know the name. Both readings are then equal, and the test
    /// reports that the option changes nothing.
    /// </summary>
    private static object? Loudness(string volume) =>
        SoundEffectAssets.Instance!.MixerSettings!.mainMixer!.GetFloat(volume, out var decibel) ? decibel : null;
}

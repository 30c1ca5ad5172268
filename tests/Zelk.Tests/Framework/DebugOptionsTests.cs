/*
 * Tests the switches for developers: that they survive saving and loading, that the debug panel
 * reads and sets them by name, and that the automatic run plays through the songs. The last two
 * need the whole game, since the options act on its graphics, mixer, language and stored data.
 * Names must be unique, because the helpers look up options and actions with Single.
 */
using Zelk.Framework;
using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Framework;

public sealed class DebugOptionsTests
{
    [Fact]
    public void Switches_can_be_kept()
    {
        using var host = new TestHost();
        (DebugOptions.HideHud, DebugOptions.DebugTrackSpeed, DebugOptions.DebugBackgroundOverride) = (true, 1.5f, 3);
        // Not set back by hand below, yet expected to be false after loading: this switch must not
        // be carried over.
        DebugOptions.RecordInput = true;
        // The values are changed again after saving, so what Load brings back can only come from
        // storage.
        DebugOptions.Save();
        (DebugOptions.HideHud, DebugOptions.DebugTrackSpeed, DebugOptions.DebugBackgroundOverride) = (false, 1f, -1);
        DebugOptions.Load();
        Assert.Equal((true, 1.5f, 3, false),
            (DebugOptions.HideHud, DebugOptions.DebugTrackSpeed, DebugOptions.DebugBackgroundOverride, DebugOptions.RecordInput));
    }

    [Fact]
    public void A_panel_would_find_them_all_and_settings_and_actions_beside_them()
    {
        using var game = new WholeGame();
        var panel = new ZelkDebugPanelWrapper();
        // Giving an option its own value must leave it unchanged; the name tells which one failed.
        foreach (var (_, name, get, set) in panel.Options)
        {
            var value = get();
            set(value!);
            Assert.True(Equals(value, get()), name);
        }
        Assert.Equal(panel.Options.Count, panel.Options.DistinctBy(static option => option.Name).Count());

        // The render scale and the sync count stop at their ends, 1 to 100 and 0 to 4.
        // Anti-aliasing goes round its four steps instead: -1 becomes 3 and 6 becomes 2. The
        // pipeline index does the same, so -1 gives the last one.
        Assert.Equal((1, 100), (Set("RenderScale", 0), Set("RenderScale", 250)));
        Assert.Equal((0, 4), (Set("VSyncCount", -3), Set("VSyncCount", 9)));
        Assert.Equal((3, 2), (Set("AntiAliasing", -1), Set("AntiAliasing", 6)));
        Assert.Equal(
            GraphicsSystem.TryGetGraphicsQualitySettingsCollection(out var qualities) ? qualities.graphicsSettings.Length - 1 : 0,
            Set("RenderPipeline", -1));
        var mixer = SoundEffectAssets.Instance!.MixerSettings!.mainMixer!;
        Set("BoostMusicVolumeLevel", 6f);
        // The level set before takes effect with the switch; turning it off must bring the mixer
        // back to 0 decibels.
        Set("BoostMusicVolume", true);
        Assert.True(mixer.GetFloat("MusicVolumeInternal", out var decibels));
        Assert.Equal(6f, decibels);
        Set("BoostMusicVolume", false);
        Assert.True(mixer.GetFloat("MusicVolumeInternal", out decibels));
        Assert.Equal(0f, decibels);

        var language = TranslationSystem.CurrentLanguage;
        Run("CycleLanguage");
        // The new language is not expected at once but after two steps.
        game.Host.Step(2);
        Assert.NotEqual(language, TranslationSystem.CurrentLanguage);
        PlayerStatsStore.Instance!.GamesStarted!.Value = 7;
        Run("DeleteSaveData");
        Assert.Equal(0, PlayerStatsStore.Instance.GamesStarted!.Value);
        Run("ResetPlayerPrefs");
        Assert.False(Preferences.Has("DebugOptions.HideHud"));

        // Returns what the option reads after being set, so that the caller sees the corrected
        // value.
        object? Set(string name, object value)
        {
            var option = panel.Options.Single(option => option.Name == name);
            option.Set(value);
            return option.Get();
        }

        void Run(string name) => panel.Actions.Single(action => action.Name == name).Run();
    }

    [Fact]
    public void Every_song_can_be_watched_for_a_while()
    {
        using var game = new WholeGame();
        game.Settle();
        // Fills the Arguments field below, which is null until then. The argument has to be in
        // place before Init.
        new AppAccess().SetStaticFields();
        AppAccess.Arguments.SetValue(["-autoUnitTests"]);
        var system = new AutoUnitTestsSystem();
        system.Init(null);
        var seen = new HashSet<string?>();
        while (system.IsActive)
        {
            system.UpdateInitialised();
            game.Host.Step();
            if (GameStates.PlayingTrack.IsActive()) seen.Add(Track.PlayHandle?.Setup.TrackDataSegments[0].metadata?.Title);
        }
        // Compared as sets: each unlocked song must have been played, no locked one may have been,
        // and neither order nor repeats matter.
        Assert.Equal(TrackListSystem.PrimaryTrackList!.Handles.Where(static song => song.IsUnlocked).Select(static song => song.Title).ToHashSet(), seen);
    }

    private sealed class AppAccess : EngineAccessType
    {
        public static InternalAccess.ReflectionValue<IReadOnlyList<string>>? Arguments;
    }
}

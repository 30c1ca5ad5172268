/*
 * Builds a list of options, each with a delegate that reads a value and one that writes it. The
 * constructor adds the names in Switches first, found by reflection in DebugOptions, then the
 * settings written out by hand, and last the actions. Apart from SleepTimeInMs the values live
 * elsewhere, so Get shows what holds at that moment. Changes should go through Set, since saving,
 * clamping and reloading hang on it and not on the fields.
 */
namespace Zelk.Framework;

/// <summary>
/// What a panel for developers would show: switches, settings and actions, by category. The game has no such panel.
/// </summary>
public sealed partial class ZelkDebugPanelWrapper
{
    /// <summary>
    /// The first two are the highest values allowed, the third is a count: kinds of anti-aliasing
    /// run from 0 to 3.
    /// </summary>
    private const int MostRenderScale = 100, MostVSyncs = 4, AntiAliasingKinds = 4;

    /// <summary>These are tried out and forgotten.</summary>
    private static readonly string[] NotSaved =
    [
        nameof(DebugOptions.RecordInput), nameof(DebugOptions.RecordWheelDebugState), nameof(DebugOptions.HitVelocityThreshold),
        nameof(DebugOptions.DebugTrackSpeed), nameof(DebugOptions.DebugTrackOffset), nameof(DebugOptions.DebugBackgroundOverride),
    ];

    private readonly List<Option> _options = [];

    public ZelkDebugPanelWrapper()
    {
        AddSwitches();
        AddSettings();
        Actions = MakeActions();
    }

    public IReadOnlyList<Option> Options => _options;

    public IReadOnlyList<(string Category, string Name, Action Run)> Actions { get; }

    /// <summary>
    /// Looked up at each use, so options made before the store exists work once it does. Until then
    /// their getters give 0 and their setters change nothing.
    /// </summary>
    private static GraphicsSettingsDataStore? Graphics => GraphicsSettingsDataStore.Instance;

    private void AddSwitches()
    {
        foreach (var (category, names) in Switches)
            foreach (var name in names)
            {
                // Finds public fields only; a switch turned into a property would give null here
                // and fail at the first Get or Set.
                var field = typeof(DebugOptions).GetField(name)!;
                Add(category, name, () => field.GetValue(null), value =>
                {
                    field.SetValue(null, value);
                    if (!NotSaved.Contains(name)) DebugOptions.Save();
                    AfterChange(name);
                });
            }
    }

    /// <summary>
    /// Called when the field already holds the new value, because the music volume is worked out
    /// from the fields. A switch without a case needs no further step here.
    /// </summary>
    private static void AfterChange(string name)
    {
        switch (name)
        {
            case nameof(DebugOptions.BoostMusicVolume) or nameof(DebugOptions.BoostMusicVolumeLevel): ApplyBoostedMusicVolumeIfNeeded(); break;
            case nameof(DebugOptions.AppendToTranslations): TranslationSystem.IncreaseGenerationId(); break;
            case nameof(DebugOptions.DebugBackgroundOverride): Track.PlayHandle?.ReloadIfPossible(); break;
        }
    }

    /// <summary>
    /// For values that are no plain switch: they have another name than their field, are part of a
    /// struct, belong to another store or must be kept in range.
    /// </summary>
    private void AddSettings()
    {
        Add("Leaderboards", "AllowEditorSubmissions", static () => DebugOptions.AllowEditorLeaderboardSubmissions, static on =>
        {
            DebugOptions.AllowEditorLeaderboardSubmissions = (bool)on;
            DebugOptions.Save();
        });
        Add("Test Config", nameof(SleepTimeInMs), () => SleepTimeInMs, time => SleepTimeInMs = (int)time);
        // Writes one component in place, which works only while MotionControlAngleScales is a
        // field; C# refuses this on a property that returns a struct.
        Add("Input / Motion", "MotionControlAngleScales_X", static () => DebugOptions.MotionControlAngleScales.X,
            static x => DebugOptions.MotionControlAngleScales.X = (float)x);
        Add("Input / Motion", "MotionControlAngleScales_Y", static () => DebugOptions.MotionControlAngleScales.Y,
            static y => DebugOptions.MotionControlAngleScales.Y = (float)y);
        Add("Input / Motion", "MotionControlAngleScales_Z", static () => DebugOptions.MotionControlAngleScales.Z,
            static z => DebugOptions.MotionControlAngleScales.Z = (float)z);
        Add("Sound", "PlayNoteSFX", static () => PlayerSettingsData.Instance?.PlayNoteTickSFX.GetBoolValue() ?? false,
            static on => PlayerSettingsData.Instance?.PlayNoteTickSFX.SetValue((bool)on ? 1 : 0));
        Add("Render Pipeline", "RenderPipeline", static () => Graphics?.GraphicsLevel.GetValue() ?? 0, SetGraphicsLevel);
        Add("Render Pipeline", "RenderScale", static () => Graphics?.RenderScale.GetValue() ?? 0, static percent =>
        {
            // Kept within 1 and 100, so 0 becomes 1 and 150 becomes 100.
            Graphics?.RenderScale.SetValue(((int)percent).Clamp(1, MostRenderScale));
            SaveDataLoader.ApplyGraphicsLevel(force: true);
        });
        Add("Quality Settings", "VSyncCount", static () => Graphics?.Vsync.GetValue() ?? 0,
            static count => Graphics?.Vsync.SetValue(((int)count).Clamp(0, MostVSyncs)));
        Add("Quality Settings", "BackgroundQualityLevel", static () => Graphics?.BackgroundQualityLevel ?? 0,
            static level => Graphics?.BackgroundQualityLevel = (int)level);
        Add("Post Processing", "PostProcessing", static () => RenderSettings.PostProcessing, static on => RenderSettings.PostProcessing = (bool)on);
        // Wraps round instead of stopping at the end: 4 becomes 0.
        Add("Post Processing", "AntiAliasing", static () => Graphics?._AntiAliasing.GetValue() ?? 0,
            static kind => Graphics?._AntiAliasing.SetValue(((int)kind).Repeat(AntiAliasingKinds)));
    }

    private void Add(string category, string name, Func<object?> get, Action<object> set) => _options.Add(new Option(category, name, get, set));

    private static void SetGraphicsLevel(object level)
    {
        // The number of levels comes from this collection; without it there is nothing to wrap by,
        // and the stored level stays.
        if (!GraphicsSystem.TryGetGraphicsQualitySettingsCollection(out var qualities)) return;
        Graphics?.GraphicsLevel.SetValue(((int)level).Repeat(qualities.graphicsSettings.Length));
        // The level is not passed on, so it has to be stored before this call.
        SaveDataLoader.ApplyGraphicsLevel(force: true);
    }

    /// <summary>Above the player's own volume, and back to what it was.</summary>
    private static void ApplyBoostedMusicVolumeIfNeeded()
    {
        const string volume = "MusicVolumeInternal";
        // Without a living mixer nothing is applied, though the switch itself has been set and
        // saved by then.
        if (SoundEffectAssets.Instance.Alive()?.MixerSettings?.mainMixer.Alive() is not { } mixer) return;
        if (DebugOptions.defaultVolumeInternal < 0f && mixer.GetFloat(volume, out var before)) DebugOptions.defaultVolumeInternal = before;
        // The level replaces the mixer's value and is not added to it. While the boost is off, a
        // changed level only writes defaultVolumeInternal again.
        mixer.SetFloat(volume, DebugOptions.BoostMusicVolume ? DebugOptions.BoostMusicVolumeLevel : DebugOptions.defaultVolumeInternal);
    }

    /// <summary>
    /// Set unboxes in the hand-written settings, so the value must have the exact type that Get
    /// returns: a float for SleepTimeInMs throws an InvalidCastException.
    /// </summary>
    public sealed record Option(string Category, string Name, Func<object?> Get, Action<object> Set);
}

/*
 * Turns the stored graphics level, render scale and anti-aliasing into render settings and shader
 * values. ApplyGraphicsLevel is called every frame once the data has loaded, and does its work
 * only when the three numbers differ from those it applied last, which static fields remember.
 */
namespace Zelk.Framework;

public sealed partial class SaveDataLoader
{
    private const string ReduceEffectQuality = "_REDUCE_EFFECT_QUALITY";
    private const int FewestFramesBetweenChanges = 10;

    private static readonly int ScratchColorCyclingAmount = ShaderIds.Of("_ScratchColorCyclingAmount");

    private static (int Level, int Scale, int AntiAliasing)? _currentGraphicsSettings;
    private static int _lastChangedGraphicsLevelOnFrame;

    /// <summary>The share of the window's pixels at which the world is drawn.</summary>
    public static float CurrentRenderScale { get; private set; } = 1f;

    /// <summary>
    /// Null while the collection is missing or empty, so whoever gets one can rely on at least one
    /// entry.
    /// </summary>
    private static GraphicsQualitySettingsCollection? Qualities =>
        GraphicsSystem.TryGetGraphicsQualitySettingsCollection(out var found) && found.graphicsSettings.Length > 0 ? found : null;

    /// <param name="force">Also shortly after the last time, which menus avoid while a slider is dragged.</param>
    public static void ApplyGraphicsLevel(bool force)
    {
        if (GraphicsSettingsDataStore.Instance is not { } store || Qualities is not { } qualities) return;
        // After a change on frame 100 the next unforced one waits until frame 110. Nothing is lost
        // by returning, since UpdateInitialised asks again every frame.
        if (!force && _lastChangedGraphicsLevelOnFrame + FewestFramesBetweenChanges > Clock.Frame) return;
        var level = store.GraphicsLevel.GetValue();
        var wanted = (level, store.RenderScale.GetValue().Clamp(50, 150), store._AntiAliasing.GetValue());
        // This holds for forced calls too. The remembered value starts as null, so the first call
        // gets through.
        if (_currentGraphicsSettings == wanted) return;
        (_currentGraphicsSettings, _lastChangedGraphicsLevelOnFrame) = (wanted, Clock.Frame);

        // Only the index is clamped: with 4 entries a stored 9 picks entry 3, while the tests on
        // level below see 9.
        var quality = qualities.graphicsSettings[level.Clamp(0, qualities.graphicsSettings.Length - 1)];
        // A quality scale of 0.8 and a stored 150 give 0.8 * 150 / 100 = 1.2.
        CurrentRenderScale = quality.RenderScale * wanted.Item2 / 100f;
        RenderSettings.RenderScale = CurrentRenderScale;
        RenderSettings.SampleCount = store.AntiAliasingMSAA;
        RenderSettings.EdgeSmoothing = store.AntiAliasingLayer;
        RenderSettings.PostProcessing = quality.postProcessing;
        // Ambient features need level 3 or more and the reduced effects level 0 or 1, so level 2
        // has neither.
        foreach (var feature in RenderPipeline.Features)
            if (feature.Name.Contains("Ambient")) feature.IsActive = level > 2;
        ShaderGlobals.SetKeyword(ReduceEffectQuality, level < 2);
        UpdateScratchCyclingEnabled();
    }

    /// <summary>Scratches change their colour all the time, unless the player can't bear it.</summary>
    public static void UpdateScratchCyclingEnabled() => ShaderGlobals.SetFloat(
        ScratchColorCyclingAmount, PlayerSettingsData.Instance?.DisableScratchColorFlashing.GetBoolValue() ?? false
            ? 0f : 1f);
}

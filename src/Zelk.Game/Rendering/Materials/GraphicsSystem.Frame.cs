namespace Zelk.Rendering;

/// <summary>What the player has set about the screen, every frame, and what all shaders know of it.</summary>
public partial class GraphicsSystem
{
    private const int SpectrumBandCount = 256;
    private static readonly int UnscaledTimeSinceLevelLoadId = ShaderIds.Of("_UnscaledTimeSinceLevelLoad");
    private static readonly int EqualizerOpacityId = ShaderIds.Of("_GlobalEqualizerOpacity");
    private static readonly int SpectrumBandsId = ShaderIds.Of("_SpectrumBands");

    private float _timeSinceLevelLoad;
    private int? _equalizerOpacity;
    private bool _hasSeenFirstFrame;

    /// <summary>A song has begun to load.</summary>
    public void OnLevelLoad()
    {
        _timeSinceLevelLoad = 0f;
        ApplyEqualizerOpacity();
    }

    public override void UpdateInitialised()
    {
        _timeSinceLevelLoad += Clock.UnscaledDelta;
        ApplyEqualizerOpacity();
        ShaderGlobals.SetFloat(UnscaledTimeSinceLevelLoadId, _timeSinceLevelLoad);
        // The window has just opened with its own values; those of the player follow.
        if (!_hasSeenFirstFrame) _hasSeenFirstFrame = true;
        else ApplyPace();
    }

    protected override void InitSettings_Internal()
    {
        // Silence, until the music is analysed.
        var silence = new GpuBuffer(8);
        silence.SetData<Vector2>(new Vector2[SpectrumBandCount]);
        ShaderGlobals.SetBuffer(SpectrumBandsId, silence);
    }

    private static void ApplyPace()
    {
        if (GraphicsSettingsDataStore.Instance is not { } store) return;
        Window.VSyncCount = store.Vsync.GetValue(1);
        var wanted = store.TargetFrameRate.GetValue(-1);
        App.TargetFrameRate = wanted > 1 ? wanted : Numbers.RoundToInt(Display.Current.RefreshRate.Hertz);
    }

    private void ApplyEqualizerOpacity()
    {
        var wanted = PlayerSettingsData.Instance?.EQOpcaticy.GetValue(75) ?? 75;
        if (!Utils.UpdateValue(ref _equalizerOpacity, wanted)) return;
        ShaderGlobals.SetFloat(EqualizerOpacityId, wanted.Clamp(0, 100) / 100f);
    }
}

/*
 * Sends the time since the level loaded and the equalizer's opacity to the shaders once a frame,
 * and from the second frame on applies the player's vsync, frame limit and number of queued
 * frames. Initialising binds a silent spectrum buffer and starts listening for level loads, which
 * restart the clock. Shutting down stops listening and destroys the buffer. The three setting
 * methods are static and read the store afresh at each call.
 */
namespace Zelk.Rendering;

/// <summary>What the player has set about the screen, every frame, and what all shaders know of it.</summary>
public partial class GraphicsSystem
{
    private const int SpectrumBandCount = 256;
    private static readonly int UnscaledTimeSinceLevelLoadId = ShaderIds.Of("_UnscaledTimeSinceLevelLoad");
    private static readonly int EqualizerOpacityId = ShaderIds.Of("_GlobalEqualizerOpacity");
    private static readonly int SpectrumBandsId = ShaderIds.Of("_SpectrumBands");

    private GpuBuffer? _emptySpectrumBuffer;
    private float _timeSinceLevelLoad;
    /// <summary>
    /// Null until the first write, so that even a wanted 0 reaches the shaders once.
    /// </summary>
    private int? _equalizerOpacity;
    private bool _hasSeenFirstFrame;

    public override void UpdateInitialised()
    {
        _timeSinceLevelLoad += Clock.UnscaledDelta;
        ApplyEqualizerOpacity();
        ShaderGlobals.SetFloat(UnscaledTimeSinceLevelLoadId, _timeSinceLevelLoad);
        // The window has just opened with its own values; those of the player follow.
        if (Utils.UpdateValue(ref _hasSeenFirstFrame, true)) return;
        UpdateVsyncCount();
        UpdateBufferingFrameCount();
    }

    public static void UpdateVsyncCount()
    {
        if (GraphicsSettingsDataStore.Instance is { } store) Window.VSyncCount = store.Vsync.GetValue();
        UpdateTargetFramerate();
    }

    /// <summary>Without a limit of the player's, as many frames as the screen can show.</summary>
    public static void UpdateTargetFramerate()
    {
        var wanted = (GraphicsSettingsDataStore.Instance?.TargetFrameRate).GetValue();
        // Limits of 1 or less count as none: a screen of 59.94 Hz then gives 60.
        App.TargetFrameRate = wanted > 1 ? wanted : Display.Current.RefreshRate.Hertz.RoundToInt();
    }

    public static void UpdateBufferingFrameCount() =>
        Window.MaxQueuedFrames = (GraphicsSettingsDataStore.Instance?.BufferingFrameCount).GetValue();

    protected override void InitSettings_Internal()
    {
        // Silence, until the music is analysed.
        if (_emptySpectrumBuffer is null)
        {
            _emptySpectrumBuffer = new GpuBuffer(8);
            _emptySpectrumBuffer.SetData<Vector2>(new Vector2[SpectrumBandCount]);
        }
        ShaderGlobals.SetBuffer(SpectrumBandsId, _emptySpectrumBuffer);
        LoadIntoPlayingGameState.OnLevelLoad += OnLevelLoad;
    }

    protected override void Shutdown_Internal()
    {
        LoadIntoPlayingGameState.OnLevelLoad -= OnLevelLoad;
        EngineObject.DestroyNow(_emptySpectrumBuffer);
        // Cleared so that the next initialising makes a new buffer instead of binding the
        // destroyed one.
        _emptySpectrumBuffer = null;
    }

    private void OnLevelLoad()
    {
        _timeSinceLevelLoad = 0f;
        ApplyEqualizerOpacity();
    }

    private void ApplyEqualizerOpacity()
    {
        var wanted = (PlayerSettingsData.Instance?.EQOpcaticy).GetValue();
        if (!Utils.UpdateValue(ref _equalizerOpacity, wanted)) return;
        // The setting is a percentage: 40 becomes 0.4, and 150 is held at 1.
        ShaderGlobals.SetFloat(EqualizerOpacityId, wanted.Clamp(0, 100) / 100f);
    }
}

namespace Zelk.Framework;

/// <summary>Window and picture.</summary>
public sealed class GraphicsSettingsDataStore : XROverridablePlayerSettings<GraphicsSettingsDataStore>
{
    /// <summary>Those of the screen's best resolution, before the player has chosen.</summary>
    public IDeviceValue? ResolutionWidth, ResolutionHeight;

    /// <summary>In hertz; 0 leaves it to the screen.</summary>
    public IDeviceValue? ResolutionRefresh;

    /// <summary>What 59.94 Hz have less than 60, in thousandths of a hertz.</summary>
    public IDeviceValue? ResolutionRefreshRest;
    [Default(1)] public IDeviceValue? Vsync;

    /// <summary>-1 for no limit.</summary>
    [Default(-1)] public IDeviceValue? TargetFrameRate;

    /// <summary>0 off, 1 and 2 a filter over the picture, 3 and 4 two and four samples a pixel.</summary>
    public IDeviceValue? _AntiAliasing;
    public IDeviceValue? BufferingFrameCount;
    [Default(2)] public IDeviceValue? GraphicsLevel;
    [Default(1)] public IDeviceValue? _BackgroundQualityLevel;

    // In percent.
    [Default(100)] public IDeviceValue? RenderScale;
    [Default(40, WithHeadset = 10)] public IPlayerValue? BloomScale;

    [Default((int)WindowMode.FullScreenWindow)] public IDeviceValue? ScreenWindowMode;

    /// <summary>The screen was asked for exclusive use once.</summary>
    public IDeviceValue? FailedEFS;
    public IDeviceValue? GameplayCameraZoom;

    private const int CameraZoomOffset = 20;

    public int GameplayCameraZoomRemapped => GameplayCameraZoom.GetValue() + CameraZoomOffset;

    public WindowMode FullscreenMode
    {
        get => (WindowMode)ScreenWindowMode.GetValue().Clamp(0, (int)WindowMode.Windowed);
        set => ScreenWindowMode.SetValue((int)value);
    }

    /// <summary>The filter over the picture.</summary>
    public int AntiAliasingLayer => _AntiAliasing.GetValue() is var mode and < 3 ? mode : 0;

    /// <summary>Samples a pixel.</summary>
    public int AntiAliasingMSAA => _AntiAliasing.GetValue() switch { 3 => 2, 4 => 4, _ => 1 };

    public Resolution Resolution
    {
        get => new(ResolutionWidth.GetValue(), ResolutionHeight.GetValue(),
            new RefreshRate((uint)Math.Max(0, ResolutionRefresh.GetValue() * 1000 + ResolutionRefreshRest.GetValue()), 1000));
        set
        {
            ResolutionWidth.SetValue(value.Width);
            ResolutionHeight.SetValue(value.Height);
            var rate = (value.RefreshRate.Hertz * 1000.0).RoundToInt();
            ResolutionRefresh.SetValue((rate / 1000.0).RoundToInt());
            ResolutionRefreshRest.SetValue(rate - ResolutionRefresh.GetValue() * 1000);
        }
    }

    public int BackgroundQualityLevel
    {
        get => _BackgroundQualityLevel.GetValue();
        set => _BackgroundQualityLevel.SetValue(value);
    }

    public override void RegisterDefaultValues(
        Dictionary<string, int> defaultInts, Dictionary<string, string> defaultStrings)
    {
        base.RegisterDefaultValues(defaultInts, defaultStrings);
        if (Display.Resolutions is not [.., var best]) return;
        defaultInts[nameof(ResolutionWidth)] = best.Width;
        defaultInts[nameof(ResolutionHeight)] = best.Height;
    }
}

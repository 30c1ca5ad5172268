namespace GameSystems.TrackPlayback;

public sealed partial class TrackPlaybackSystem
{
    private const string LatencyKey = "AudioLatency";
    private const string HeadsetMode = "XR";

    /// <summary>Until the player has measured it.</summary>
    private const int Latency = 10;

    private (string Mode, int Generation)? _deviceKey;
    private IDeviceValue? _cachedLatencyValue;

    /// <summary>Tells the ways to play apart for which latencies are stored.</summary>
    public string CurrentDeviceModeName => XRSystem.Connected ? HeadsetMode : "";

    public string CurrentAudioDeviceName => "";

    /// <summary>The player's setting for how long sound is on its way to the ear, in milliseconds.</summary>
    public IDeviceValue? GetLatencyValue()
    {
        if (PlayerServiceManager.Instance is not { } services) return null;
        var mode = CurrentDeviceModeName;
        if (_deviceKey == (mode, PlayerServiceManager.CurrentGenerationId) && _cachedLatencyValue != null)
            return _cachedLatencyValue;
        _deviceKey = (mode, PlayerServiceManager.CurrentGenerationId);
        var key = StringUtils.JoinWithSeparator(LatencyKey, ".", mode);
        PlayerValueDefaults.IntDefaults[key] = Latency;
        return _cachedLatencyValue = services.GetDeviceSpecificValue(key);
    }
}

namespace Zelk.UI;

/// <summary>How fast tracks come: as each chart wants it, or always the same.</summary>
public static class TrackSpeeds
{
    private const int Slowest = 10, Fastest = 60;

    /// <summary>The first one leaves it to the chart.</summary>
    private static readonly List<int> _trackSpeeds = [0, .. Enumerable.Range(Slowest, Fastest - Slowest + 1)];

    private static readonly ZuNavigableOptionMultiChoice.Callbacks _trackSpeedOverrideCallbacks = new(
        static () => IntRange.FromCount(_trackSpeeds.Count),
        static index => index == 0 ? "Options_HudLayout_Default" : StringUtils.GetTextForNumberBelow1000(GetSpeedForIndex(index)),
        GetIndexForText,
        static index => TrackPlayerSettings.Instance?.TrackSpeedOverride.SetValue(GetSpeedForIndex(index)));

    private static ChangeChecker<(bool, int)> _motionChecker;

    static TrackSpeeds() => StaticState.OnReset(static () => _motionChecker = default);

    public static void SetupOption(ZuNavigableOptionMultiChoice? option) => option.Alive()?.SetCallbacksAndValue(
        GetIndexForSpeed((TrackPlayerSettings.Instance?.TrackSpeedOverride).GetValue()), _trackSpeedOverrideCallbacks);

    /// <summary>Every frame while a screen shows the option: tracks that are there already take the new speed.</summary>
    public static void CheckForChanges()
    {
        if (TrackPlayerSettings.Instance is not { } settings) return;
        if (!_motionChecker.CheckChanged((settings.DisableTrackMotion.GetBoolValue(), settings.TrackSpeedOverride.GetValue()))) return;
        TrackPreviewHelper.CurrentPreviewPlayState?.Handle?.UpdateSplineData();
        PlayState.Active?.Handle?.UpdateSplineData();
    }

    public static int GetIndexForSpeed(int speed) => Math.Max(_trackSpeeds.IndexOf(speed), 0);

    public static int GetSpeedForIndex(int index) => _trackSpeeds.GetElementOrDefault(index);

    public static ZuNavigableOptionMultiChoice.Callbacks GetOptionCallbacks() => _trackSpeedOverrideCallbacks;

    /// <summary>The next speed that there is.</summary>
    private static int? GetIndexForText(string text)
    {
        if (ZuNavigableOptionMultiChoice.DefaultNumberValueForString(text) is not { } speed) return 0;
        var index = _trackSpeeds.BinarySearch(speed);
        return Math.Min(index < 0 ? ~index : index, _trackSpeeds.Count - 1);
    }
}

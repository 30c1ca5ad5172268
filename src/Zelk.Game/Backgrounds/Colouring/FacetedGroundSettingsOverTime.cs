namespace Zelk.Backgrounds;

/// <summary>The colourings of a chart, by name and in order.</summary>
[StoredType("FacetedGroundSettingsOverTime")]
public class FacetedGroundSettingsOverTime : LoadingHandleDataAsset
{
    public List<NamedSettingAtTime> settingsOverTime = [];

    public struct NamedSettingAtTime : IAnimatableBackgroundStruct
    {
        [Stored("Tick")] private TrackTick _tick;
        [Stored("TransitionLength")] private TrackTick _transitionLength;
        public string? name;

        /// <summary>From the start of the chart.</summary>
        public TrackTick Tick
        {
            readonly get => _tick;
            set => _tick = value;
        }

        public TrackTick TransitionLength
        {
            readonly get => _transitionLength;
            set => _transitionLength = value;
        }
    }
}

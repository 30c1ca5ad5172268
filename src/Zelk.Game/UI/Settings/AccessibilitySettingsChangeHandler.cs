/*
 * Prepares two options when the component is enabled and watches for changes while it runs.
 * OnEnable fills the choices for the track activity curve from the background settings and sets up
 * the track speed option. OnUpdate polls the track speeds and the stored setting for scratch
 * flashing.
 */
namespace Zelk.UI;

/// <summary>What the options for eyes and hands need beyond a stored number.</summary>
public sealed class AccessibilitySettingsChangeHandler : Behaviour
{
    public ZuNavigableOptionMultiChoice? trackSpeedOverrideOption;
    public ZuNavigableOptionMultiChoice_IntValue? trackActivityCurveProfileOption;

    [NotStored] private ChangeChecker<bool> _scratchFlash;

    public void SetupTrackSpeedOption()
    {
        if (!trackSpeedOverrideOption.IsAlive()) return;
        // OnEnable and the resetter both come through here repeatedly. The handler is attached
        // only along with a new resetter, so it is not subscribed twice.
        if (trackSpeedOverrideOption.SceneObject.Get<ZuOptionValueResetter>() == null)
        {
            var resetter = trackSpeedOverrideOption.SceneObject.Add<ZuOptionValueResetter>();
            resetter.valueName = nameof(TrackPlayerSettings.TrackSpeedOverride);
            resetter.onSetToDefaults += SetupTrackSpeedOption;
        }
        TrackSpeeds.SetupOption(trackSpeedOverrideOption);
    }

    protected override void OnEnable()
    {
        if (trackActivityCurveProfileOption.IsAlive() && BackgroundSystem.Settings?.trackActivityCurveProfiles.Alive() is { } profiles)
        {
            // The names must be in place before SetupValues builds the choices from them.
            trackActivityCurveProfileOption.translations = [.. profiles.ProfileTranslations.Select(static name => name.Key ?? "")];
            trackActivityCurveProfileOption.SetupValues();
        }
        SetupTrackSpeedOption();
    }

    protected override void OnUpdate()
    {
        TrackSpeeds.CheckForChanges();
        // The checker remembers the last value, so the update runs on a change and not every
        // frame.
        if (_scratchFlash.CheckChanged((PlayerSettingsData.Instance?.DisableScratchColorFlashing).GetBoolValue())) SaveDataLoader.UpdateScratchCyclingEnabled();
    }
}

namespace Zelk.Scenes;

/// <summary>Tells animations beside it how full the music is, by the colours that the song's form gives it.</summary>
internal sealed class FeelsMusic : BackgroundBehaviour
{
    private AnimateAnimatorInteger? _number;
    private AnimateAnimatorTriggers? _triggers;

    protected override void OnCreated() =>
        (_number, _triggers) = (Get<AnimateAnimatorInteger>(), Get<AnimateAnimatorTriggers>());

    protected override void OnUpdate()
    {
        var fullness = GetFullness();
        if (_number != null) _number.value = fullness;
        if (_triggers != null) _triggers.triggerIndex = fullness;
    }

    /// <summary>0 for quiet, 1 for calm, 2 for full.</summary>
    private int GetFullness()
    {
        if (PlayState?.TrackData is not { TrackDataSections: { Count: > 0 } sections } track) return 1;
        var now = PlayState.CurrentTrackTick;
        var section = sections.GetElementOrDefault(track.GetTrackDataSectionIndexForTick(now));
        var colouring = BlendHelper.GetBlendForTime(section.facetedGroundSettings, now).b.groundSettings;
        return (int)(colouring.Alive()?.fullness ?? MusicFullness.Calm);
    }
}

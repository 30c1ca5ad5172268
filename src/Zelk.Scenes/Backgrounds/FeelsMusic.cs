namespace Zelk.Scenes;

/// <summary>Tells animations beside it how full the music is, by the colours that the song's form gives it.</summary>
internal sealed class FeelsMusic : BackgroundBehaviour
{
    /// <summary>What the fullest music has brought stays to the end of the song.</summary>
    public bool remembers;

    private AnimateAnimatorInteger? _number;
    private AnimateAnimatorTriggers? _triggers;

    protected override void OnCreated() =>
        (_number, _triggers) = (Get<AnimateAnimatorInteger>(), Get<AnimateAnimatorTriggers>());

    protected override void OnUpdate()
    {
        var fullness = (int)GetFullness();
        if (_number != null) _number.value = fullness;
        if (_triggers != null) _triggers.triggerIndex = fullness;
    }

    private MusicFullness GetFullness()
    {
        if (PlayState?.TrackData is not { TrackDataSections: { Count: > 0 } sections } track) return MusicFullness.Calm;
        var now = PlayState.CurrentTrackTick;
        var form = sections.GetElementOrDefault(track.GetTrackDataSectionIndexForTick(now)).facetedGroundSettings;
        // The music begins a little before its first part.
        now = now.Max(form.GetFirstElementOrDefault().Tick);
        if (!remembers) return Of(BlendHelper.GetBlendForTime(form, now).b);
        var most = MusicFullness.Quiet;
        for (var i = 0; i < form.GetLengthOrZero() && form![i].Tick <= now; i++)
            if (Of(form[i]) is var fullness && fullness > most) most = fullness;
        return most;
    }

    private static MusicFullness Of(in FacetedGroundSettingsAtTime part) =>
        part.groundSettings.Alive()?.fullness ?? MusicFullness.Calm;
}

namespace Zelk.Backgrounds;

/// <summary>A colouring from a tick on, into which the one before it fades.</summary>
public struct FacetedGroundSettingsAtTime : IAnimatableBackgroundStruct
{
    public FacetedGroundSettings? groundSettings;

    // Between them good play moves this colouring.
    public FacetedGroundSettings? alternateDark, alternateLight;

    public TrackTick Tick { get; set; }

    public TrackTick TransitionLength { get; set; }
}

namespace Zelk.Rendering;

/// <summary>Settings that take over from the ones before them at some point of the track.</summary>
public interface IAnimatableBackgroundStruct
{
    TrackTick Tick { get; set; }

    TrackTick TransitionLength { get; set; }
}

/*
 * Ties one set of corkscrew and height settings to a tick and a transition length, both held in
 * private fields that carry explicit Stored names.
 */
namespace Zelk.Rendering;

public struct TrackTurnDefaultSettingsAtTime : IAnimatableBackgroundStruct
{
    public TrackTurnDefaultSettings turnSettings;

    [Stored("Tick")] private TrackTick _tick;
    [Stored("TransitionLength")] private TrackTick _transitionLength;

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

/*
 * Decides from the time alone whether the target is active, so jumps and running backwards need no
 * memory of earlier states.
 */
namespace Brenko.Engine;

/// <summary>The object is active within the given times and inactive outside them.</summary>
public sealed class ActivationTimelineTrack : TimelineTrack
{
    private readonly List<(double Start, double End)> _times = [];

    public ActivationTimelineTrack(string? path = "", string name = "") : base(path, name) { }

    /// <summary>
    /// Takes the stretch added last, so this is the latest end only if stretches are added in
    /// order.
    /// </summary>
    internal override double OwnEnd => _times.Count > 0 ? _times[^1].End : 0.0;

    public ActivationTimelineTrack Show(double from, double to)
    {
        _times.Add((from, to));
        return this;
    }

    internal override TrackRun Bind(SceneObject target) => new Run(this, target);

    private sealed class Run(ActivationTimelineTrack track, SceneObject target) : TrackRun
    {
        public override void Evaluate(double time)
        {
            if (!target.IsAlive()) return;
            var active = false;
            // The start counts, the end does not: Show(1, 3) is active at 1 and inactive at 3.
            foreach (var (start, end) in track._times) active |= time >= start && time < end;
            target.SetActive(active);
        }
    }
}

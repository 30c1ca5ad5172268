namespace Brenko.Engine;

/// <summary>
/// Sets timelines and animators of the object to exact times, counted from the start of each stretch. Outside the
/// stretches they stay as they were at its nearest end.
/// </summary>
public sealed class ControlTimelineTrack : TimelineTrack
{
    private readonly record struct Stretch(double Start, double End, int State);

    private readonly List<Stretch> _stretches = [];

    public ControlTimelineTrack(string? path = "", string name = "") : base(path, name) { }

    internal override double OwnEnd => _stretches.Count > 0 ? _stretches[^1].End : 0.0;

    /// <summary>Runs what is there from its start. Stretches are added in order of time.</summary>
    /// <param name="state">What an animator there shows meanwhile.</param>
    public ControlTimelineTrack Run(double from, double to, string state = "")
    {
        _stretches.Add(new Stretch(from, to, state == "" ? 0 : Animator.Hash(state)));
        return this;
    }

    internal override TrackRun Bind(SceneObject target) => new Driver(this, target);

    private sealed class Driver(ControlTimelineTrack track, SceneObject target) : TrackRun
    {
        public override void Evaluate(double time)
        {
            if (track._stretches.Count == 0 || !target.IsAlive()) return;
            var at = track._stretches.Count - 1;
            while (at > 0 && track._stretches[at].Start > time) at--;
            var stretch = track._stretches[at];
            var own = Math.Clamp(time, stretch.Start, stretch.End) - stretch.Start;
            if (target.Get<TimelinePlayer>() is { } timeline) timeline.Show(own);
            if (stretch.State != 0 && target.Get<Animator>() is { } animator) animator.Show(stretch.State, (float)own);
        }
    }
}

/*
 * Keeps signals by time and hands them to the target's SignalReceiver as TimelinePlayer reports
 * each span that playing has covered.
 */
namespace Brenko.Engine;

/// <summary>Gives signals when playing passes their time. Jumps give none.</summary>
public sealed class SignalTimelineTrack : TimelineTrack
{
    private readonly List<(double Time, string Signal)> _signals = [];

    public SignalTimelineTrack(string? path = "", string name = "") : base(path, name) { }

    internal override double OwnEnd => _signals.Count > 0 ? _signals[^1].Time : 0.0;

    /// <summary>Adds a signal. They are added in order of time.</summary>
    public SignalTimelineTrack Give(double time, string signal)
    {
        _signals.Add((time, signal));
        return this;
    }

    internal override TrackRun Bind(SceneObject target) => new Run(this, target);

    private sealed class Run(SignalTimelineTrack track, SceneObject target) : TrackRun
    {
        /// <summary>
        /// Showing a moment covers no span, so there is nothing to give.
        /// </summary>
        public override void Evaluate(double time) { }

        public override void Pass(double after, double upTo)
        {
            // The span leaves out its start and includes its end, so steps 1 to 2 and 2 to 3 give
            // a signal at 2 once.
            foreach (var (time, signal) in track._signals)
                if (time > after && time <= upTo) target.Alive()?.Get<SignalReceiver>()?.Receive(signal);
        }
    }
}

namespace Brenko.Engine;

/// <summary>
/// Clips one after the other. Between two, the one before holds its last values; before the first, that one's first
/// values hold. Where two overlap, the one goes over into the other.
/// </summary>
public sealed class ClipTimelineTrack : TimelineTrack
{
    private readonly record struct Placed(Clip Clip, double Start, double End, float Speed)
    {
        public float TimeAt(double time) => (float)((Math.Clamp(time, Start, End) - Start) * Speed);
    }

    private readonly List<Placed> _clips = [];
    private readonly ClipValues _values = new();

    public ClipTimelineTrack(string? path = "", string name = "") : base(path, name) { }

    internal override double OwnEnd => _clips.Count > 0 ? _clips[^1].End : 0.0;

    /// <summary>Adds a clip. Clips are added in the order of their start.</summary>
    /// <param name="seconds">How long it is shown; its own length, if nothing is given.</param>
    public ClipTimelineTrack Add(Clip clip, double start = 0.0, double seconds = 0.0, float speed = 1f)
    {
        _values.PlacesOf(clip);
        _clips.Add(new Placed(clip, start, start + (seconds > 0.0 ? seconds : clip.Length / speed), speed));
        return this;
    }

    internal override TrackRun Bind(SceneObject target) => new Run(this, target);

    private sealed class Run(ClipTimelineTrack track, SceneObject target) : TrackRun
    {
        private readonly ClipMixer _mixer = new(target, track._values);

        public override void Evaluate(double time)
        {
            var clips = track._clips;
            if (clips.Count == 0) return;
            var at = clips.Count - 1;
            while (at > 0 && clips[at].Start > time) at--;
            var share = 1f;
            if (at > 0 && clips[at - 1].End > time)
                share = (float)((time - clips[at].Start) / (clips[at - 1].End - clips[at].Start));
            if (share < 1f) Add(clips[at - 1], time, 1f - share);
            if (share > 0f) Add(clips[at], time, share);
            _mixer.EndLayer(1f);
            _mixer.Write();
        }

        public override void Pass(double after, double upTo)
        {
            foreach (var placed in track._clips)
                if (upTo > placed.Start && after <= placed.End)
                    placed.Clip.Pass(target, placed.TimeAt(after), placed.TimeAt(upTo));
        }

        private void Add(in Placed placed, double time, float share) =>
            _mixer.Add(placed.Clip, placed.Clip.WrapTime(placed.TimeAt(time)), share);
    }
}

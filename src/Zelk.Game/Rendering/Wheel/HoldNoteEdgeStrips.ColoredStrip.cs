/*
 * Places, colours and drives the effects of held holds, with two Strips of sparks in each
 * ColoredStrip. Strip.Initialise has to run before there are sparks, and AssignWheelSystems before
 * there are centre systems or a trail. After that UpdateStrips moves the strip in use with
 * AllignPoints while some of the hold is in sight, then sets the strength of both colours with
 * SetParticleScale.
 */
namespace Zelk.Rendering;

public sealed partial class HoldNoteEdgeStrips
{
    /// <summary>Everything that shows holds of one colour.</summary>
    private sealed class ColoredStrip
    {
        /// <summary>
        /// In degrees. It keeps the arc above zero, because AllignPoints passes over systems whose
        /// arc is 0 and would never widen them again.
        /// </summary>
        private const float NarrowestArc = 1f;

        private TrailRenderer? _trailRenderer;
        private List<ParticleSystem> _centerSystems = [];

        public Strip Min { get; } = new();

        public Strip Max { get; } = new();

        public void ShowTrail(bool isShown) => _trailRenderer.Alive()?.SceneObject.SetActive(isShown);

        public void UpdateColors(ref ObjectNameCache names, NoteColorType type, int colorProfile)
        {
            ColorSystem.ReplaceParticleColours(ref names, Min.Sparks, type, colorProfile);
            ColorSystem.ReplaceParticleColours(ref names, Max.Sparks, type, colorProfile);
        }

        /// <summary>The trail hangs beside the first of the systems.</summary>
        public void AssignWheelSystems(List<ParticleSystem> systems, NoteColorType type, int colorProfile)
        {
            _centerSystems = systems;
            // The search runs only while there is no living trail, so a trail that was destroyed
            // is looked up anew on the next call.
            if (!_trailRenderer.IsAlive() && systems.Count > 0)
                _trailRenderer = systems[0].Transform.Parent?.SceneObject.FindInDescendants<TrailRenderer>(inactiveToo: true);
            if (!_trailRenderer.IsAlive() || GameplayColorBlend.ColorBlendForNoteColorType(type, colorProfile) is not { } blend)
                return;
            var light = blend.GetColor(GameplayColorType.WheelHoldWedge);
            _trailRenderer.Colors = new Gradient(light, light.WithAlpha(0f));
        }

        public void AllignPoints(PlayState playState, in FreestyleSection section, TrackTickRange window)
        {
            var columns = section.GetMinMaxColumnForTick(playState.CurrentTrackTick, true);
            var center = Wheel.GetAngleOfColumn(columns.center);
            var width = MathF.Max(Wheel.GetAngleOfColumn(columns.size), NarrowestArc);
            foreach (var system in _centerSystems)
            {
                if (!system.IsAlive()) continue;
                if (system.Shape.arc > 0f) system.Shape.arc = width;
                // Angle zero is the top of the wheel, hence the 90. With center 30 and an arc of
                // 40 the rotation is 100, so the arc runs from 100 to 140 around its middle at
                // 120. A system whose arc stays 0 simply points at the middle.
                system.Shape.rotation = new Vector3(0f, 0f, center - system.Shape.arc / 2f + 90f);
            }
            if (_trailRenderer.IsAlive())
            {
                var (sin, cos) = MathF.SinCos(center * MathUtils.DegreesToRadians);
                _trailRenderer.Transform.SetLocalPose(new Vector3(-sin, cos, 0f), Rotation.AngleAxis(center + 90f, Vector3.UnitZ));
            }
            Min.Allign(playState, section, 0.5f, window);
            Max.Allign(playState, section, -0.5f, window);
        }

        /// <summary>
        /// The scale is a rate for the sparks, but only on or off for the trail and the centre
        /// systems. Each call above zero also renews the centre systems' time of last use; at zero
        /// they are no longer renewed and fall asleep.
        /// </summary>
        public void SetParticleScale(ActiveParticleCollection particles, float scale)
        {
            if (Min.Sparks.IsAlive()) Min.Sparks.RateMultiplier = scale;
            if (Max.Sparks.IsAlive()) Max.Sparks.RateMultiplier = scale;
            if (_trailRenderer.IsAlive()) _trailRenderer.Emitting = scale > 0f;
            foreach (var system in _centerSystems) particles.SetEmissionEnabled(system, scale > 0f);
        }

        public void Clear()
        {
            _trailRenderer.Alive()?.Clear();
            foreach (var system in _centerSystems) system.Alive()?.Clear();
            Min.Sparks.Alive()?.Clear();
            Max.Sparks.Alive()?.Clear();
        }
    }

    /// <summary>One edge of a hold: a line of points along the track, from which sparks rise.</summary>
    private sealed class Strip
    {
        private const int Points = 16;

        private Transform[] _points = [];

        public ParticleSystem? Sparks { get; private set; }

        public void Initialise(ParticleSystem system)
        {
            Sparks = system;
            // No sparks until SetParticleScale gives a rate, since the points have no place on the
            // track yet.
            system.RateMultiplier = 0f;
            _points = new Transform[Points];
            for (var i = 0; i < Points; i++) _points[i] = new SceneObject($"Point{i}", system.Transform).Transform;
            // The path consists of the very transforms that Allign moves, so the shape is set only
            // here.
            system.Shape = new ParticleShape { kind = ParticleShape.Kind.Path, path = _points };
        }

        /// <param name="side">Of the hold's width, from its middle.</param>
        public void Allign(PlayState playState, in FreestyleSection section, float side, TrackTickRange window)
        {
            for (var i = 0; i < _points.Length; i++)
            {
                // Dividing by one less than the count lets the last point, 15 of 15, reach the end
                // of the window.
                var tick = window.LerpInt(i, _points.Length - 1);
                var columns = section.GetMinMaxColumnForTick(tick, false);
                // With a centre at column 2 and a size of 4, side 0.5 gives column 4 and side -0.5
                // gives column 0.
                var (sin, cos) = MathF.SinCos(-Wheel.GetAngleOfColumn(columns.center + side * columns.size) * MathUtils.DegreesToRadians);
                var at = playState.TrackData?.Spline.GetPoint(tick.ToSeconds(), playState) ?? default;
                // The track's point counts as the top of the rim, so 1 is taken from the cosine:
                // an edge at angle 0 gets no offset, one at 90 degrees gets (-1, -1, 0).
                var fromTop = Vector3.Transform(new Vector3(sin, cos - 1f, 0f), at.rotation * Wheel.TiltRotation);
                _points[i].SetPose(at.position + fromTop, at.rotation);
            }
        }
    }
}

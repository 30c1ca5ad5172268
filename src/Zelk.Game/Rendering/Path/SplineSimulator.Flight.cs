/*
 * Flies the point on by one frame per Step and fills the arrays and lookup lists that the queries
 * read. Each Step first records the pose, bent and flat, then picks the current turn and speed,
 * changes the rotation speed, and moves last. The order matters: what is stored for a frame is the
 * state at that frame's time, before its own turn and travel. Flight holds the moving state, which
 * has to stay in the field for the next Step.
 */
namespace Zelk.Rendering;

public sealed partial class SplineSimulator
{
    private Flight _flight;

    /// <summary>Notes down where the point is and flies on by a frame.</summary>
    private void Step()
    {
        ref var flight = ref _flight;
        var frame = flight.frame;
        _points[frame] = flight.point;
        _distances[frame] = flight.distance;
        NoteFrameFor(_frameForDistance, flight.distance, frame);
        var flat = flight.FollowFlatPoint(Input.sizeSettings);
        _flatPoints[frame] = flat;
        NoteFrameFor(_frameForFlatDistance, Math.Max(flat.position.Z, 0f), frame);

        flight.SelectTurnAndSpeed(Input);
        flight.Turn(Input, flat.position);
        var travelled = flight.GetSpeed(Input) * FrameTime;
        // Set once, 59 frames before the arrays end. The straight run keeps this frame's speed and
        // height, drops the sideways offset and ignores later speed changes.
        if (_end == null && frame > Input.frameCount - 2 * SplineTrackData.SimulationRatePerSecond)
        {
            var size = Input.sizeSettings.size;
            _end = new EndOfPath(
                frame, new(new(0f, flat.position.Y, flat.position.Z), Quaternion.Identity),
                flight.time, flight.distance,
                travelled, travelled * (flat.position.Y + size) / size);
        }
        flight.Move(travelled, Input.settings.rotationalFriction);
    }

    /// <summary>
    /// Going from 1.8 to 4.2 at frame 7 adds a 7 for each of the units 2, 3 and 4; a distance
    /// already covered adds nothing.
    /// </summary>
    private static void NoteFrameFor(List<int> frames, float distance, int frame)
    {
        while (frames.Count < distance.FloorToInt() + 1) frames.Add(frame);
    }

    /// <summary>Where the point is and how it turns.</summary>
    private struct Flight
    {
        private const float FadeIn = 1f, FadeOut = 5f;

        public OrientedPoint point;
        public int frame;
        public float time = -(float)SplineTrackData.StartOffset;
        public float distance;
        private OrientedPoint _flatPoint;

        /// <summary>About the point's own axes, in degrees per second.</summary>
        private Vector3 _rotationSpeed;
        private int _turn;
        private int _speed;

        public Flight(SplineTrackData.DataToGenerate input)
        {
            var start = DebugOptions.DebugTrackOffset - (float)SplineTrackData.StartOffset * input.settings.speed;
            _flatPoint = new(new(0f, input.trackTurns[0].defaultSettings.defaultHeight, start), Quaternion.Identity);
            point = _flatPoint.WrappedAroundSphere(input.sizeSettings);
        }

        public readonly float FlatDistance => _flatPoint.position.Z;

        /// <summary>
        /// The same place in the flat world, where going round the sphere once more leads further on.
        /// </summary>
        public OrientedPoint FollowFlatPoint(SphereSizeSettings sphere)
        {
            // The step since the last frame is taken modulo the circumference and read as backward
            // if it is over half. With 100 around, 98 before and 1 now, -97 becomes 3 and Z goes
            // on to 101. A frame has to move less than half the way round.
            var flat = point.UnwrappedAroundSphere(sphere);
            var around = 2f * MathF.PI * sphere.size;
            var forward = (flat.position.Z - _flatPoint.position.Z).Repeat(around);
            if (forward > around / 2f) forward -= around;
            return _flatPoint = flat.WithZ(_flatPoint.position.Z + forward);
        }

        public void SelectTurnAndSpeed(SplineTrackData.DataToGenerate input)
        {
            // Moves past the entries that have begun and stops at the first that has not, so both
            // lists have to be in order of time.
            while (_turn < input.trackTurns.Count - 1 && time >= input.trackTurns[_turn + 1].trackTurn.startTime)
                _turn++;
            while (_speed < input.trackSpeeds.Count - 1 && time >= input.trackSpeeds[_speed + 1].time) _speed++;
        }

        public readonly float GetSpeed(SplineTrackData.DataToGenerate input)
        {
            var entry = input.trackSpeeds[_speed];
            if (!entry.interpolateToNextSpeed) return entry.speed;
            var next = input.trackSpeeds.GetClampedElementOrDefault(_speed + 1);
            // Not UnlerpClamped, which is more exact: long paths would end elsewhere by that.
            return MathUtils.LerpClamped(entry.speed, next.speed, MathUtils.Unlerp(entry.time, next.time, time).Clamp01());
        }

        public void Turn(SplineTrackData.DataToGenerate input, Vector3 flatPosition)
        {
            var entry = input.trackTurns[_turn];
            // The shape is looked up in the chart's own time, hence the offset; without path data
            // there is no corkscrew and the height is 0.5.
            var shape = entry.data?.GetTrackTurnDefaultSettingsForTick((time - entry.timeOffset).ToTrackTick()) ??
                new TrackTurnDefaultSettings(0f, 0.5f);
            var correction = MathUtils.TorqueVectorFromToRotation(
                point.rotation, GetPreferredRotation(input.sizeSettings.size, shape, flatPosition.Z));
            correction *= input.settings.faceDefaultRotationAmount;
            correction = correction.ClampMagnitude(input.settings.maxCorrectionTorque);

            var turn = entry.trackTurn;
            float free = 1f;
            var drive = Vector3.Zero;
            if (time >= turn.startTime)
            {
                drive = turn.turnAmount;
                // For a start of 10 and an EndTime of 12, free falls from 1 to 0 between 10 and
                // 11, stays there until 12 and is back at 1 at 17, unless a later entry takes over
                // before.
                free -= ((time - turn.startTime) / FadeIn).Clamp01() *
                    ((turn.EndTime + FadeOut - time) / FadeOut).Clamp01();
            }
            // No turn leads into the ground or out of sight.
            var height = flatPosition.Y;
            // This is 0 for heights from 0 to 5, where the turn has its full say, and 1 from 6 up
            // or from -0.5 down, where only the correction counts. At 5.5 or -0.25 it is 0.5.
            var offLimits = 1f - (6f - height).Clamp01() * (2f * height + 1f).Clamp01();
            _rotationSpeed += Vector3.Lerp(
                drive, correction, (free + (1f - free) * offLimits).Clamp01()) * FrameTime;
        }

        public void Move(float travelled, float friction)
        {
            const float TooSlowToTurn = 0.0001f;
            // Below 0.01 degrees per second nothing turns, which also keeps an axis of zero length
            // out of AngleAxis.
            if (_rotationSpeed.LengthSquared() > TooSlowToTurn)
                point.rotation *= Rotation.AngleAxis(_rotationSpeed.Length() * FrameTime, _rotationSpeed);
            point.rotation = Quaternion.Normalize(point.rotation).ValidOrIdentity();
            point.position += point.LocalToWorldDirection(new(0f, 0f, travelled));

            // Spread over the frames so that 30 of them together leave the friction's part: 0.5
            // becomes about 0.977 a frame.
            _rotationSpeed *= MathF.Pow(friction, FrameTime);
            distance += travelled;
            frame++;
            // Worked out from the frame number and not summed up, so rounding errors cannot build
            // up; frame 300 is time 0.
            time = (float)(frame / (double)SplineTrackData.SimulationRatePerSecond - SplineTrackData.StartOffset);
        }

        /// <summary>Towards a place a little further round the sphere, at the right height.</summary>
        private readonly Quaternion GetPreferredRotation(float size, TrackTurnDefaultSettings shape, float flatZ)
        {
            const float LookAhead = 2.5f, WaveLength = 0.35f, UprightAmount = 0.2f;
            var center = new Vector3(0f, -size, 0f);
            // The corkscrew moves the wanted height up and down, one wave in 2π / 0.35, about 18
            // flat units. The direction below has its X set to 0, so the target lies on the middle
            // line and draws a path that went sideways back.
            var radius = size + shape.corkscrewSize * MathF.Sin(flatZ * WaveLength) + shape.defaultHeight;
            var fromCenter = Rotation.Normalize(new(0f, point.position.Y + size, point.position.Z)) * radius;
            var target = center + Vector3.Transform(fromCenter, Rotation.AngleAxis(LookAhead, Vector3.UnitX));

            var up = point.LocalToWorldDirection(Vector3.UnitY);
            up = Vector3.Transform(
                up, Rotation.Slerp(Quaternion.Identity, Rotation.FromTo(up, fromCenter), UprightAmount));
            return Rotation.Look(target - point.position, up);
        }
    }
}

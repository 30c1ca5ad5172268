/*
 * Gathers what decides a path's course: its length in frames, the sphere, the steering settings,
 * and the turns and speeds over time. One constructor reads a whole play with its sections, the
 * other a lone path at one speed. The simulator reads the first turn and the first speed without
 * checking, so neither list may be empty, and a play needs at least one section. IsDifferent
 * compares two such sets for UpdateData.
 */
using System.Runtime.InteropServices;

namespace Zelk.Rendering;

public sealed partial class SplineTrackData
{
    /// <summary>All that shapes a path.</summary>
    public sealed class DataToGenerate
    {
        private const float RunsOnAfterEnd = 20f;

        /// <summary>Charts can be no longer than six hours.</summary>
        private const float LongestTrack = 6 * 60 * 60;

        /// <summary>A track that stood still would never bring a note.</summary>
        private const float SlowestSpeed = 0.01f;
        /// <summary>
        /// Keeps the size, by which the flight divides, away from zero.
        /// </summary>
        private const float SmallestSphere = 0.001f;

        public readonly float untilTime;
        public readonly int frameCount;

        /// <summary>
        /// In the time of the play. Each section begins with an entry of its own, which does not turn.
        /// </summary>
        public readonly List<TrackTurnAndContext> trackTurns = [];
        public readonly List<TrackSpeedAtTime> trackSpeeds = [];
        public readonly SphereSizeSettings sizeSettings;
        public readonly SplineSettings settings = GameplayVariables.Instance.splineSettings;

        public DataToGenerate(PlayableTrackData track)
        {
            // A sound that ends at 180 gives an untilTime of 200 and, with the 10 seconds before
            // the start, 210 * 30 = 6300 frames.
            untilTime = ((float)track.SoundEndTime).Clamp(0f, LongestTrack) + RunsOnAfterEnd;
            frameCount = (int)((untilTime + StartOffset) * SimulationRatePerSecond);
            sizeSettings = track.BackgroundsAtTime.GetFirstElementOrDefault().SphereSizeSettings;
            // The negated comparison lets NaN fall back to the default too.
            if (!(sizeSettings.size >= SmallestSphere)) sizeSettings = SphereSizeSettings.Default;
            AddTurns(track);
            AddSpeeds(track);
        }

        /// <summary>The path of a chart alone, for who looks along it without a play.</summary>
        /// <param name="length">In seconds.</param>
        public DataToGenerate(ISplinePathData path, float speed, float length)
        {
            untilTime = length + RunsOnAfterEnd;
            frameCount = (int)((untilTime + StartOffset) * SimulationRatePerSecond);
            sizeSettings = SphereSizeSettings.Default;
            trackTurns.Add(new TrackTurnAndContext { data = path, indexInData = -1 });
            AddTurnsOfSection(path, 0f, 0f, float.MaxValue);
            trackSpeeds.Add(new TrackSpeedAtTime(speed, 0f, false));
        }

        public bool IsDifferent(DataToGenerate? other)
        {
            if (other == null || !settings.IsAbout(other.settings) || !sizeSettings.IsAbout(other.sizeSettings) ||
                !untilTime.IsAbout(other.untilTime)) return true;
            // Runs to the end of the longer list. The shorter one offers its last entry for the
            // rest, so an added entry counts unless it is about the same as that one.
            for (var i = 0; i < Math.Max(trackTurns.Count, other.trackTurns.Count); i++)
                if (!trackTurns.GetClampedElementOrDefault(i).IsAbout(other.trackTurns.GetClampedElementOrDefault(i)))
                    return true;
            for (var i = 0; i < Math.Max(trackSpeeds.Count, other.trackSpeeds.Count); i++)
                if (!trackSpeeds.GetClampedElementOrDefault(i).IsAbout(other.trackSpeeds.GetClampedElementOrDefault(i)))
                    return true;
            return false;
        }

        private void AddTurns(PlayableTrackData track)
        {
            // Players side by side have to see the same track. Who lays out turns has to see them.
            var isStraight =
                (PlaySettings.OfPlayer(0).DisableTrackMotion && !GameStates.TrackTurnEditor.IsActive()) ||
                (track.Setup?.PlayerOverrides).GetLengthOrZero() > 1;
            var sections = track.TrackDataSections;
            for (var i = 0; i < sections.Count; i++)
            {
                var start = sections[i].StartTick.ToSecondsFloat();
                var chartStart = sections[i].chartOffset.ToSecondsFloat();
                var end = i == sections.Count - 1 ? float.MaxValue : sections[i].EndTick.ToSecondsFloat();
                // A straight track keeps an entry for each section but has no path, so no turns
                // follow. With a single section that leaves one entry, for which UpdateData picks
                // the constant simulator.
                var path = isStraight ? null : sections[i].splinePathData;
                // Also ends the hold of a turn from the section before, as the flight moves on to
                // this entry when its time comes.
                trackTurns.Add(new TrackTurnAndContext
                {
                    data = path,
                    indexInData = -1,
                    timeOffset = chartStart,
                    trackTurn = new TrackTurn { startTime = start },
                });
                if (path != null) AddTurnsOfSection(path, chartStart, start, end);
            }
        }

        /// <param name="chartStart">When the chart would have begun, of which the section may be the middle.</param>
        private void AddTurnsOfSection(ISplinePathData path, float chartStart, float start, float end)
        {
            for (var i = 0; i < path.TrackTurns.Count; i++)
            {
                // With chartStart 20, start 30 and end 38, a turn at 5 lands on 25 and is dropped;
                // one at 12 lands on 32 and its length of 10 is cut to 6. The early return relies
                // on the turns being in order of start.
                var turn = path.TrackTurns[i];
                turn.startTime += chartStart;
                if (turn.startTime < start) continue;
                if (turn.startTime > end) return;
                turn.length = Math.Min(turn.length, end - turn.startTime);
                trackTurns.Add(new TrackTurnAndContext
                {
                    data = path,
                    indexInData = i,
                    timeOffset = chartStart,
                    trackTurn = turn,
                    defaultSettings = path.GetTrackTurnDefaultSettingsForTick(TrackTick.Zero),
                });
            }
        }

        private void AddSpeeds(PlayableTrackData track)
        {
            const float UnitsOfOverride = 10f;
            // The player's override wins if it is at least 1 and the setup does not forbid it,
            // then come the track's own speeds, then the default. An override of 25 means a speed
            // of 2.5.
            var speedOverride = PlaySettings.OfPlayer(0).TrackSpeedOverride;
            if (speedOverride >= 1 && track.Setup is not { SetupParameters.disallowTrackSpeedOverride: true })
                trackSpeeds.Add(new TrackSpeedAtTime(speedOverride / UnitsOfOverride, 0f, false));
            else if (track.TrackSpeeds.Count > 0) trackSpeeds.AddRange(track.TrackSpeeds);
            else trackSpeeds.Add(new TrackSpeedAtTime(GameplayVariables.Instance.defaultTrackSpeed, 0f, false));

            foreach (ref var entry in CollectionsMarshal.AsSpan(trackSpeeds))
            {
                entry.speed *= DebugOptions.DebugTrackSpeed;
                // Distances are divided by the speed to get times, so a zero or NaN from the
                // factor above would spoil those queries.
                if (!(entry.speed >= SlowestSpeed)) entry.speed = SlowestSpeed;
            }
        }
    }
}

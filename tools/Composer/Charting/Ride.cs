using System.Numerics;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Rendering;

namespace Composer.Charting;

/// <summary>
/// The way the track takes: low and calm where the music is calm, high and with wide turns where it is full. Players
/// always see what comes: where a crest would hide it, the flight gives way.
/// </summary>
public sealed class Ride
{
    private const double StrongestTurn = 55;

    /// <summary>In seconds. Longer turns are no wider, they only end behind a crest.</summary>
    private const double TurnLength = 1.9;
    private const double BetweenTurns = 2.7;

    /// <summary>How long the track takes to reach another height.</summary>
    private const double Change = 6;

    private const double LowFlight = 0.5, HighFlight = 2.2, Swing = 0.25;

    /// <summary>The share of a part in which the last quarter of the visible track may be hidden.</summary>
    private const double MostHidden = 0.01;

    private static readonly double[] Calmer = [1, 0.8, 0.6, 0.4, 0.2, 0];

    private readonly Song _song;
    private readonly Recording _sound;

    /// <summary>Of the song's charts. All follow the same path.</summary>
    private readonly float[] _speeds;

    /// <summary>How much of its flight a section keeps.</summary>
    private readonly double[] _kept;

    private Ride(Song song, Recording sound)
    {
        (_song, _sound) = (song, sound);
        _speeds = [.. SongFiles.RatingsOf(song).Index().Where(static r => r.Item > 0).Select(static r =>
            GameplayVariables.Instance.GetTrackSpeedForDifficulty(TrackData.GetDifficultyTypeForIndex(r.Index))).Distinct()];
        _kept = [.. song.Sections.Select(static _ => 1.0)];
    }

    public static SplinePathDataEmbeded Make(Song song, Recording sound)
    {
        var ride = new Ride(song, sound);
        for (var i = 0; i < song.Sections.Count; i++)
            ride.GiveWay(i);
        return ride.Fly();
    }

    /// <summary>Takes as much of the flight as can be seen through, and a little of what leads there, too.</summary>
    private void GiveWay(int index)
    {
        var (best, least) = ((Before: 1.0, Now: 1.0), double.MaxValue);
        var before = index > 0 ? _kept[index - 1] : 1;
        foreach (var ease in (double[])[1, 0.75, 0.5, 0.25])
        {
            foreach (var kept in Calmer)
            {
                _kept[index] = kept;
                if (index > 0)
                    _kept[index - 1] = before * ease;
                var hidden = GetHidden(_song.Sections[Max(index - 1, 0)], _song.Sections[index]);
                if (hidden < least - 0.0001)
                    (best, least) = ((before * ease, kept), hidden);
                if (hidden <= MostHidden)
                    return;
            }
        }
        _kept[index] = best.Now;
        if (index > 0)
            _kept[index - 1] = best.Before;
    }

    private double GetHidden(params ReadOnlySpan<Section> sections)
    {
        var path = Fly();
        var most = 0.0;
        foreach (var speed in _speeds)
        {
            var sight = new Sight(path, speed, sections[^1].End);
            foreach (var section in sections)
                most = Max(most, sight.HiddenBetween(section.Start, section.End));
        }
        return most;
    }

    private SplinePathDataEmbeded Fly()
    {
        var path = new SplinePathDataEmbeded { trackTurnDefaultSettingsAtTime = [] };
        var side = 1;
        for (var i = 0; i < _song.Sections.Count; i++)
        {
            var section = _song.Sections[i];
            AddFlight(path, section, i);
            var force = StrongestTurn * _sound.FullnessOf(section);
            // Each turn leads back from the one before.
            var bars = (int)Ceiling(BetweenTurns / section.BarLength);
            for (var bar = 0; bar + bars <= section.Bars; bar += bars, side = -side)
            {
                var lift = _kept[i] * (bar / bars % 4) switch { 1 => -0.35, 3 => 0.5, _ => 0 };
                path.trackTurns.Add(new TrackTurn
                {
                    startTime = (float)(section.Start + bar * section.BarLength),
                    length = (float)TurnLength,
                    turnAmount = new Vector3((float)Round(force * -lift) + 0f, (float)Round(side * force),
                        (float)Round(-side * force * 0.4)),
                });
            }
        }
        // An entry holds until the next one.
        path.trackTurnDefaultSettingsAtTime.Add(path.trackTurnDefaultSettingsAtTime[^1] with { Tick = (_song.End + 60).ToTrackTick() });
        return path;
    }

    private void AddFlight(SplinePathDataEmbeded path, Section section, int index)
    {
        var fullness = _sound.FullnessOf(section);
        var height = section.Flight["height", LowFlight + (HighFlight - LowFlight) * fullness * fullness * fullness];
        var swing = section.Flight["swing", Swing * fullness];
        section.Flight.Check("fly");
        path.trackTurnDefaultSettingsAtTime!.Add(new TrackTurnDefaultSettingsAtTime
        {
            turnSettings = new TrackTurnDefaultSettings((float)Round(swing * _kept[index], 3),
                (float)Round(LowFlight + (height - LowFlight) * _kept[index], 3)),
            // The path comes from afar.
            Tick = (index == 0 ? -60 : section.Start).ToTrackTick(),
            TransitionLength = Min(Change, (section.End - section.Start) / 2).ToTrackTick(),
        });
    }
}

using System.Numerics;
using Zelk.Rendering;

namespace Composer.Charting;

/// <summary>The way the track takes: calm where the music is calm, with wide turns where it is full.</summary>
public static class Ride
{
    private const double StrongestTurn = 55;

    public static SplinePathDataEmbeded Make(Song song, Recording sound)
    {
        var path = new SplinePathDataEmbeded();
        var side = 1;
        foreach (var section in song.Sections)
        {
            var force = StrongestTurn * sound.FullnessOf(section);
            // A turn lasts two bars and the next one leads back.
            for (var bar = 0; bar + 2 <= section.Bars; bar += 2, side = -side)
            {
                var lift = bar % 8 == 6 ? 0.5 : bar % 8 == 2 ? -0.35 : 0;
                path.trackTurns.Add(new TrackTurn
                {
                    startTime = (float)(section.Start + bar * section.BarLength),
                    length = (float)(section.BarLength * 1.5),
                    turnAmount = new Vector3((float)Round(force * -lift) + 0f, (float)Round(side * force),
                        (float)Round(-side * force * 0.4)),
                });
            }
        }
        return path;
    }
}

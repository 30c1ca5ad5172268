/*
 * Makes the long chart that several benchmarks share, and the tuning it is played with. Callers
 * run UseTuning first, then hand the result of CreateClip to CreateChart, which repeats one
 * pattern of notes and ends in UseClip, where the chart gets its clip. The clip goes into the
 * global content store under one fixed guid, so charts made later refer to the same entry.
 */
using Zelk.Chart;
using Zelk.Framework;
using Zelk.Gameplay;
using Zelk.Services;

namespace Zelk.Benchmarks.Chart;

/// <summary>Three minutes with 3,000 notes of every kind: denser than anybody plays.</summary>
internal static class LongChart
{
    /// <summary>
    /// The pattern has 20 notes, so 150 repeats make 3,000.
    /// </summary>
    public const int Repeats = 150;
    /// <summary>
    /// A hundredth of a second is 1,000 ticks, so a pattern lasts 1.2 seconds. Its last note is at
    /// 1.1, which keeps the notes in order across repeats.
    /// </summary>
    public const int PatternTicks = 120_000;

    /// <summary>
    /// 90 bars of four beats, at half a second each, last 180 seconds, just like 150 patterns of
    /// 1.2.
    /// </summary>
    private const int ChartBars = 90;
    private const string ClipGuid = "0123456789abcdef0123456789abcdef";

    // Kind, hundredths of a second, variant: beats, holds, spins and scratches with their ends, taps and matches.
    private static readonly (int type, int time, int variant)[] Pattern =
    [
        (1, 0, 0), (11, 10, 0), (0, 15, 0), (8, 20, 0), (0, 25, 0), (4, 30, 0), (5, 40, 0), (5, 50, 2), (2, 55, 0), (0, 60, 0),
        (12, 65, 0), (0, 70, 0), (1, 75, 0), (4, 80, 0), (0, 85, 0), (5, 90, 0), (3, 95, 0), (8, 100, 0), (1, 105, 0), (11, 110, 2),
    ];

    public static void UseTuning()
    {
        if (PlayerServiceManager.Instance == null) new PlayerServiceManager().InitServices([typeof(MemoryProvider)]);
        GameplayVariables.SetInstance(new GameplayVariables());
        var references = new GlobalReferences { multiplierRanges = [new(100, 1), new(200, 2)] };
        references.BuildMultiplierTable();
        GlobalReferences.SetInstance(references);
    }

    public static ClipInfo CreateClip() => new()
    {
        bpmMarkers = [new ClipInfo.BPMMarker(0.5, 0)],
        timeSignatureMarkers = [new ClipInfo.TimeSignatureMarker(0, 4, 4)],
        clipAssetReference = new AudioClipAssetReference { m_guid = "audio" },
    };

    /// <param name="pace">How much faster the notes come, and how many more there are.</param>
    public static TrackData CreateChart(ClipInfo clip, float pace = 1f)
    {
        // Pace divides the ticks and multiplies the repeats, so the length stays the same. At a
        // pace of 2 there are 300 repeats, and the second note of repeat 1 falls on (120,000 +
        // 10,000) / 2 = 65,000.
        var notes = new List<Note>();
        for (var repeat = 0; repeat < Repeats * pace; repeat++)
            foreach (var (type, time, variant) in Pattern)
                notes.Add(new Note
                {
                    tick = new TrackTick((long)((repeat * PatternTicks + time * 1000L) / pace)),
                    type = (byte)type,
                    colorIndex = (byte)(notes.Count % 2),
                    unfilteredSize = (byte)variant,
                });
        var chart = new TrackData { clipData = [new TrackData.ClipData { endBar = ChartBars }] };
        chart.SetSerializationFormat(TrackData.NoteSerializationFormat.BrotliCompressed);
        chart.SetNotes(notes);
        UseClip(chart, clip);
        return chart;
    }

    public static void UseClip(TrackData chart, ClipInfo clip)
    {
        var reference = new ClipInfoAssetReference { m_guid = ClipGuid };
        // While the store knows the guid, the clip registered first stays in use and the one
        // passed in is ignored.
        if (ContentStore.Find(ClipGuid) == null)
        {
            ContentStore.AddAsset("benchmarks", "clip", ClipGuid, () => clip);
            ContentStore.Load<ClipInfo>(ClipGuid);
            IAssetHandle? held = null;
            new AssetLoadingSystem().ChangeHandle(ref held, reference);
        }
        chart.clipInfoAssetReferences = [reference];
        chart.LoadAllNeededData();
        if (!chart.IsAllDataLoaded) throw new InvalidOperationException("The clip of the chart is not loaded.");
    }
}

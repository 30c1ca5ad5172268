using System.Text.RegularExpressions;

namespace Zelk.Tests.Chart;

/// <summary>
/// Charts in one line: <c>"0:m 500:hr2~1 1000:."</c> is a match note at 0 ms, a red hold at 500 ms in column 2 with
/// variant 1, and its continuation. Kinds: m match, t tap, d beat, e end of a beat, &lt; and &gt; spins, h hold,
/// . continuation, s scratch; then r for red, the column and the variant.
/// </summary>
internal static partial class ChartNotes
{
    private const string Kinds = "md<>h.??t??es";

    public static List<Note> Parse(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ParseNote)];

    /// <summary>The notes as play sees them, faults included, with a tuning of round numbers.</summary>
    public static PlayableNoteData Play(string text, long lastLength = -1)
    {
        UseTuning();
        var notes = new PlayableNoteData();
        notes.SetData(Parse(text), false, true, new TrackTick(lastLength));
        return notes;
    }

    /// <summary>
    /// A perfect hit gives 16, a release 12, a match note 4, and 50 ms of holding 1; a perfect play counts fourfold.
    /// </summary>
    public static GameplayVariables UseTuning()
    {
        PlayerStores.Open();
        var tuning = new GameplayVariables { pointsPerNormalNote = 4, ticksPerSustainPoint = 5000 };
        GameplayVariables.SetInstance(tuning);
        var table = new GlobalReferences { multiplierRanges = [new(100, 1), new(200, 2)] };
        table.BuildMultiplierTable();
        GlobalReferences.SetInstance(table);
        return tuning;
    }

    private static Note ParseNote(string text)
    {
        var match = Pattern().Match(text);
        Assert.True(match.Success, text);
        return new Note
        {
            tick = new TrackTick((long)Math.Round(double.Parse(match.Groups["ms"].Value) * Note.TicksPerMillisecond)),
            type = (byte)Kinds.IndexOf(match.Groups["kind"].Value[0]),
            colorIndex = (byte)(match.Groups["red"].Success ? 1 : 0),
            column = match.Groups["column"].Success ? sbyte.Parse(match.Groups["column"].Value) : (sbyte)0,
            unfilteredSize = match.Groups["variant"].Success ? byte.Parse(match.Groups["variant"].Value) : (byte)0,
        };
    }

    [GeneratedRegex(@"^(?<ms>-?[\d.]+):(?<kind>[mtdeh.s<>])(?<red>r)?(?<column>-?\d)?(~(?<variant>\d))?$")]
    private static partial Regex Pattern();
}

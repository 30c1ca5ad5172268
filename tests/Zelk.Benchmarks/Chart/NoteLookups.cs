/*
 * Measures single lookups in the notes of one long chart, which is built once and only read
 * afterwards. Each benchmark passes its question to Ask, which puts it at 1,000 ticks and returns
 * the sum, so that no answer goes unused. The lambdas are static and capture nothing, so they add
 * no allocation of their own.
 */
using Zelk.Chart;

namespace Zelk.Benchmarks.Chart;

/// <summary>Questions that play asks many times a frame, at ever other places of a long chart. None may allocate.</summary>
[MemoryDiagnoser]
public class NoteLookups
{
    private const int Steps = 1000;

    private PlayableNoteData _notes = null!;

    [GlobalSetup]
    public void MakeChart()
    {
        StaticState.ResetAll();
        LongChart.UseTuning();
        _notes = new PlayableNoteData(LongChart.CreateChart(LongChart.CreateClip()).Notes, false, false);
    }

    [Benchmark(OperationsPerInvoke = Steps)]
    public int LastNoteBefore() => Ask(static (notes, tick) => notes.GetLastNoteIndexBeforeTick(tick));

    [Benchmark(OperationsPerInvoke = Steps)]
    public int NotesOfMoment() => Ask(static (notes, tick) => notes.GetNoteRangeAtTick(tick).min);

    [Benchmark(OperationsPerInvoke = Steps)]
    public int HeldBeat() => Ask(static (notes, tick) => notes.GetDrumContainingTick(tick)?.FirstNoteIndex ?? 0);

    [Benchmark(OperationsPerInvoke = Steps)]
    public int HoldAt() => Ask(static (notes, tick) => notes.GetSectionContainingTick<FreestyleSection>(tick)?.FirstNoteIndex ?? 0);

    private int Ask(Func<PlayableNoteData, TrackTick, int> question)
    {
        const int length = LongChart.Repeats * LongChart.PatternTicks;
        var sum = 0;
        // The step and the length of 18,000,000 share no factor, so no tick repeats: 0, 7,919,993,
        // 15,839,986, then 5,759,979.
        for (var i = 0; i < Steps; i++) sum += question(_notes, new TrackTick(i * 7_919_993L % length));
        return sum;
    }
}

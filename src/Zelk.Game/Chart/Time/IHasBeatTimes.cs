/*
 * Supplies the beat times that TimeWrappers uses to convert seconds.
 */
namespace Zelk.Chart;

public interface IHasBeatTimes
{
    BeatTimeCache Beats { get; }
}

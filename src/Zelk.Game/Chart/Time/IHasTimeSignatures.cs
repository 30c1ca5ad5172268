/*
 * Supplies the signatures that TimeWrappers uses for ticks and bars.
 */
namespace Zelk.Chart;

public interface IHasTimeSignatures
{
    TimeSignatureSegmentCollection TimeSignatureSegments { get; }
}

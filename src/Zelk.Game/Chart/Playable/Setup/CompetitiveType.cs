/*
 * Separates daily from weekly competitions, with None as the zero default.
 */
namespace Zelk.Chart;

public enum CompetitiveType
{
    None = 0,
    Daily = 1,
    Weekly = 2,
}

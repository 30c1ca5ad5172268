/*
 * A statistic's number; Increment goes through Value, so the setter's effects apply.
 */
namespace Zelk.Services;

public interface IStat
{
    IStatMetaData MetaData { get; }

    int Value { get; set; }

    void Increment(int value) => Value += value;
}

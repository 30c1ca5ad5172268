/*
 * Identifies a statistic and holds the callback for changes of its value.
 */
namespace Zelk.Services;

public interface IStatMetaData
{
    string Id { get; }

    Action? OnValueUpdated { get; set; }
}

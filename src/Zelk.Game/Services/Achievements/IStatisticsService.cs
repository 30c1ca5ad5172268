/*
 * Lists a service's statistics and finds one by name, or null.
 */
namespace Zelk.Services;

public interface IStatisticsService : IService
{
    IReadOnlyCollection<IStat> Stats { get; }

    IStat? GetStatHandle(string statName);
}

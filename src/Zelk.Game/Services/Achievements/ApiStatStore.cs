namespace Zelk.Services;

/// <summary>A table of statistics.</summary>
public abstract class ApiStatStore
{
    /// <summary>In the order in which they are declared.</summary>
    public abstract IReadOnlyList<ApiStat> Stats { get; }
}

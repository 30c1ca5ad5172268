namespace Zelk.Services;

/// <summary>As <see cref="IPlayerValuesProvider"/>, for large texts.</summary>
public interface IJsonValuesProvider
{
    IEnumerable<ILargeStringOrJson> AllJsonValues { get; }

    bool HasJsonValueForKey(string? key);

    ILargeStringOrJson? GetLargeStringOrJson(string? key);
}

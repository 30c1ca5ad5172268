namespace Zelk.Services;

/// <summary>As <see cref="IPlayerValuesProvider"/>, for texts.</summary>
public interface IStringValuesProvider
{
    IEnumerable<IPlayerStringValue> AllStringValues { get; }

    IPlayerStringValue? GetStringValue(string? key);
}

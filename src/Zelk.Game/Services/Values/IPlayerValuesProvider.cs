namespace Zelk.Services;

/// <summary>
/// Hands out the same value object for a key every time, made with the key's default when the key is new.
/// </summary>
public interface IPlayerValuesProvider
{
    IEnumerable<IPlayerValue> AllPlayerValues { get; }

    /// <returns>Null only for an empty key.</returns>
    IPlayerValue? GetValue(string? key);

    bool HasPlayerValueForKey(string? key);
}

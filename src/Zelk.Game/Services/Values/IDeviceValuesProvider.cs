namespace Zelk.Services;

/// <summary>As <see cref="IPlayerValuesProvider"/>, for values that stay on this device.</summary>
public interface IDeviceValuesProvider
{
    IEnumerable<IDeviceValue> AllDeviceValues { get; }

    IDeviceValue? GetDeviceSpecificValue(string? key);

    bool HasDeviceValueForKey(string? key);
}

namespace Zelk.Services;

/// <summary>Keeps the player's numbers and texts and the device's numbers.</summary>
public interface ISmallDataService
    : IBaseDataService, IPlayerValuesProvider, IDeviceValuesProvider, IStringValuesProvider;

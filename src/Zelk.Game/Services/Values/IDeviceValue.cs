namespace Zelk.Services;

/// <summary>A number that stays on this device.</summary>
public interface IDeviceValue : IIntValue;

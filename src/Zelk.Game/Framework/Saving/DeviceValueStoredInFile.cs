/*
 * Holds an int like its base, and is what DeviceValuesSaveDataFile keeps in its container.
 */
namespace Zelk.Framework;

public sealed class DeviceValueStoredInFile : IntValueStoredInFile, IDeviceValue;

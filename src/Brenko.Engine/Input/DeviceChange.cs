/*
 * Tells listeners of InputDevices.Changed what has just happened to the list.
 */
namespace Brenko.Engine;

public enum DeviceChange { Added, Removed }

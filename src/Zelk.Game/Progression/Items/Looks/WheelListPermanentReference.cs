/*
 * Fixes the generic permanent reference to the wheel list type.
 */
namespace GameSystems.ItemConfig;

public sealed class WheelListPermanentReference : PermanentReference<WheelList>;

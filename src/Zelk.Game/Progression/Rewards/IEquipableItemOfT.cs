/*
 * Gives typed access to the config of a reward; being covariant, it can also be read through a
 * base config type.
 */
namespace Unlocks;

public interface IEquipableItem<out TConfig> where TConfig : IdentifiableConfigBase
{
    TConfig? Config { get; }
}

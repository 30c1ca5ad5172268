namespace Unlocks;

/// <summary>Says whether some rewards are offered now.</summary>
public interface IUnlockCondition
{
    bool IsUnlocked();
}

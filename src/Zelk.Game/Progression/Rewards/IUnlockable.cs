namespace Unlocks;

/// <summary>Something that a player gains.</summary>
public interface IUnlockable
{
    string ID { get; }

    /// <summary>What kind of thing it is.</summary>
    TranslationReference TypeName { get; }

    int RequiredLevel { get; }

    bool IsUnlocked { get; }
}

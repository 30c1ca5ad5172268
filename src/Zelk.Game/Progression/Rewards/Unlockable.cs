namespace Unlocks;

/// <summary>A reward of the ladder of levels.</summary>
public abstract class Unlockable : ISelectionListItem, IUnlockable
{
    public abstract string? Title { get; }

    public abstract TranslationReference TypeName { get; }

    public abstract Texture2DAssetReference? DisplayTexture { get; }

    public abstract int RequiredLevel { get; set; }

    public abstract string ID { get; }

    public virtual bool IsUnlocked => (PlayerSettingsData.Instance?.DisplayLevel).GetValue() >= RequiredLevel;

    /// <summary>For those who write the list.</summary>
    public virtual void Validate()
    {
    }

    public virtual void OnItemSubmit()
    {
    }
}

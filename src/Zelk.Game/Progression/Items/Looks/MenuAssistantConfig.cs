/*
 * Describes one menu figure as an item; it lists no assets, and passes its own id on to the
 * unlockable it makes.
 */
namespace GameSystems.ItemConfig;

/// <summary>The figure that stands in the menus.</summary>
[StoredType("MenuAssistantConfig")]
public sealed class MenuAssistantConfig : IdentifiableConfigBase
{
    public MenuCharacterAnimationHandler.CharacterModelConfig config;

    public override void GetReferences(List<AssetReference> references)
    {
    }

    public override IUnlockable GenerateUnlockable() => new UnlockableMenuAssistant { ConfigId = new(id) };
}

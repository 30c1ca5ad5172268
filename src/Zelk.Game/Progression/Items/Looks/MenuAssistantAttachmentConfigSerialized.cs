/*
 * Carries one further part with its own bone, template and placements, behind the same interface
 * as the main part. It has no id or reward: it is equipped and loaded with the
 * MenuAssistantAttachmentConfig that lists it.
 */
using static GameSystems.ItemConfig.MenuAssistantAttachmentConfig;

namespace GameSystems.ItemConfig;

/// <summary>A further part of a thing that the figure in the menus wears.</summary>
public sealed class MenuAssistantAttachmentConfigSerialized : IMenuAssistantAttachmentConfig
{
    public string attachmentBone = "";
    public SceneObjectAssetReference template = new();
    public TransformForEnglishNamePrefix[] transformsForEnglishNamePrefixes = [];

    string IMenuAssistantAttachmentConfig.AttachmentBone => attachmentBone;

    SceneObjectAssetReference IMenuAssistantAttachmentConfig.Template => template;

    TransformForEnglishNamePrefix[] IMenuAssistantAttachmentConfig.TransformsForEnglishNamePrefixes =>
        transformsForEnglishNamePrefixes;
}

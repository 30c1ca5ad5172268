namespace GameSystems.ItemConfig;

/// <summary>A thing that hangs on a bone of the figure in the menus.</summary>
public interface IMenuAssistantAttachmentConfig
{
    string AttachmentBone { get; }

    SceneObjectAssetReference Template { get; }

    /// <summary>The first that fits the figure's English name says where the thing sits.</summary>
    MenuAssistantAttachmentConfig.TransformForEnglishNamePrefix[] TransformsForEnglishNamePrefixes { get; }
}

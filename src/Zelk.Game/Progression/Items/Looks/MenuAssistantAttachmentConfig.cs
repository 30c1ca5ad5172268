/*
 * Describes an attachment by its bone, its template and its placements, with further parts in
 * additionalAttachments. Main part and further parts offer the same interface, so code that hangs
 * them up can treat them alike.
 */
namespace GameSystems.ItemConfig;

/// <summary>What the figure in the menus wears.</summary>
[StoredType("MenuAssistantAttachmentConfig")]
public sealed class MenuAssistantAttachmentConfig : IdentifiableConfigBase, IMenuAssistantAttachmentConfig
{
    public sealed class TransformForEnglishNamePrefix
    {
        public string prefix = "";
        public Vector3 position;

        /// <summary>In degrees.</summary>
        public Vector3 rotation;
        public Vector3 scale = Vector3.One;

        /// <summary>
        /// Built anew from the fields at each call, with the degrees of rotation turned into a
        /// Rotation.
        /// </summary>
        public OrientedScaledPoint Point => new(new OrientedPoint(position, Rotation.Euler(rotation)), scale);
    }

    public string attachmentBone = "";
    public SceneObjectAssetReference template = new();
    public TransformForEnglishNamePrefix[] transformsForEnglishNamePrefixes = [];
    public List<MenuAssistantAttachmentConfigSerialized> additionalAttachments = [];

    string IMenuAssistantAttachmentConfig.AttachmentBone => attachmentBone;

    SceneObjectAssetReference IMenuAssistantAttachmentConfig.Template => template;

    TransformForEnglishNamePrefix[] IMenuAssistantAttachmentConfig.TransformsForEnglishNamePrefixes =>
        transformsForEnglishNamePrefixes;

    /// <summary>
    /// The templates of further parts are listed too, so IsLoaded holds the item back until they
    /// are there. The base class keeps the list after its first use, so parts added later are not
    /// seen.
    /// </summary>
    public override void GetReferences(List<AssetReference> references)
    {
        references.Add(template);
        foreach (var attachment in additionalAttachments) references.Add(attachment.template);
    }

    public override IUnlockable GenerateUnlockable() => new UnlockableMenuAssistantAttachment { ConfigId = new(id) };
}

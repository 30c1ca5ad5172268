/*
 * Describes a note skin by a mesh collection and two optional textures. GetReferences lists the
 * assets to load; once the collection is loaded, Meshes sorts it into slots by name and keeps the
 * result.
 */
namespace GameSystems.ItemConfig;

/// <summary>The shapes of the notes.</summary>
[StoredType("NoteSkinConfig")]
public sealed partial class NoteSkinConfig : IdentifiableConfigBase
{
    public MeshCollectionAssetReference meshAssets = new();
    public Texture2DAssetReference matCapOverride = new();
    public Texture2DAssetReference matCapHighlightOverride = new();
    [NotStored] private NoteSkinMeshes? _noteSkinMeshes;

    /// <summary>Null until they are loaded.</summary>
    public NoteSkinMeshes? Meshes
    {
        get
        {
            // Returns the kept result, or null while the collection is not loaded, so a later read
            // tries again.
            if (_noteSkinMeshes is not null || meshAssets.GetLoadedAsset() is not { } collection)
                return _noteSkinMeshes;
            // Built once: the textures are those that are loaded at this moment.
            return _noteSkinMeshes = new NoteSkinMeshes(collection.meshes, new NoteTextureOverride
            {
                matCap = matCapOverride.GetLoadedAsset(),
                matCapHighlight = matCapHighlightOverride.GetLoadedAsset(),
            });
        }
    }

    public override void GetReferences(List<AssetReference> references)
    {
        references.Add(meshAssets);
        // The overrides are optional and are listed only when set, while the meshes are always
        // listed.
        if (matCapOverride.HasAsset()) references.Add(matCapOverride);
        if (matCapHighlightOverride.HasAsset()) references.Add(matCapHighlightOverride);
    }

    public override IUnlockable GenerateUnlockable() => new UnlockableNoteSkin { ConfigId = new(id) };

    /// <summary>What the surface of a note reflects.</summary>
    public struct NoteTextureOverride
    {
        public Texture? matCap;
        public Texture? matCapHighlight;
    }
}

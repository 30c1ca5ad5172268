namespace GameSystems.ItemConfig;

/// <summary>An item that players wear: its name, its picture, and what has to be loaded before it shows.</summary>
public abstract class IdentifiableConfigBase : DataAsset
{
    /// <summary>Also that of its reward, and what is stored when it is equipped.</summary>
    public string id = "";
    public TranslationReference title = new();
    public Texture2DAssetReference icon = new();
    [NotStored] private List<AssetReference>? _references;

    public string ID => id;

    public IReadOnlyList<AssetReference> References
    {
        get
        {
            if (_references is null) GetReferences(_references = []);
            return _references;
        }
    }

    public abstract void GetReferences(List<AssetReference> references);

    /// <summary>A reward that brings this item.</summary>
    public abstract IUnlockable GenerateUnlockable();

    public bool IsLoaded()
    {
        // Asked every frame: by their index, they need no enumerator.
        var references = References;
        for (var i = 0; i < references.Count; i++)
            if (references[i].HasAsset() && !references[i].IsLoaded) return false;
        return true;
    }
}

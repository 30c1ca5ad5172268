namespace Zelk.Backgrounds;

public class BackgroundSystemSettings : DataAsset
{
    /// <summary>By the GUID of a template: the name under which a song may replace it.</summary>
    [NotStored] public readonly Dictionary<string, string> ObjectReplacementKeys = [];

    /// <summary>The template to use for a play.</summary>
    public virtual SceneObjectAssetReference? GetAsset(
        PlayableTrackDataHandle? handle, SceneObjectAssetReference? template) => template;
}

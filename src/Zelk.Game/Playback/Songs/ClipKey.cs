namespace GameSystems.TrackPlayback;

/// <summary>What tells song files apart: the GUID, or the name of a player's own file.</summary>
public readonly record struct ClipKey(string guid)
{
    public static ClipKey Of(AudioClipAssetReference reference) =>
        new(reference.Guid.IsNotNullOrEmpty() ? reference.Guid : reference.AssetName.ThisOrEmpty());
}

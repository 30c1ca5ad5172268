namespace Zelk.Framework;

/// <summary>Names an asset that stays loaded once it was asked for.</summary>
public class PermanentReference
{
    [Stored("m_permanentGuid", FormerName = "m_guid")] public string? guid = "";

    /// <summary>There is such content.</summary>
    public bool HasAsset() => AssetReferenceMappings.GetMappingForGUID(guid) != null;
}

namespace Packer;

/// <summary>By which members the files of a pack name each other.</summary>
/// <param name="Type">Of what they name.</param>
/// <param name="Word">For whoever makes the pack.</param>
/// <param name="IsNeeded">Nothing can be played without.</param>
internal sealed record PackReferences(string Owner, string Member, string Type, string Word, bool IsNeeded)
{
    public static readonly PackReferences[] All =
    [
        new(nameof(DLCConfig), "trackListAssetReference", nameof(TrackList), "list of songs", false),
        new(nameof(DLCConfig), "backgroundList", "BackgroundList", "list of colours", false),
        new(nameof(DLCConfig), "visualAlternate", nameof(Material), "material", false),
        new("BackgroundList", "colorings", "FacetedGroundSettings", "colouring", false),
        new(nameof(TrackList), "tracks", nameof(TrackInfo), "song", true),
        new(nameof(TrackInfo), "difficulties", nameof(TrackData), "chart", true),
        new(nameof(TrackInfo), "albumArtReference", nameof(Texture), "cover", false),
        new(nameof(TrackData), "clipInfoAssetReferences", nameof(ClipInfo), "tempo", true),
        new(nameof(ClipInfo), "clipAssetReference", nameof(AudioClip), "music", true),
    ];

    /// <summary>The GUIDs in one reference, or in a list of them.</summary>
    public static IEnumerable<string> Read(JsonElement json) => json.ValueKind switch
    {
        JsonValueKind.Array => json.EnumerateArray().SelectMany(Read),
        JsonValueKind.Object => json.EnumerateObject().SelectMany(static member => member.Name switch
        {
            "m_guid" or "m_permanentGuid" or "guid" or "id" when member.Value.ValueKind == JsonValueKind.String => [member.Value.GetString()!],
            "asset" => Read(member.Value),
            _ => Array.Empty<string>(),
        }).Where(static guid => guid != ""),
        _ => [],
    };
}

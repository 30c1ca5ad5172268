/*
 * Turns a JSON file into a data asset in two steps. Read parses it and gathers the GUIDs below
 * "data" without touching engine objects, so a job may run it; Make then creates the object on the
 * main thread and fills it from that parsed document. ReadHead comes before both: the index takes
 * the type name from it and constructs the source with that.
 */
using System.Text.Json;

namespace Brenko.Engine;

/// <summary>A data asset's file: {"type", "guid", "data"}.</summary>
internal sealed class DataAssetSource(string file, string typeName) : IContentSource
{
    private const int HeadLength = 512;

    private static readonly JsonReaderOptions Lenient =
        new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// Answers from the type name alone, without opening the file; a name that StoredTypes doesn't
    /// find fits nothing.
    /// </summary>
    public bool MayBe(Type type) => StoredTypes.TryFind(typeName, out var own) && type.IsAssignableFrom(own);

    public ContentData Read()
    {
        using var stream = File.OpenRead(file);
        var document = JsonDocument.Parse(stream, new JsonDocumentOptions
        {
            CommentHandling = JsonCommentHandling.Skip,
            AllowTrailingCommas = true,
        });
        var links = new List<string>();
        // Only "data" is searched, or the asset's own GUID at the root would count as a link.
        if (document.RootElement.TryGetProperty("data", out var data)) CollectLinks(data, links);
        // The document stays open for Make; whoever disposes the ContentData closes it.
        return new ContentData(null, document) { Links = links };
    }

    public IReadOnlyList<string> FindLinks()
    {
        using var data = Read();
        return data.Links;
    }

    public void Make(ContentData? data, Action<EngineObject> announce)
    {
        if (!StoredTypes.TryFind(typeName, out var type) || !typeof(DataAsset).IsAssignableFrom(type))
            throw new FormatException($"'{typeName}' is no kind of data asset.");
        var asset = (DataAsset)Activator.CreateInstance(type, nonPublic: true)!;
        announce(asset);
        if (data!.Json.TryGetProperty("data", out var members))
            ObjectJsonReader.Overwrite(members, asset, ObjectJson.Links.Content);
        asset.OnEnable();
    }

    /// <summary>Type and GUID stand first, so that the index needs no more than the head of each file.</summary>
    public static (string Type, string Guid) ReadHead(string file)
    {
        Span<byte> head = stackalloc byte[HeadLength];
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        head = head[..stream.ReadAtLeast(head, HeadLength, throwOnEndOfStream: false)];
        // Some text editors begin a file with a mark.
        if (head.StartsWith("\uFEFF"u8)) head = head["\uFEFF"u8.Length..];
        // Not the final block, so a token cut off at the end of the head makes Read return false
        // instead of throwing.
        var reader = new Utf8JsonReader(head, isFinalBlock: false, new JsonReaderState(Lenient));
        string type = "", guid = "";
        while ((type == "" || guid == "") && reader.Read())
        {
            if (reader.TokenType != JsonTokenType.PropertyName) continue;
            var isType = reader.ValueTextEquals("type");
            // Any other member ends the search: {"type": "A", "data": …} gives ("A", "").
            if (!isType && !reader.ValueTextEquals("guid")) break;
            if (!reader.Read() || reader.TokenType != JsonTokenType.String) break;
            if (isType) type = reader.GetString()!;
            else guid = reader.GetString()!;
        }
        return (type, guid);
    }

    private static void CollectLinks(JsonElement json, List<string> into)
    {
        if (json.ValueKind == JsonValueKind.Array)
            foreach (var item in json.EnumerateArray()) CollectLinks(item, into);
        if (json.ValueKind != JsonValueKind.Object) return;
        // A text named "guid" is a link at any depth: {"a": {"guid": "x"}, "b": [{"guid": "y"}]}
        // gives x, y. Repeated ones stay.
        foreach (var member in json.EnumerateObject())
            if (member.NameEquals("guid") && member.Value.ValueKind == JsonValueKind.String) into.Add(member.Value.GetString()!);
            else CollectLinks(member.Value, into);
    }
}

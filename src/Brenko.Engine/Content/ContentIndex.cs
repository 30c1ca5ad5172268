using System.Text.Json;

namespace Brenko.Engine;

/// <summary>
/// Which assets lie in a folder. Any thread may make it, for it reads no more than the head of each file; the main thread
/// then hands it to the <see cref="ContentStore"/>.
/// </summary>
public sealed class ContentIndex
{
    private readonly List<Item> _items = [];
    private readonly List<string> _faults = [];

    /// <param name="name">That of the bundle; the folder's own when there is none.</param>
    public ContentIndex(string folder, string? name = null)
    {
        Folder = folder;
        Name = name ?? Path.GetFileName(folder);
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)) Add(file);
    }

    public string Folder { get; }

    public string Name { get; }

    /// <summary>In the order of their paths.</summary>
    public IReadOnlyList<Item> Items => _items;

    /// <summary>What looks like an asset and is none.</summary>
    public IReadOnlyList<string> Faults => _faults;

    private void Add(string file)
    {
        var path = Path.GetRelativePath(Folder, file).Replace('\\', '/');
        var withoutExtension = path[..^Path.GetExtension(path).Length];
        if (ContentImporter.For(file) is { } importer)
            _items.Add(new Item(withoutExtension, FindGuid(file, path), importer.AssetType.Name, new RawFileSource(file, importer)));
        else if (path.EndsWith(".json") && !File.Exists(file[..^".json".Length]))
        {
            var (type, guid) = ReadHead(file);
            if (type == "" || guid == "") _faults.Add($"{file} does not begin with \"type\" and \"guid\".");
            else _items.Add(new Item(withoutExtension, guid, type,
                type == MaterialSource.TypeName ? new MaterialSource(file) : new DataAssetSource(file, type)));
        }
    }

    private static (string Type, string Guid) ReadHead(string file)
    {
        try
        {
            return DataAssetSource.ReadHead(file);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return ("", ""); // The latter for texts that are none.
        }
    }

    /// <summary>That of its settings, or its name when that is one, or one that follows from its path.</summary>
    private string FindGuid(string file, string path)
    {
        var settings = ContentFile.SettingsPath(file);
        if (File.Exists(settings) && ReadHead(settings).Guid is { Length: > 0 } chosen) return chosen;
        var name = Path.GetFileNameWithoutExtension(file);
        return Guid.TryParseExact(name, "N", out _) ? name : GuidFromPath($"{Name}/{path}");
    }

    private static string GuidFromPath(string path) =>
        Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(System.Text.Encoding.UTF8.GetBytes(path)));

    /// <summary>An asset that nobody has read.</summary>
    public sealed class Item
    {
        internal Item(string path, string guid, string type, IContentSource source) => (Path, Guid, Type, Source) = (path, guid, type, source);

        /// <summary>Below the folder, without extension.</summary>
        public string Path { get; }

        public string Guid { get; }

        /// <summary>As its file names it; for a picture, a sound or a shader the name of its class.</summary>
        public string Type { get; }

        internal IContentSource Source { get; }
    }
}

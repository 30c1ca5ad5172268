namespace Brenko.Engine;

/// <summary>Makes assets of one kind of raw file.</summary>
public abstract class ContentImporter
{
    private static readonly Dictionary<string, ContentImporter> ByExtension = new(StringComparer.OrdinalIgnoreCase)
    {
        [".ttf"] = new FontImporter(),
        [".otf"] = new FontImporter(),
        [".glsl"] = new ShaderImporter(),
        [".png"] = new TextureImporter(),
        [".jpg"] = new TextureImporter(),
        [".jpeg"] = new TextureImporter(),
        [".ogg"] = new AudioClipImporter(),
        [".mp3"] = new AudioClipImporter(),
    };

    public abstract Type AssetType { get; }

    /// <summary>Says who reads files with this extension, such as ".obj". Before the content is first asked for.</summary>
    public static void Add(string extension, ContentImporter importer) => ByExtension[extension] = importer;

    internal static ContentImporter? For(string file) => ByExtension.GetValueOrDefault(Path.GetExtension(file));

    /// <summary>On a job: reads the file into plain data and makes no engine object.</summary>
    public abstract object Decode(ContentFile file);

    /// <summary>On the main thread.</summary>
    public abstract EngineObject Make(object decoded);
}

using System.Text.Json;

namespace Brenko.Engine;

/// <summary>
/// A raw file of the content. Beside "logo.png" may stand "logo.png.json" with a GUID of its own choice and settings for
/// the importer: {"guid", "data"}.
/// </summary>
public sealed class ContentFile(string path)
{
    public string Path { get; } = path;

    public byte[] ReadBytes() => File.ReadAllBytes(Path);

    /// <summary>The settings that stand beside the file, over those given.</summary>
    public T ReadSettings<T>(T defaults) where T : class
    {
        if (!File.Exists(SettingsPath(Path))) return defaults;
        using var document = JsonDocument.Parse(File.ReadAllText(SettingsPath(Path)));
        if (document.RootElement.TryGetProperty("data", out var data))
            ObjectJsonReader.Overwrite(data, defaults, ObjectJson.Links.Content);
        return defaults;
    }

    internal static string SettingsPath(string path) => path + ".json";
}

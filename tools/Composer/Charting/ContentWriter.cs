/*
 * Keeps each asset as one JSON object: a type name, a guid and, under "data", the asset's own
 * JSON, which is all that reading takes back.
 */
using System.Text.Json;
using Brenko.Engine;

namespace Composer.Charting;

/// <summary>Writes data assets as the game reads them.</summary>
public static class ContentWriter
{
    /// <returns>What was written there before; null if nothing was.</returns>
    public static T? Read<T>(string path) where T : DataAsset, new()
    {
        if (!File.Exists(path))
            return null;
        using var json = JsonDocument.Parse(File.ReadAllText(path));
        var asset = DataAsset.Create<T>();
        // The stored type is not compared with T, so the caller must know what the path holds;
        // without "data" this throws.
        ObjectJson.Overwrite(json.RootElement.GetProperty("data").GetRawText(), asset);
        return asset;
    }

    public static void Write(string path, string guid, DataAsset asset)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        // Disposed before the file, as it was declared later, so its last bytes still get there.
        using var json = new Utf8JsonWriter(file, new JsonWriterOptions
        {
            Indented = true,
            NewLine = "\n",
            Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        });
        json.WriteStartObject();
        json.WriteString("type", StoredTypes.NameOf(asset.GetType())
            ?? throw new ArgumentException($"{asset.GetType()} is never stored."));
        json.WriteString("guid", guid);
        json.WritePropertyName("data");
        // Parsed and written anew, so that indentation, line ends and escaping follow the writer's
        // options inside "data" too.
        using (var data = JsonDocument.Parse(ObjectJson.ToJson(asset)))
            data.RootElement.WriteTo(json);
        json.WriteEndObject();
    }
}

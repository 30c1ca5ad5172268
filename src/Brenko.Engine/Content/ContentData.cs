using System.Text.Json;

namespace Brenko.Engine;

/// <summary>What a job has read of an asset: plain data from which the main thread makes it.</summary>
internal sealed class ContentData(object? decoded, JsonDocument? document = null) : IDisposable
{
    public object? Decoded { get; } = decoded;

    public JsonElement Json => document!.RootElement;

    /// <summary>The GUIDs of the assets that it refers to directly, which are needed with it.</summary>
    public IReadOnlyList<string> Links { get; init; } = [];

    public void Dispose() => document?.Dispose();
}

using System.Diagnostics.CodeAnalysis;

namespace Zelk.Chart;

public static class MetadataHandleHelpers
{
    /// <summary>Whether the song is there and all these parts of its metadata are loaded.</summary>
    public static bool IsMetadataReady([NotNullWhen(true)] this MetadataHandle? handle, MetadataType flags) =>
        handle != null && (handle.LoadedMetadataTypes & flags) == flags;
}

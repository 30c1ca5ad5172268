using System.Diagnostics.CodeAnalysis;

namespace Zelk.Chart;

/// <summary>
/// Which links a song may carry to a page where it can be heard. Anybody can write a song, and the player opens its link
/// with a click, so every other one is dropped. Songs that came with the game may lead to any page.
/// </summary>
public static class SongLinks
{
    static SongLinks() => StaticState.OnReset(static () => AllowedPrefixes = []);

    /// <summary>The addresses of the pages that the product stands for, each up to where the song is named.</summary>
    public static string[] AllowedPrefixes { get; set; } = [];

    public static bool IsAllowed([NotNullWhen(true)] string? link, bool isCustom) => !string.IsNullOrEmpty(link) &&
        (isCustom ? Array.Exists(AllowedPrefixes, prefix => link.StartsWith(prefix, StringComparison.Ordinal))
            : link.StartsWith("https://", StringComparison.Ordinal));
}

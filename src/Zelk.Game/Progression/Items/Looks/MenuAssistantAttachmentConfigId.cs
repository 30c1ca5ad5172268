/*
 * Wraps an attachment's id as a value that compares by its text and finds its config set through
 * the running ItemSystem.
 */
namespace GameSystems.ItemConfig;

/// <inheritdoc cref="IConfigId"/>
public struct MenuAssistantAttachmentConfigId(string? id) : IConfigId, IEquatable<MenuAssistantAttachmentConfigId>
{
    public string? id = id;

    readonly string? IConfigId.ID => id;

    public readonly ItemSystem.IConfigSet? GetConfigSet() => ItemSystem.Instance?.MenuAssistantAttachments;

    public readonly bool Equals(MenuAssistantAttachmentConfigId other) => id == other.id;

    public override readonly bool Equals(object? obj) => obj is MenuAssistantAttachmentConfigId other && Equals(other);

    /// <summary>
    /// Null gives 0, in step with Equals, which takes two null ids as equal.
    /// </summary>
    public override readonly int GetHashCode() => id?.GetHashCode() ?? 0;
}

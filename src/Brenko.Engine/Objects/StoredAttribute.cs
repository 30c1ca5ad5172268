namespace Brenko.Engine;

/// <summary>
/// Marks a private field as stored: copied with its object, saved and read with content. Public fields are stored
/// unless they carry <see cref="NotStoredAttribute"/>.
/// </summary>
/// <param name="name">The name in files, when it differs from the field's.</param>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StoredAttribute(string? name = null) : Attribute
{
    public string? Name { get; } = name;

    /// <summary>An older name under which files may still hold the value.</summary>
    public string? FormerName { get; init; }
}

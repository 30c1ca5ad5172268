namespace Brenko.Engine;

/// <summary>
/// Objects as text, by their stored members in order: compact, enumerations as numbers, fractions in the shortest form
/// that reads back exactly, a missing text as null, a missing list as []. Saved charts are known by a hash of this text,
/// so its form never changes.
/// </summary>
public static class ObjectJson
{
    /// <summary>How the text speaks of engine objects that the written one refers to.</summary>
    public enum Links
    {
        /// <summary>By GUID, for files: what was made at run time has none and is left out.</summary>
        Content,

        /// <summary>By what they are while the program runs, for undo.</summary>
        Live,
    }

    public static string ToJson(object? o, Links links = Links.Content) => ObjectJsonWriter.Write(o, links);

    /// <summary>
    /// Writes what the text holds over the object's stored members and leaves the others as they are. Objects that it
    /// holds keep their identity, lists are replaced. An empty text changes nothing.
    /// </summary>
    /// <param name="misfits">
    /// Gets the text of each entry of a list that does not fit: it is left out, and costs only itself. Null to refuse it.
    /// </param>
    /// <exception cref="FormatException">The text does not fit. The object is as it was before.</exception>
    public static void Overwrite(string? json, object target, Links links = Links.Content, List<string>? misfits = null) =>
        ObjectJsonReader.Overwrite(json, target, links, misfits);
}

using System.Security.Cryptography;

namespace Zelk.Chart;

/// <summary>
/// Tells one version of a player's notes from another. Leaderboards are kept under it, so it must never change for the
/// same text, its oddities included.
/// </summary>
public static class NoteHash
{
    private const string NotesKey = "\"notes\":[";
    private const string BinaryNotesKey = "\"binaryNotes\":[";
    private const string CompressedNotesKey = "\"notesCompressed\":\"";

    /// <summary>Of the notes in the stored text of a chart; none for a text without notes.</summary>
    public static string? Compute(string json)
    {
        var notes = FindContent(json, NotesKey, ']', NotesKey.Length);
        // This one has always begun within its own key.
        var binaryNotes = FindContent(json, BinaryNotesKey, ']', NotesKey.Length);
        var compressedNotes = FindContent(json, CompressedNotesKey, '"', CompressedNotesKey.Length);

        var content = compressedNotes.Length > notes.Length ? compressedNotes : notes;
        if (binaryNotes.Length > content.Length) content = binaryNotes;

        var bytes = new byte[content.Length];
        var count = 0;
        foreach (var character in content)
            if (!char.IsWhiteSpace(character)) bytes[count++] = unchecked((byte)character);
        return count == 0 ? null : Convert.ToHexString(MD5.HashData(bytes.AsSpan(0, count)));
    }

    private static ReadOnlySpan<char> FindContent(string json, string key, char end, int offset)
    {
        var start = json.IndexOf(key, StringComparison.Ordinal);
        if (start < 1) return default;
        var content = json.AsSpan(start + offset);
        var length = content.IndexOf(end);
        return length < 0 ? default : content[..length];
    }
}

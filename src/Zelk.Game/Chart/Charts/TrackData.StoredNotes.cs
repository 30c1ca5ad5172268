namespace Zelk.Chart;

/// <summary>
/// How a chart stores its notes: as a list with times in seconds (the oldest form), as a list with ticks, or as one
/// compressed text. The first of them that holds anything counts.
/// </summary>
public partial class TrackData
{
    private bool _compressedNotesAreDamaged;

    public void SetSerializationFormat(NoteSerializationFormat format) => noteSerializationFormat = format;

    private void ForgetNotes()
    {
        _notes.Clear();
        _notesAreBuilt = false;
        _compressedNotesAreDamaged = false;
    }

    private void ReadNotes()
    {
        ForgetNotes();
        _notesAreBuilt = true;
        if (notes.Count > 0)
        {
            _notes.EnsureCapacity(notes.Count);
            foreach (var stored in notes) AddIfValid(stored.Note);
        }
        else if (binaryNotes.Count > 0)
        {
            _notes.EnsureCapacity(binaryNotes.Count);
            foreach (var stored in binaryNotes) AddIfValid(stored.Note);
        }
        else if (!string.IsNullOrEmpty(notesCompressed))
        {
            ReadCompressedNotes();
        }
    }

    private void ReadCompressedNotes()
    {
        var stored = CompressedNotes.Read(notesCompressed);
        _compressedNotesAreDamaged = stored == null;
        if (stored == null)
        {
            Log.Warning($"The notes of {this} are damaged and cannot be read.");
            return;
        }
        _notes.EnsureCapacity(stored.Length);
        foreach (var note in stored) AddIfValid(note.Note);
    }

    private void AddIfValid(Note note)
    {
        if (note.IsValid) _notes.Add(note);
    }

    private void StoreNotes()
    {
        // What could not be read is kept as it is until somebody writes new notes.
        if (Notes.Count == 0 && _compressedNotesAreDamaged) return;

        switch (noteSerializationFormat)
        {
            case NoteSerializationFormat.BrotliCompressed:
                if (!CompressedTextHoldsNotes()) notesCompressed = CompressedNotes.Write(Notes);
                notes.Clear();
                binaryNotes.Clear();
                break;
            case NoteSerializationFormat.BinaryNotes:
                notesCompressed = "";
                notes.Clear();
                binaryNotes.Resize(Notes.Count);
                for (var i = 0; i < binaryNotes.Count; i++) binaryNotes[i] = new Note.BinaryFormat(Notes[i]);
                break;
            default:
                notesCompressed = "";
                binaryNotes.Clear();
                StoreOriginalNotes();
                break;
        }
    }

    /// <summary>
    /// Players' statistics hang on a hash of the text, and another compressor may write the same notes differently: a text
    /// that still says the same stays.
    /// </summary>
    private bool CompressedTextHoldsNotes()
    {
        if (string.IsNullOrEmpty(notesCompressed) || notes.Count > 0 || binaryNotes.Count > 0) return false;
        if (CompressedNotes.Read(notesCompressed) is not { } stored) return false;
        var same = 0;
        foreach (var record in stored)
        {
            if (!record.Note.IsValid) continue;
            if (same == Notes.Count || !Notes[same].Equals(record.Note)) return false;
            same++;
        }
        return same == Notes.Count;
    }

    /// <summary>
    /// Keeps each record that still says the same, so that a chart that did not change is stored as it was.
    /// </summary>
    private void StoreOriginalNotes()
    {
        notes.Resize(Notes.Count);
        for (var i = 0; i < notes.Count; i++)
        {
            var stored = new Note.OriginalFormat(Notes[i]);
            var isInOrder = i == 0 || stored.time >= notes[i - 1].time;
            if (!isInOrder || !Note.OriginalFormat.AreAboutTheSame(notes[i], stored)) notes[i] = stored;
        }
    }
}

namespace Zelk.Chart;

public sealed partial class PlayableNoteData
{
    private const int FreeWheelDistance = 3;

    /// <summary>Notes closer together than this fall into one.</summary>
    private static readonly TrackTick OverlapRange = TrackTick.OneMilisecond;

    /// <summary>In the order in which they were found.</summary>
    public readonly List<int> invalidNotes = [];

    /// <summary>By note: why it is invalid. Notes without a fault may be missing.</summary>
    public readonly List<List<IInvalidNoteInfo>?> invalidNoteInfos = [];

    /// <summary>By note. It may be shorter than the notes: those that are missing are sound.</summary>
    public readonly List<bool> isNoteInvalid = [];

    public string GetNoteDescription(int noteIndex) => $"{noteIndex}: {GetNote(noteIndex)}";

    /// <summary>Why the note can't be played as it stands; none for a sound one.</summary>
    public TranslationReference? GetFault(int noteIndex) =>
        isNoteInvalid.GetElementOrDefault(noteIndex) ? invalidNoteInfos[noteIndex].GetFirstElementOrDefault()?.Reason : null;

    /// <summary>A note keeps the first fault that was found.</summary>
    private void AddInvalidNoteIndex(int noteIndex, IInvalidNoteInfo info)
    {
        if (!buildInvalidNoteInfo || isNoteInvalid.GetElementOrDefault(noteIndex)) return;
        isNoteInvalid.MinimumResize(noteIndex + 2);
        isNoteInvalid[noteIndex] = true;
        invalidNotes.Add(noteIndex);
        invalidNoteInfos.GetOrCreateElement(noteIndex)!.Add(info);
    }

    private void FindOverlappingNotes()
    {
        for (var i = 0; i < noteCount - 1; i++)
        {
            OverlappingNotesInfo? info = null;
            for (var j = i + 1; j < noteCount && notes[j].tick - notes[i].tick < OverlapRange; j++)
                if (NotesCollide(i, j))
                    (info ??= new OverlappingNotesInfo()).otherNotes.Add(j);
            if (info != null) AddInvalidNoteIndex(i, info);
        }
    }

    /// <summary>Whether no player could hit both notes of one moment.</summary>
    private bool NotesCollide(int indexA, int indexB)
    {
        var a = notes[indexA];
        var b = notes[indexB];
        b.tick = a.tick;
        if (Note.CompareNotes(a, b) > 0) (a, b, indexA, indexB) = (b, a, indexB, indexA);

        if (a.IsDrumHit != b.IsDrumHit || a.IsDrumHitExtension != b.IsDrumHitExtension) return false;
        if ((a.IsColoredNote || a.IsFreestyleSection) && b.IsScratchSection) return false;
        if (!a.IsNormalNote || a.column == b.column) return true;

        var colorA = GetNoteColorIndex(indexA);
        var colorB = GetNoteColorIndex(indexB);
        if (colorA < 0 || colorB < 0) return true;
        var distance = WrapColumn(a.column - b.column + ColorCycle / 2 * (colorA - colorB));
        return Math.Abs(distance) >= FreeWheelDistance;
    }
}

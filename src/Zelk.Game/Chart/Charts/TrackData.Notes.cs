using System.Globalization;

namespace Zelk.Chart;

public partial class TrackData
{
    private const int SameTicks = 10;

    private readonly List<Note> _notes = [];
    private bool _notesAreBuilt;

    /// <summary>The notes as they are stored, without the invalid ones.</summary>
    public List<Note> Notes
    {
        get
        {
            if (!_notesAreBuilt) ReadNotes();
            return _notes;
        }
    }

    public int NoteCount => Notes.Count;

    /// <summary>The note; one with every field zero for a bad index.</summary>
    public Note GetNote(int index) => Notes.GetElementOrDefault(index);

    public void SetNote(int index, Note note)
    {
        if (!Notes.SetElement(index, note)) return;
        SortNotes();
    }

    /// <summary>Brings the notes into chart order and tells that they changed.</summary>
    public void SortNotes()
    {
        Notes.StableSort(Note.CompareNotes);
        SetDirty();
    }

    /// <summary>Replaces all notes, unless they are the same ones within a tenth of a millisecond.</summary>
    public void SetNotes(List<Note> newNotes)
    {
        if (AreAboutTheSame(Notes, newNotes)) return;
        lastEditedOnDate = DateTime.UtcNow.ToString("yyyy_MM_dd HHmm", CultureInfo.InvariantCulture);
        if (!ReferenceEquals(newNotes, _notes))
        {
            _notes.Clear();
            _notes.AddRange(newNotes);
        }
        SortNotes();
    }

    /// <summary>
    /// Takes the place of an older chart. Scores count on, unless players have had it and its notes were others.
    /// </summary>
    public void Replace(TrackData older, bool isReleased) => compatibilityVersion =
        older.compatibilityVersion + (isReleased && !AreAboutTheSame(older.Notes, Notes) ? 1 : 0);

    /// <summary>
    /// Whether the same notes sound at the same places of the music. Their times count from the first bar, which may have become
    /// longer or shorter.
    /// </summary>
    /// <param name="findClip">Those of this chart, and then those of the other.</param>
    public bool SoundsLike(TrackData other, Func<ClipInfoAssetReference, ClipInfo?> findClip, Func<ClipInfoAssetReference, ClipInfo?> findOtherClip) =>
        FindNotesInMusic(findClip) is { } parts && other.FindNotesInMusic(findOtherClip) is { } others && parts.Length == others.Length &&
        parts.Zip(others).All(static pair => AreAboutTheSame(pair.First, pair.Second));

    /// <returns>For each placement its notes at their times in the clip; none where one can't play.</returns>
    private List<Note>[]? FindNotesInMusic(Func<ClipInfoAssetReference, ClipInfo?> findClip)
    {
        const double sameTime = 0.0001;
        var parts = new List<Note>[clipData.Length];
        var (next, start) = (0, 0.0);
        for (var i = 0; i < parts.Length; i++)
        {
            var placement = clipData[i];
            if (!IsSound(placement) || findClip(GetClipInfoRefForIndex(placement.clipIndex)!) is not { } clip) return null;
            var clipStart = clip.GetTimeAtBar(placement.startBar);
            var end = i + 1 < parts.Length ? start + clip.GetTimeAtBar(Math.Max(placement.startBar, placement.endBar)) - clipStart : double.PositiveInfinity;
            parts[i] = [];
            for (; next < Notes.Count && Notes[next].tick.ToSeconds() < end - sameTime; next++)
                parts[i].Add(Notes[next] with { tick = (Notes[next].tick.ToSeconds() - start + clipStart).ToTrackTick() });
            start = end;
        }
        return parts;
    }

    private static bool AreAboutTheSame(List<Note> a, List<Note> b)
    {
        if (a.Count != b.Count) return false;
        for (var i = 0; i < a.Count; i++)
        {
            var other = b[i];
            if ((a[i].tick - other.tick).Abs() < SameTicks) other.tick = a[i].tick;
            if (!a[i].Equals(other)) return false;
        }
        return true;
    }
}

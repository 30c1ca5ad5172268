namespace Zelk.Chart;

/// <summary>
/// The notes of one chart as play reads them: sorted, put together into sections, with the points each can give. All of
/// it follows from the notes and the tuning, is rebuilt whole whenever the notes change, and is only read in between.
/// </summary>
public sealed partial class PlayableNoteData
{
    public const int TutorialTypeCount = 10;

    private static readonly TrackTick DefaultLength = TrackTick.OneSecond;
    private static readonly TrackTick NoDefaultLength = new(-1);

    public readonly List<Note> notes = [];
    public bool allowTutorialNotes;
    public bool buildInvalidNoteInfo;

    /// <summary>How long a spin or scratch lasts that no note ends; below 0 a second.</summary>
    public TrackTick lastSustainNoteDefaultLength = NoDefaultLength;

    /// <summary>The number of notes at the last rebuild.</summary>
    public int noteCount;

    public DerivedTotals maxScoreState;
    public readonly NoteTypeRanges TypeRanges = new();
    public readonly UnorderedArray<DerivedNoteData> derivedNoteData = new();

    public readonly List<SectionContinuationBinding> sectionContinuationBindings = [];

    /// <summary>For each note the last binding at or before it; -1 before the first.</summary>
    public readonly List<int> sectionContinuationBindingsForNoteIndex = [];

    public readonly int[] TutorialTypeTotals = new int[TutorialTypeCount];

    private readonly List<FreestyleSection.Segment> _freestyleSegments = [];

    public PlayableNoteData()
    {
    }

    public PlayableNoteData(IList<Note> notes, bool allowTutorialNotes, bool buildInvalidNoteInfo) =>
        SetData(notes, allowTutorialNotes, buildInvalidNoteInfo);

    public NoteSectionArray<FreestyleSection> FreestyleSections { get; } = new();

    public NoteSectionArray<SpinnerSection> SpinnerSections { get; } = new();

    public NoteSectionArray<ScratchSection> ScratchSections { get; } = new();

    public NoteSectionArray<DrumNote> DrumNotes { get; } = new();

    public NoteSectionArray<NoteWithSustain> SustainedNotes { get; } = new();

    public NoteSectionArray<NoteScoringSection> ScoringSections { get; } = new();

    public NoteSectionArray<ColoredNoteSection> ColoredNoteSections { get; } = new();

    public void SetData(IList<Note> notes, bool allowTutorialNotes, bool buildInvalidNoteInfo) =>
        SetData(notes, allowTutorialNotes, buildInvalidNoteInfo, NoDefaultLength);

    /// <summary>Takes a copy of the notes, which have to be in chart order, and builds everything from them.</summary>
    public void SetData(
        IList<Note> notes, bool allowTutorialNotes, bool buildInvalidNoteInfo, TrackTick lastSustainNoteDefaultLength)
    {
        if (!ReferenceEquals(notes, this.notes))
        {
            this.notes.Clear();
            this.notes.AddRange(notes);
        }
        this.allowTutorialNotes = allowTutorialNotes;
        this.buildInvalidNoteInfo = buildInvalidNoteInfo;
        this.lastSustainNoteDefaultLength = lastSustainNoteDefaultLength;
        Rebuild();
    }

    /// <summary>The note; one with every field zero for a bad index.</summary>
    public Note GetNote(int noteIndex) => (uint)noteIndex < (uint)notes.Count ? notes[noteIndex] : default;

    /// <summary>0 for blue, another value for red; -1 for a note without a colour.</summary>
    public int GetNoteColorIndex(int noteIndex)
    {
        var note = GetNote(noteIndex);
        if (note.IsColoredNote || note.IsFreestyleSection) return note.colorIndex;
        if (!note.IsSectionContinuation) return -1;
        return FreestyleSections.GetSectionContainingNote(noteIndex)?.color ?? -1;
    }

    public bool HasColor(int noteIndex) => GetNoteColorIndex(noteIndex) >= 0;

    /// <summary>The start of the hold that a note ends or continues. Others stand for themselves, also while something is held.</summary>
    public int GetStartOfNote(int noteIndex) =>
        GetNote(noteIndex).MatchesNoteType(NoteType.DrumEnd | NoteType.SectionContinuationOrEnd) &&
        SustainedNotes.GetSection(GetDerivedData(noteIndex).sustainIndex) is { } hold ? hold.FirstNoteIndex : noteIndex;
}

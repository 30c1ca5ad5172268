namespace Zelk.Chart;

/// <summary>
/// The chart of one difficulty of one song: its notes, which bars of which audio play, and the looks of its track.
/// </summary>
[StoredType("TrackData")]
public sealed partial class TrackData : DataAsset, IStoredCallbacks, IAssetFromReference
{
    public const int HighestRating = 99;

    public int revisionVersion;
    [Stored] private int compatibilityVersion = 0;
    [Stored] private NoteSerializationFormat noteSerializationFormat;
    public int difficultyRating;

    /// <summary>The bars that menus play in a loop.</summary>
    public IntRange previewLoopBars = new(4, 12);

    /// <summary>Where the countdown ends, in beats from the first note.</summary>
    public float goBeatOffsetFromFirstNote = -4f;

    public DifficultyType difficultyType = DifficultyType.Hard;
    public bool isTutorial;
    public TranslationReference? tutorialTitleTranslation;
    public ClipInfoAssetReference[] clipInfoAssetReferences = [];
    public BackgroundId backgroundId;
    [Stored] private BackgroundAssetReference? background = null;
    public FacetedGroundSettingsCollectionAssetReference? groundSettingsToUse;
    public FacetedGroundSettingsOverTimeAssetReference? groundSettingsOverTime;
    public SplinePathDataEmbeded? splinePath;
    [Stored] private SplinePathData? splinePathData;
    public ClipData[] clipData = [];
    public string notesCompressed = "";
    [Stored] private List<Note.OriginalFormat> notes = [];
    [Stored] private List<Note.BinaryFormat> binaryNotes = [];

    /// <summary>When the notes last changed, in UTC.</summary>
    public string lastEditedOnDate = "";
}

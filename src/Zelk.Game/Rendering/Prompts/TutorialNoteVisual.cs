namespace Zelk.Rendering;

/// <summary>
/// Tells beside the wheel how one note is played, and with which button. An outline closes in on the words until the
/// note is there, and a line leads from them to its place on the rim.
/// </summary>
public sealed partial class TutorialNoteVisual : Component
{
    private const float DefaultScale = 0.002f;
    private const float PortraitHeight = 200f, Height = 40f, DefaultWidth = 160f;

    /// <summary>Moves to the side, and up when several prompts come together.</summary>
    public RectTransform? container;
    public TranslatedText? translatedText;
    public CanvasGroup? canvasGroup;
    public SlantedRectangle? timingOutline;
    public float timingOutlineFullOffset, timingOutlineMinOffset = 5f;
    public LineRenderer? lineRenderer;

    /// <summary>On the rim, for spins.</summary>
    public MeshRenderer? spinArrow;

    private Vector3? originalScale;
    private float? defaultWidth;
    private State state;

    private struct State
    {
        public int noteIndex;
        public string? dontTapAppend;
        public bool hasSetPosition;
        public bool hasLeft;

        /// <summary>-1 for left, 1 for right.</summary>
        public int preferredSide;
    }

    /// <summary>What it was copied from, to find its way back.</summary>
    [NotStored] public SceneObject? template;

    public int NoteIndex => state.noteIndex;

    /// <summary>Its note is played, and it takes no more room.</summary>
    public bool HasLeft => state.hasLeft;

    /// <summary>Another note comes first.</summary>
    [field: NotStored] public bool IsWaiting { get; set; }

    private static bool IsPortrait => BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive();

    private Vector2 BaseSizeDelta => IsPortrait ? new(0f, PortraitHeight) : new(defaultWidth ?? DefaultWidth, Height);

    public void SetupForNote(PlayStateContainer parentContainer, int noteIndex)
    {
        if (parentContainer.PlayState is not { NoteData: { } notes } playState) return;
        originalScale ??= Transform.LocalScale;
        SceneObject.Layer = Layers.UI_Player0 + playState.playerIndex;
        foreach (var below in Transform.AllChildrenTransformsRecursive()) below!.SceneObject.Layer = SceneObject.Layer;

        var note = notes.GetNote(noteIndex);
        var isHeldBeat = note.IsDrumHit && notes.GetDerivedData(noteIndex).MaxSustainPoints > 0;
        state = new State { noteIndex = noteIndex, preferredSide = note.IsNormalNote || isHeldBeat ? 1 : -1 };
        if (canvasGroup.IsAlive()) canvasGroup.Alpha = 0f;
        if (Transform is RectTransform rect)
        {
            defaultWidth ??= rect.Rect.width;
            rect.SizeDelta = BaseSizeDelta;
        }
        SetupString(playState, noteIndex);
    }

    public void ReturnToPool()
    {
        if (ZelkPrePooler.Instance is { } pooler) pooler.ReturnToPool(template, SceneObject);
        else Destroy(SceneObject);
    }

    /// <summary>Adds that turning is enough.</summary>
    public void ShowMatchDontTap()
    {
        state.dontTapAppend ??= $"<br><size=66%>{Strings.Tutorial_DontTap.Translation}</size>";
        if (translatedText.IsAlive()) translatedText.TextToAppend = state.dontTapAppend;
    }
}

namespace Zelk.Rendering;

/// <summary>
/// Shows how early or late the last notes were hit: early ones left of the middle, late ones right of it, over a band
/// for each level of accuracy. A mark at the edges follows their average.
/// </summary>
public sealed partial class HudTimingAccuracyBar : Behaviour, IDomeHudInit, IDomeHudLayout, IPaletteColorizer
{
    public int maxNotesDisplayed = 30;

    /// <summary>Of a hit's mark, in the bar's own units.</summary>
    public float displayedNoteWidth = 10f;
    public float smoothChangeFriction = 0.8f;

    /// <summary>Height of the innermost band, as a part of the bar's.</summary>
    public float centerYScale = 0.5f;
    public SpriteMesh[] caps = [];

    /// <summary>Becomes the innermost band; the others are copies.</summary>
    public SpriteMesh? coloredBackingRect;
    public Sprite? sprite;
    public Color colorTint = new(1f, 1f, 1f, 0.5f);
    [Stored] private float colorIndex;
    [Stored] private ColorPalette? colorPalette;

    private readonly GrowingList<HitState> _previousHitStates = new();
    private List<(NoteTimingAccuracy Accuracy, RectTransform Band)>? _coloredBackings;
    private DomeHud? _parentHud;
    private RectTransform? _rectTransform;

    /// <summary>Seconds.</summary>
    private float _smoothedAverage;

    /// <summary>Follows the number of hits, so that a new mark fades in while the others grow older.</summary>
    private double _smoothedState;

    /// <param name="offset">Seconds, negative when early.</param>
    private readonly record struct HitState(int noteIndex, float offset);

    public ColorPalette? Palette { get => colorPalette; set => colorPalette = value; }

    public float ColorIndex { get => colorIndex; set => colorIndex = value; }

    public void Init(DomeHud domeHud)
    {
        _parentHud = domeHud;
        _smoothedAverage = 0f;
        _smoothedState = 0.0;
        _previousHitStates.Clear();
        _rectTransform ??= Transform as RectTransform;
        if (_coloredBackings == null && coloredBackingRect.IsAlive()) CreateBands(coloredBackingRect);
        Layout(domeHud);
    }

    public void Layout(DomeHud domeHud)
    {
        if (_coloredBackings != null) SetupMaterials(_coloredBackings, PlayerSettingsProfileStore.Instance);
    }

    protected override void OnLateUpdate()
    {
        if (_rectTransform == null ||
            _parentHud?.PlayState is not { NoteData: { } notes, ScoreState: { } score } playState) return;
        Record(notes, score, playState.CurrentTrackTick);
        var recorded = _previousHitStates.ActiveRange.max;
        var left = Math.Pow(0.7, Clock.UnscaledDelta * 60f).Clamp01();
        _smoothedState = recorded + (_smoothedState - recorded) * left;
        if (Math.Abs(_smoothedState - recorded) < 0.001) _smoothedState = recorded;

        var average = GetAverageOffset();
        _smoothedAverage = average +
            (_smoothedAverage - average) * MathF.Pow(smoothChangeFriction, playState.DeltaTime * 60f).Clamp01();
        if (MathF.Abs(_smoothedAverage - average) < 0.001f) _smoothedAverage = average;
        DrawMarks(_rectTransform.Rect);
    }

    protected override void OnDestroy() => DisposeMeshData();

    /// <summary>Notes stay in sight for many frames after their hit; each is taken once.</summary>
    private void Record(PlayableNoteData notes, ScoreState score, TrackTick now)
    {
        ForgetNotes(score);
        var reach = GetTickRange().max;
        foreach (var i in notes.GetNoteRangeForTickRangeInclusive(new TrackTickRange(now - reach, now + reach)))
        {
            if (!notes.IsTimedNote(i) || IsRecorded(i)) continue;
            if (score.GetNoteState(i).TimingOffset is not { } offset) continue;
            var end = _previousHitStates.ActiveRange.max;
            if (_previousHitStates.Count >= maxNotesDisplayed)
                _previousHitStates.RemoveBeforeIndex(end - maxNotesDisplayed + 1);
            _previousHitStates.SetActiveElement(end, new HitState(i, offset));
        }
    }

    /// <summary>The marks of notes that are played anew stay, and the notes get another.</summary>
    private void ForgetNotes(ScoreState score)
    {
        foreach (var i in _previousHitStates.ActiveRange)
        {
            ref var hit = ref _previousHitStates[i];
            if (hit.noteIndex >= 0 && score.GetNoteState(hit.noteIndex).TimingOffset == null) hit = hit with { noteIndex = -1 };
        }
    }

    private bool IsRecorded(int noteIndex)
    {
        foreach (var hit in _previousHitStates)
            if (hit.noteIndex == noteIndex) return true;
        return false;
    }

    private float GetAverageOffset()
    {
        var sum = 0f;
        foreach (var hit in _previousHitStates) sum += hit.offset;
        return _previousHitStates.Count == 0 ? 0f : sum / _previousHitStates.Count;
    }
}

namespace Zelk.UI;

/// <summary>
/// Shows how well each section of a play went. Where the play itself is at hand, a click on the graph practises the song
/// from there.
/// </summary>
public sealed class PerformanceGraph : AnimatedBarGraph, IPointerEnterHandler, IPointerMoveHandler, IPointerExitHandler, IPointerClickHandler
{
    /// <summary>A section in which nothing was hit is still seen.</summary>
    private const float LowestBar = 0.05f;
    private const float LabelShownAfter = 0.16f;

    /// <summary>Follows the growing bars.</summary>
    public SdfText? timelineGraphTimeText;

    /// <summary>Where the health ran out.</summary>
    public Graphic? diedAtOnTimelineMarker;

    /// <summary>Where a click would start.</summary>
    public RectTransform? practiceIndicator;

    [NotStored] private PlayState? playState;
    [NotStored] private PlayStateStats performanceStats;
    [NotStored] private float _duration;
    [NotStored] private AudioSource? _countUpLooping;
    private readonly List<float> _values = [];

    public bool CanPracticeTrack => playState != null;

    /// <summary>The time in the song under the pointer.</summary>
    [field: NotStored] public float songTimeMousePos { get; private set; }

    /// <param name="playState">None for a record of an earlier play.</param>
    /// <param name="animationDuration">0 shows the bars at once.</param>
    public void SetupPerformanceGraph(PlayState? playState, in PlayStateStats performanceStats, float animationDuration)
    {
        // The pieces of an endless play are no song that could be practised.
        this.playState = playState is { IsEndless: true } ? null : playState;
        (this.performanceStats, _duration) = (performanceStats, animationDuration);
        var place = colorPaletteToUse.GetGlobalPaletteCoords(GetPaletteIndex(0));
        _values.Clear();
        elementColors.Clear();
        for (var i = 0; i < performanceStats.sections.sectionsCount; i++)
        {
            _values.Add(performanceStats.sections.GetScorePercentage(i).Clamp(LowestBar, 1f));
            var color = Color32.White with { b = GetGrade(performanceStats.sections.GetComboState(i)) };
            color.ApplyColorPaletteIndex(place);
            elementColors.Add(color);
        }
        Setup(_values, instantComplete: !(animationDuration > 0f));
    }

    public override void Setup(IReadOnlyList<float> samples, bool instantComplete)
    {
        base.Setup(samples, instantComplete);
        currentTime = instantComplete ? 1f : 0f;
        timelineGraphTimeText.Alive()?.SceneObject.SetActiveIfNeeded(false);
        diedAtOnTimelineMarker.Alive()?.SceneObject.SetActiveIfNeeded(false);
        if (!practiceIndicator.IsAlive()) return;
        using var graphics = ListPool<Graphic>.GetBorrowBlock();
        practiceIndicator.SceneObject.GetAllInDescendants(graphics.List, inactiveToo: true);
        foreach (var graphic in graphics.List) graphic.RaycastTarget = false;
        practiceIndicator.SceneObject.SetActiveIfNeeded(false);
    }

    public void OnPointerEnter(PointerEventData eventData) => PointAt(eventData);

    public void OnPointerMove(PointerEventData eventData) => PointAt(eventData);

    public void OnPointerExit(PointerEventData eventData) => practiceIndicator.Alive()?.SceneObject.SetActiveIfNeeded(false);

    public void OnPointerClick(PointerEventData eventData)
    {
        if (playState == null || eventData.Button != PointerButton.Left) return;
        PointAt(eventData);
        Track.PracticeTrack(playState.Handle, songTimeMousePos);
    }

    protected override void OnUpdate()
    {
        if (_duration > 0f) currentTime = MathF.Min(currentTime + Clock.UnscaledDelta / _duration, 1f);
        base.OnUpdate();
        ShowMarks(RectTransform.Rect);
        SoundEffectAssets.Instance?.levelCompleteGraphLooping.StartOrStopLooping(ref _countUpLooping, IsCounting());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        practiceIndicator.Alive()?.SceneObject.SetActiveIfNeeded(false);
        diedAtOnTimelineMarker.Alive()?.SceneObject.SetActiveIfNeeded(false);
        if (_countUpLooping != null) SoundEffectPlayer.Instance.StopLooping(ref _countUpLooping);
    }

    private static byte GetGrade(FullComboState state) => state switch
    {
        FullComboState.None => 0,
        < FullComboState.Perfect => 128,
        _ => 255,
    };

    /// <summary>Only while events are told do canvas and camera stand together: later in the frame the camera has moved on.</summary>
    private void PointAt(PointerEventData pointer)
    {
        if (playState?.NoteData?.ScoringSections is not { Count: > 0 } sections) return;
        var camera = pointer.PressCamera ?? pointer.EnterCamera ?? MainCamera.MainCameraObject;
        if (!ScreenSpace.ToLocalPoint(RectTransform, pointer.Position, camera, out var local)) return;
        var rect = RectTransform.Rect;
        var place = MathUtils.UnlerpClamped(rect.xMin, rect.xMax, local.X);
        var section = Math.Min((int)(place * sections.Count), sections.Count - 1);
        var range = sections[section].TickRange;
        songTimeMousePos = MathUtils.LerpClamped((float)range.min.ToSeconds(), (float)range.max.ToSeconds(), place * sections.Count - section);
        if (!practiceIndicator.IsAlive()) return;
        practiceIndicator.SceneObject.SetActiveIfNeeded(true);
        practiceIndicator.AnchoredPosition = practiceIndicator.AnchoredPosition with { X = rect.xMin + rect.width * place };
    }

    private void ShowMarks(Rect rect)
    {
        var time = currentTime.Clamp01();
        if (timelineGraphTimeText.IsAlive()) Place(timelineGraphTimeText, time * rect.width, time > LabelShownAfter);
        if (!diedAtOnTimelineMarker.IsAlive()) return;
        var diedAt = (performanceStats.diedAtSection + 0.5f) / Math.Max((int)performanceStats.sections.sectionsCount, 1);
        Place(diedAtOnTimelineMarker, diedAt * rect.width, time >= diedAt && performanceStats.HealthRemaining < 1);
    }

    private static void Place(Graphic mark, float x, bool isShown)
    {
        mark.SceneObject.SetActiveIfNeeded(isShown);
        mark.RectTransform.AnchoredPosition = mark.RectTransform.AnchoredPosition with { X = x };
    }

    /// <summary>Some bar that is worth something still grows, or has yet to.</summary>
    private bool IsCounting()
    {
        if (currentTime is not (> 0f and < 1f)) return false;
        var last = dataSamples.Count - 1 - dataSamplesAtWithZeroValue;
        return last >= 0 && currentTime * dataSamples.Count - last < 1f;
    }
}

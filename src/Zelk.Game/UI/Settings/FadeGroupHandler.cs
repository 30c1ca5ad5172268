namespace Zelk.UI;

/// <summary>
/// While the player changes a setting, everything but that setting fades, so that the track behind the screen shows what
/// it does. Half a second after the last change all is back.
/// </summary>
public sealed class FadeGroupHandler : Behaviour
{
    private const float FadeSpeed = 3f, BlocksAbove = 0.9f;

    public float targetAlpha = 0.1f;

    /// <summary>What fades; without one, the group beside this component.</summary>
    public CanvasGroup? mainCanvasGroup;

    /// <summary>Are always as visible as the main group.</summary>
    public CanvasGroup[] linkedCanvasGroups = [];

    /// <summary>Stay while <see cref="FadeSpecial"/> is set.</summary>
    public CanvasGroup[] specialCanvasGroups = [];

    private readonly IndexedSet<FadeOptionListener> set = [];
    [NotStored] private ParentComponentGetter<CanvasGroup> _menuCanvas;

    [field: NotStored] public bool ShouldDisplayCanvas { get; set; } = true;

    [field: NotStored] public bool FadeSpecial { get; set; }

    /// <summary>The main group is there to be read, and no press reaches it.</summary>
    [field: NotStored] public bool IsOnlyRead { get; set; }

    public bool IsChangingValue
    {
        get
        {
            for (var i = 0; i < set.Count; i++)
                if (set[i].DidChangeRecently) return true;
            return false;
        }
    }

    public void RegisterListener(FadeOptionListener listener) => set.AddUnique(listener);

    public void UnregisterListener(FadeOptionListener listener) => set.Remove(listener);

    protected override void OnEnable()
    {
        mainCanvasGroup ??= SceneObject.Get<CanvasGroup>();
        if (mainCanvasGroup.IsAlive()) mainCanvasGroup.Alpha = 1f;
        UpdateGroups(snap: true);
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < set.Count; i++) set[i].CheckForChange();
        UpdateGroups(snap: false);
    }

    private void UpdateGroups(bool snap)
    {
        // A group beside the main one would hold itself down.
        var cap = _menuCanvas.GetValue(this) is { } menu && menu != mainCanvasGroup ? menu.Alpha : 1f;
        var step = snap ? 1f : FadeSpeed * Clock.UnscaledDelta;
        var show = ShouldDisplayCanvas && !IsChangingValue && !FadeSpecial;
        for (var i = 0; i < set.Count; i++) Fade(set[i].canvasGroup, show || set[i].DidChangeRecently);
        Fade(mainCanvasGroup, show);
        if (IsOnlyRead && mainCanvasGroup.IsAlive()) mainCanvasGroup.BlocksRaycasts = false;
        foreach (var linked in linkedCanvasGroups)
            if (linked.IsAlive() && mainCanvasGroup.IsAlive()) (linked.Alpha, linked.BlocksRaycasts) = (mainCanvasGroup.Alpha, mainCanvasGroup.BlocksRaycasts);
        foreach (var special in specialCanvasGroups) Fade(special, show || FadeSpecial);

        void Fade(CanvasGroup? group, bool isVisible)
        {
            if (!group.IsAlive()) return;
            group.Alpha = MathF.Min(MathUtils.MoveTowards(group.Alpha, isVisible ? 1f : targetAlpha, step), cap);
            group.BlocksRaycasts = group.Alpha > BlocksAbove;
        }
    }
}

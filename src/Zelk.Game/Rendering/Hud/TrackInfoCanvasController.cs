namespace Zelk.Rendering;

/// <summary>
/// Shows the song's name and cover while its first beats are counted in, and faintly from then on. Menus drive it away.
/// </summary>
public sealed class TrackInfoCanvasController : Component
{
    /// <summary>On an object below this one, which goes off while nothing of it is seen.</summary>
    public CanvasGroup? canvasGroup;

    /// <summary>Opacity in a second.</summary>
    public float fadeSpeed = 5f;
    public float postCountDownAlpha = 0.6f;

    private bool _areOtherMenusOpen;
    private ChangeChecker<int> _hudTrackInfoSetting;

    protected override void OnStart() => SetAlpha(0f);

    protected override void OnEnable()
    {
        _areOtherMenusOpen = ZelkCanvas.AnyActive;
        ZelkCanvas.OnAnyActiveChanged += OnNoMenusAreOpenChanged;
    }

    protected override void OnDisable() => ZelkCanvas.OnAnyActiveChanged -= OnNoMenusAreOpenChanged;

    protected override void OnUpdate()
    {
        const int ShowsPanel = 1;
        if (HUDPlayerSettings.Instance is not { } settings || !canvasGroup.IsAlive()) return;
        var isHidden = BuildCondition.BuildFlags.IsVRConnected.IsFlagActive() || Track.IsEditing;
        var setting = isHidden ? 0 : settings.HudTrackInfo.GetValue();
        var hasChanged = _hudTrackInfoSetting.CheckChanged(setting);
        if (setting == ShowsPanel)
            SetAlpha(MathUtils.MoveTowards(canvasGroup.Alpha, GetTargetAlpha(), Clock.UnscaledDelta * fadeSpeed));
        else if (hasChanged) SetAlpha(0f);
    }

    private float GetTargetAlpha()
    {
        const float FadesFor = 2f;
        if (_areOtherMenusOpen) return 0f;
        if (PlayState.Active is not { playStateStatus: PlayStateStatus.Playing } playState) return 0f;
        if (playState.TrackData == null) return 1f;
        var sinceCountdown = playState.currentTrackTime - playState.CurrentTrackDataSection.countdownFinishTime;
        return MathUtils.LerpClamped(1f, postCountDownAlpha, sinceCountdown / FadesFor);
    }

    private void OnNoMenusAreOpenChanged(bool isAnyOpen) => _areOtherMenusOpen = isAnyOpen;

    private void SetAlpha(float alpha)
    {
        if (!canvasGroup.IsAlive()) return;
        if (canvasGroup.Alpha != alpha) canvasGroup.Alpha = alpha;
        canvasGroup.SceneObject.SetActiveIfNeeded(alpha > 0f);
    }
}

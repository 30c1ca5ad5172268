namespace Zelk.Rendering;

/// <summary>Where things stand, by the player's settings.</summary>
public sealed partial class DomeHud
{
    private readonly record struct LayoutValues(int HudLayout, int HudDistance, bool IsInHeadset);

    private LayoutValues? _lastLayout;
    private int? _lastJudgmentPlacement, _currentLanguageValue, _lastHudTrackInfo, _currentTrackSectionIndex;
    private bool? _lastRainbowSetting;

    /// <summary>1 on upright screens and where several play: narrow.</summary>
    public int HudLayout =>
        Game.ScreenDimensions.X < Game.ScreenDimensions.Y || IsShared
            ? 1
            : (HUDPlayerSettings.Instance?.HudLayout).GetValue();

    /// <summary>In percent. Who is nearer to the track has the display further out, so that it hides nothing.</summary>
    public int HudDistance
    {
        get
        {
            var distance = (HUDPlayerSettings.Instance?.HudDistance).GetValue();
            return BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive() || HudLayout == 0
                ? Math.Max(distance, GraphicsSettingsDataStore.Instance?.GameplayCameraZoomRemapped ?? 0)
                : distance;
        }
    }

    /// <summary>2 shows the song's name in the display.</summary>
    public int HudTrackInfo => (HUDPlayerSettings.Instance?.HudTrackInfo).GetValue();

    /// <summary>The screen has other players, who see that this one belongs to somebody.</summary>
    public bool IsShared => PlayState is { IsLocalMultiplayer: true };

    public static bool IsInHeadset => XRSystem.Connected;

    private static int JudgementPlacement => (HUDPlayerSettings.Instance?.JudgementPlacement).GetValue();

    private static bool IsPlusJudgementRainbow =>
        PlayerSettingsProfileStore.Instance is { PlusJudgementAsRainbow: true };

    /// <summary>What the player has chosen, by the setting's name; 0 for a name that no setting has.</summary>
    public int GetValue(string valueName) => valueName switch
    {
        nameof(HudLayout) => HudLayout,
        nameof(HudDistance) => HudDistance,
        nameof(HudTrackInfo) => HudTrackInfo,
        nameof(JudgementPlacement) => JudgementPlacement,
        nameof(IsShared) => IsShared ? 1 : 0,
        nameof(IsInHeadset) => IsInHeadset ? 1 : 0,
        _ => HUDPlayerSettings.Instance?.IntValueForBaseName.GetValueOrDefault(valueName).GetValue() ?? 0,
    };

    public void UpdateLayout()
    {
        _lastLayout = new LayoutValues(HudLayout, HudDistance, IsInHeadset);
        _lastHudTrackInfo = HudTrackInfo;
        ShaderGlobals.SetKeyword(CylinderKeyword, LayoutsUsingCylinder.Contains(HudLayout));
        var noShake = PlayerSettingsData.Instance is { DisableCameraShake: true } ? 1f : 0f;
        foreach (var animator in _animatorCaches) animator.SetLayerWeight(NoCameraShakeLayer, noShake);
        foreach (var element in _domeLayoutElements) element.Layout(this);
        foreach (var judgement in _activeAccuracyLogInstances) judgement?.parent.CheckMaterialUpdated(judgement);
    }

    /// <summary>Looks at every setting once a frame, and moves things only when one has changed.</summary>
    private void FollowSettings(PlayState playState)
    {
        var hasPlacementChanged = Utils.UpdateValue(ref _lastJudgmentPlacement, JudgementPlacement);
        var hasRainbowChanged = Utils.UpdateValue(ref _lastRainbowSetting, IsPlusJudgementRainbow);
        var hasLanguageChanged = Utils.UpdateValue(ref _currentLanguageValue, TranslationSystem.GenerationId);
        var hasSectionChanged = Utils.UpdateValue(ref _currentTrackSectionIndex, playState.currentTrackDataSection);
        var hasInfoChanged = Utils.UpdateValue(ref _lastHudTrackInfo, HudTrackInfo);
        if (hasLanguageChanged || hasSectionChanged || hasInfoChanged) UpdateTranslatedElements();

        // In these previews the player sees the display change while choosing.
        var isChoosing = playState.PreviewState is
            PreviewState.InputTest or PreviewState.Accessibility or PreviewState.CustomisePreview;
        var mustLayOut = Utils.UpdateValue(ref _hasUpdatedLayoutSinceInit, true) ||
            _lastLayout != new LayoutValues(HudLayout, HudDistance, IsInHeadset);
        var hasJudgementChanged = hasPlacementChanged || hasRainbowChanged;
        if (mustLayOut || isChoosing || hasJudgementChanged || hasLanguageChanged || hasInfoChanged) UpdateLayout();
        if (isChoosing && hasJudgementChanged) AddToAccuracyLog(NoteTimingAccuracy.PerfectPlus);
    }

    private void UpdateTranslatedElements()
    {
        if (!trackTitleText.IsAlive()) return;
        trackTitleText.Enabled = HudTrackInfo == 2 || IsShared;
        trackTitleText.Text = PlayState is { IsLocalMultiplayer: true } shared
            ? Join(shared.ActivePlayer?.DisplayName,
                Strings.TranslationForDifficulty(shared.CurrentDifficulty)?.Translation)
            : GetSongTitle();
    }

    private string GetSongTitle()
    {
        var segments = PlayState?.TrackDataSetup?.TrackDataSegments;
        var song = segments.GetElementOrDefault(_currentTrackSectionIndex ?? 0).GetTrackInfoMetadata();
        return Join(song?.title, song?.artistName);
    }

    private static string Join(string? first, string? second) =>
        first.IsNotNullOrEmpty() && second.IsNotNullOrEmpty() ? $"{first} - {second}" : first + second;
}

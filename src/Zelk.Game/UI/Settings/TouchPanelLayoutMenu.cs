/*
 * Connects the two touch offset options, one for each orientation, with the player's input
 * settings, and shows the opacity option where it matters. OnEnable fetches the settings and then
 * fills the options, whose callbacks write each new offset straight back. The current instance is
 * kept statically, so that other code can ask whether the menu is open or used by touch.
 */
namespace Zelk.UI;

/// <summary>Where on a touch screen beats are tapped, upright and lying. Elsewhere than on phones there may be no such part.</summary>
public sealed class TouchPanelLayoutMenu : Behaviour
{
    /// <summary>
    /// Holds 0 to 100 in order, so index and offset are the same number; GetIndexForText needs the
    /// order for its search.
    /// </summary>
    private static readonly List<int> _offsetValues = [.. Enumerable.Range(0, 101)];
    /// <summary>
    /// Shared by both options. The last callback is empty here, and SetupOffsetOption fills it in
    /// for each orientation.
    /// </summary>
    private static readonly ZuNavigableOptionMultiChoice.Callbacks _offsetCallbacks = new(
        static () => IntRange.FromCount(_offsetValues.Count),
        static index => index > 0 || ZelkGame.IsMobile ? StringUtils.GetTextForNumberBelow1000(GetOffsetForIndex(index)) : "UI_Disabled",
        GetIndexForText, null);

    public ZuNavigableOptionMultiChoice? beatTouchOffsetPortraitOption, beatTouchOffsetLandscapeOption, beatTouchOpacityOption;

    [NotStored] private PlayerInputSettingsProfileStore? inputSettings;

    static TouchPanelLayoutMenu() => StaticState.OnReset(static () => Instance = null);

    public enum OffsetType
    {
        Portrait = 0,
        Landscape = 1,
    }

    public static TouchPanelLayoutMenu? Instance { get => field.Alive(); private set; }

    public static bool IsOpen => Instance is { IsActiveAndEnabled: true };

    /// <summary>By a finger, which plays the preview when it touches that: no button is needed.</summary>
    public static bool IsUsed => IsOpen &&
        ZuInputModule.Instance.Alive() is { NavigationModeThisFrame: ZuInputModule.NavigationMode.Touch };

    public void SetupOffsetOptions()
    {
        SetupOffsetOption(beatTouchOffsetPortraitOption, OffsetType.Portrait);
        SetupOffsetOption(beatTouchOffsetLandscapeOption, OffsetType.Landscape);
        UpdateOpacityOption();
    }

    public void SetupOffsetOption(ZuNavigableOptionMultiChoice? option, OffsetType offsetType)
    {
        if (!option.IsAlive()) return;
        // This method runs at each enabling and after each reset, so the resetter is added just
        // once; otherwise its handlers would pile up.
        if (option.SceneObject.Get<ZuOptionValueResetter>() == null)
        {
            var resetter = option.SceneObject.Add<ZuOptionValueResetter>();
            // Gives BeatTouchOffsetPortrait or BeatTouchOffsetLandscape, the names of the store's
            // members. Renaming an OffsetType value breaks this match.
            resetter.valueName = $"BeatTouchOffset{offsetType}";
            resetter.onSetToDefaults += () => SetupOffsetOption(option, offsetType);
        }
        // The callback below keeps this value object, so inputSettings has to be set first.
        var stored = GetStoredOffset(offsetType);
        option.SetCallbacksAndValue(
            GetIndexForOffset(stored.GetValue()), _offsetCallbacks with { onValueChanged = index => stored.SetValue(GetOffsetForIndex(index)) });
    }

    /// <summary>
    /// An offset outside the list gives -1 and so shows as index 0.
    /// </summary>
    public static int GetIndexForOffset(int offset) => Math.Max(_offsetValues.IndexOf(offset), 0);

    public static int GetOffsetForIndex(int index) => _offsetValues.GetElementOrDefault(index);

    protected override void OnCreated() => Instance = this;

    protected override void OnEnable()
    {
        inputSettings = PlayerInputSettingsProfileStore.Instance;
        SetupOffsetOptions();
    }

    protected override void OnUpdate() => UpdateOpacityOption();

    /// <summary>The next offset that there is.</summary>
    private static int? GetIndexForText(string text)
    {
        if (ZuNavigableOptionMultiChoice.DefaultNumberValueForString(text) is not { } offset) return 0;
        // A missing number gives the complement of the place where it would stand: 150 gives 101,
        // cut to the last index 100, and -5 gives 0.
        var index = _offsetValues.BinarySearch(offset);
        return Math.Min(index < 0 ? ~index : index, _offsetValues.Count - 1);
    }

    private IIntValue? GetStoredOffset(OffsetType offsetType) =>
        offsetType == OffsetType.Portrait ? inputSettings?.BeatTouchOffsetPortrait : inputSettings?.BeatTouchOffsetLandscape;

    private void UpdateOpacityOption()
    {
        // Asked in every update, as the device can be turned and the offset changed while the menu
        // is open. Off mobile, opacity shows while the offset for the present orientation is not
        // 0.
        var current = BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive() ? OffsetType.Portrait : OffsetType.Landscape;
        beatTouchOpacityOption.Alive()?.SceneObject.SetActiveIfNeeded(ZelkGame.IsMobile || GetStoredOffset(current).GetValue() != 0);
    }
}

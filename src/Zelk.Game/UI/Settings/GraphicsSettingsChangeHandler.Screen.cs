/*
 * Fills the options for mode, size and refresh rate and keeps the player's wish apart from what
 * the window does now. ShowScreen sets both to the same state, then each step leads to the next: a
 * mode rebuilds the sizes, a size rebuilds the rates, and a rate decides whether the apply button
 * shows. Each step picks the entry closest to the wish and writes it back, so the wish names
 * something that the lists offer. Applying hands the wish to SaveDataLoader.
 */
using System.Globalization;

namespace Zelk.UI;

/// <summary>What mode, size and rate can be chosen. The modes decide about the sizes, and these about the rates.</summary>
public sealed partial class GraphicsSettingsChangeHandler
{
    /// <summary>For windows, beside all that the screen can show: many screens know only one size.</summary>
    private static readonly Int2[] UsualSizes =
        [new(800, 600), new(960, 540), new(1280, 720), new(1600, 900), new(1920, 1080), new(2560, 1440), new(3840, 2160)];

    private readonly List<Int2> _availableScreenSizes = [];
    private readonly List<string> _availableScreenSizeStrings = [];
    private readonly List<RefreshRate> _availableRefreshRates = [];
    private readonly List<string> _availableRefreshRateStrings = [];
    [NotStored] private ScreenSettings _shownScreen, _desiredScreenSettings;

    /// <summary>
    /// A rate by its whole number, as far as that tells it from its neighbours: a screen may know 59.94 Hz and 60 Hz.
    /// </summary>
    public static List<string> GetRefreshRateTexts(IReadOnlyList<RefreshRate> rates)
    {
        // Counts how many rates round to the same whole number; the loop below uses the counts up
        // as it goes.
        var alike = new Dictionary<int, int>();
        foreach (var rate in rates) alike[rate.Hertz.RoundToInt()] = alike.GetValueOrDefault(rate.Hertz.RoundToInt()) + 1;
        var texts = new List<string>();
        foreach (var rate in rates)
        {
            var whole = rate.Hertz.RoundToInt();
            if (alike[whole] == 1) texts.Add(StringUtils.GetTextForNumberBelow1000(whole));
            else if (alike[whole] == 2 && !alike.ContainsKey(whole - 1))
            {
                // For 59.94 and then 60, both round to 60 and no rate rounds to 59, so the first
                // is told as 59. With 59 also in the list that name is taken, and 59.94 is written
                // with its digits.
                texts.Add(StringUtils.GetTextForNumberBelow1000(whole - 1));
                // With the decrement below this gives -1, so the second of the pair goes to the
                // last branch, which writes 60 as "60".
                alike[whole] = 0;
            }
            else texts.Add(rate.Hertz.ToString("G6", CultureInfo.InvariantCulture));
            alike[whole]--;
        }
        return texts;
    }

    /// <summary>
    /// Leaves _shownScreen as it is: OnUpdate notices what the window has become and shows that.
    /// </summary>
    public void ApplyResolutionPressed() =>
        SaveDataLoader.Instance?.SetResolution(_desiredScreenSettings.resolution, _desiredScreenSettings.screenMode);

    private void ShowScreen(ScreenSettings screen)
    {
        // Drops a wish that was not applied, since the window has changed or the page has just
        // opened.
        _shownScreen = _desiredScreenSettings = screen;
        // The later steps use the size and rate options without a check of their own and rely on
        // this one.
        if (!screenModeOption.IsAlive() || !screenSizeOption.IsAlive() || !refreshRateOption.IsAlive()) return;
        screenModeOption.SetCallbacksAndValue(Math.Max(Array.IndexOf(ScreenModeLookup, screen.screenMode), 0),
            new(static () => IntRange.FromCount(ScreenModeLookup.Length), GetScreenModeText, null, OnNewModeChosen));
        UpdateAvailableSizes();
    }

    private void OnNewModeChosen(int index)
    {
        _desiredScreenSettings = _desiredScreenSettings with { screenMode = ScreenModeLookup.GetElementOrDefault(index) };
        UpdateAvailableSizes();
    }

    private void OnNewSizeChosen(int index)
    {
        var size = _availableScreenSizes.GetClampedElementOrDefault(index);
        _desiredScreenSettings = _desiredScreenSettings with { resolution = _desiredScreenSettings.resolution with { Width = size.x, Height = size.y } };
        UpdateAvailableRefreshModes();
    }

    private void OnNewRefreshChosen(int index)
    {
        var rate = _availableRefreshRates.GetClampedElementOrDefault(index);
        _desiredScreenSettings = _desiredScreenSettings with { resolution = _desiredScreenSettings.resolution with { RefreshRate = rate } };
        CheckScreenOptionChanged();
    }

    private void UpdateAvailableSizes()
    {
        FindSizes(_desiredScreenSettings.screenMode);
        _availableScreenSizeStrings.Clear();
        // Distance is the difference in width plus that in height: for 1900x1000, 1920x1080 is 100
        // away and 1600x900 is 400. On a tie the earlier entry stays.
        var (wanted, closest, least) = (_desiredScreenSettings.resolution, 0, int.MaxValue);
        for (var i = 0; i < _availableScreenSizes.Count; i++)
        {
            var size = _availableScreenSizes[i];
            _availableScreenSizeStrings.Add($"{size.x}x{size.y}");
            var away = Math.Abs(size.x - wanted.Width) + Math.Abs(size.y - wanted.Height);
            if (away < least) (closest, least) = (i, away);
        }
        screenSizeOption!.SetCallbacksAndValue(closest, new(() => IntRange.FromCount(_availableScreenSizes.Count),
            index => _availableScreenSizeStrings.GetElementOrDefault(index), null, OnNewSizeChosen));
        // Needed even if the size stays the same, because the rates depend on the mode as well.
        OnNewSizeChosen(closest);
    }

    private void FindSizes(WindowMode mode)
    {
        var screen = Display.Current;
        _availableScreenSizes.Clear();
        if (mode == WindowMode.FullScreenWindow)
        {
            // A borderless window covers the screen, so the screen's own size is the one choice.
            _availableScreenSizes.Add(new Int2(screen.Width, screen.Height));
            return;
        }
        foreach (var resolution in Display.Resolutions) _availableScreenSizes.AddUnique(new Int2(resolution.Width, resolution.Height));
        if (mode == WindowMode.Windowed)
        {
            foreach (var size in UsualSizes)
                if (size.x <= screen.Width && size.y <= screen.Height) _availableScreenSizes.AddUnique(size);
            // A window dragged to an odd size has to find itself in the list. Otherwise the
            // closest entry would become the wish, and the button would offer a change that nobody
            // chose.
            if (_shownScreen.screenMode == WindowMode.Windowed) _availableScreenSizes.AddUnique(Window.Size);
        }
        // By width, then by height: 1280x720, 1280x800, 1600x900. The texts are made after this,
        // as both lists share their indices.
        _availableScreenSizes.Sort(static (a, b) => (a.x, a.y).CompareTo((b.x, b.y)));
    }

    private void UpdateAvailableRefreshModes()
    {
        var (mode, wanted) = _desiredScreenSettings;
        _availableRefreshRates.Clear();
        // A rate can be chosen in exclusive full screen alone; the other modes run at the rate
        // that the screen has now.
        if (mode != WindowMode.ExclusiveFullScreen) _availableRefreshRates.Add(Display.Current.RefreshRate);
        else
            foreach (var resolution in Display.Resolutions)
                if (resolution.Width == wanted.Width && resolution.Height == wanted.Height &&
                    !_availableRefreshRates.Exists(rate => RatesEqual(rate, resolution.RefreshRate))) _availableRefreshRates.Add(resolution.RefreshRate);
        _availableRefreshRateStrings.Clear();
        // Made from the finished list, so that an index means the same rate in both.
        _availableRefreshRateStrings.AddRange(GetRefreshRateTexts(_availableRefreshRates));

        var closest = 0;
        for (var i = 1; i < _availableRefreshRates.Count; i++)
            if (GetDistance(i) < GetDistance(closest)) closest = i;
        refreshRateOption!.SetCallbacksAndValue(closest, new(() => IntRange.FromCount(_availableRefreshRates.Count),
            // Some screens don't tell their rate.
            index => _availableRefreshRates.GetElementOrDefault(index).Hertz > 0.0 ? _availableRefreshRateStrings[index] : "Settings_Automatic",
            null, OnNewRefreshChosen));
        OnNewRefreshChosen(closest);

        double GetDistance(int index) => Math.Abs(_availableRefreshRates[index].Hertz - wanted.RefreshRate.Hertz);
    }

    /// <summary>The button is there only while there is something to apply.</summary>
    private void CheckScreenOptionChanged()
    {
        if (!applyResolutionButton.IsAlive()) return;
        var isSame = _desiredScreenSettings == _shownScreen;
        // Moves the selection up before the button vanishes, or it would stay on an inactive
        // object.
        if (isSame && applyResolutionButton.SceneObject.Get<ZuNavigable>() is { IsSelected: true } button)
            button.GetNavigableInDirection(MoveDirection.Up)?.BecomeSelected();
        applyResolutionButton.SceneObject.SetActiveIfNeeded(!isSame);
    }
}

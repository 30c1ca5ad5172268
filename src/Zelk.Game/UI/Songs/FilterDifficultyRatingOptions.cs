/*
 * Links two choice controls with two stored ratings through the indexes of Values. OnEnable gives
 * each control its callbacks and index; a change then arrives in MinValueChanged or
 * MaxValueChanged, which stores its own value, moves the other to keep at least one step between
 * them, and shows that one. The place the other had before it was pushed is remembered until it is
 * changed by hand or the options are enabled again.
 */
namespace Zelk.UI;

/// <summary>
/// The lowest and the highest rating of the songs in the list. One pushes the other along, and lets it come back to where
/// it was.
/// </summary>
public sealed class FilterDifficultyRatingOptions : Behaviour, ISetToDefaultsHandler
{
    /// <summary>The steps, and what those are called that have a name.</summary>
    public static readonly (int Value, string Label)[] Values =
        [(1, "Min"), (5, ""), (10, ""), (15, ""), (20, ""), (25, ""), (30, ""), (35, ""), (TrackData.HighestRating, "Max")];

    public IntValueReference minValue, maxValue;
    public ZuNavigableOptionMultiChoice? minValueMultiChoice, maxValueMultiChoice;

    /// <summary>
    /// Where each end stood before the other began to push it; null while it is not being pushed.
    /// </summary>
    [NotStored] private int? _minIndexWhenStartedEditing, _maxIndexWhenStartedEditing;
    [NotStored] private bool _guard;

    /// <summary>The first step that is not below the value.</summary>
    public static int GetIndexForValue(int value)
    {
        // Rating 12 gives index 3, the step of 15. A value above the last step gives
        // Values.Length, one past the end, so whoever uses the index has to clamp it.
        var index = 0;
        while (index < Values.Length && Values[index].Value < value) index++;
        return index;
    }

    public static int GetValueForIndex(int index) => Values[index.Clamp(0, Values.Length - 1)].Value;

    public static string TextRequested(int valueIndex) => Values.GetElementOrDefault(valueIndex) is var (value, label) && label.IsNotNullOrEmpty()
        ? label
        : StringUtils.GetTextForNumberBelow1000(Values.GetElementOrDefault(valueIndex).Value);

    public int? MinValueRequestedForText(string text) => ValueRequestedForText(text, MinRangeRequested());

    public int? MaxValueRequestedForText(string text) => ValueRequestedForText(text, MaxRangeRequested());

    public static IntRange MinRangeRequested() => new(0, Values.Length - 1);

    /// <summary>
    /// Starts at 1, as the lowest rating needs a step below; the range of the lowest ends one
    /// earlier, to leave a step above.
    /// </summary>
    public static IntRange MaxRangeRequested() => new(1, Values.Length);

    /// <summary>
    /// Typed numbers go up to the next step and then into the range; text that is no number gives
    /// null.
    /// </summary>
    public static int? ValueRequestedForText(string text, IntRange range) =>
        TryParseExtension.TryParse(text, out int value) ? IntRangeHelpers.ClampIndex(GetIndexForValue(value), range) : null;

    public void MinValueChanged(int newIndex)
    {
        if (_guard) return;
        // A change by hand makes this the new place to return to, so the old one is dropped.
        _minIndexWhenStartedEditing = null;
        var start = _maxIndexWhenStartedEditing ??= GetIndex(maxValue);
        Store(minValue, newIndex);
        // With the ends at 2 and 4, moving the lowest to 5 pushes the highest to 6; moving it back
        // to 2 gives the larger of 4 and 3, so the highest returns to 4.
        Store(maxValue, Math.Max(start, newIndex + 1));
        Show(maxValueMultiChoice, maxValue);
    }

    public void MaxValueChanged(int newIndex)
    {
        if (_guard) return;
        _maxIndexWhenStartedEditing = null;
        var start = _minIndexWhenStartedEditing ??= GetIndex(minValue);
        Store(maxValue, newIndex);
        Store(minValue, Math.Min(start, newIndex - 1));
        Show(minValueMultiChoice, minValue);
    }

    public void SetToDefaults()
    {
        minValue.Value?.ResetData();
        maxValue.Value?.ResetData();
        Show(minValueMultiChoice, minValue);
        Show(maxValueMultiChoice, maxValue);
    }

    protected override void OnEnable()
    {
        // The two only work as a pair: if one control is missing, neither gets callbacks.
        if (!minValueMultiChoice.IsAlive() || !maxValueMultiChoice.IsAlive()) return;
        _minIndexWhenStartedEditing = _maxIndexWhenStartedEditing = null;
        minValueMultiChoice.SetCallbacksAndValue(GetIndex(minValue), new(MinRangeRequested, TextRequested, MinValueRequestedForText, MinValueChanged));
        maxValueMultiChoice.SetCallbacksAndValue(GetIndex(maxValue), new(MaxRangeRequested, TextRequested, MaxValueRequestedForText, MaxValueChanged));
    }

    private static int GetIndex(IntValueReference reference) => reference.Value is { } value ? GetIndexForValue(value.Value) : 0;

    private static void Store(IntValueReference reference, int index) => reference.Value.SetValue(GetValueForIndex(index));

    private void Show(ZuNavigableOptionMultiChoice? control, IntValueReference reference)
    {
        if (!control.IsAlive()) return;
        // Setting the index may call back into the changed method of that control, which would
        // take it for a change by hand and drop the remembered place.
        _guard = true;
        control.TargetIndex = GetIndex(reference);
        _guard = false;
    }
}

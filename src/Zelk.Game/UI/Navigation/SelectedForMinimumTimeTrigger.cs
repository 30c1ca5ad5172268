/*
 * Measures unscaled time while the control stays selected and invokes the action once the minimum
 * has passed; selecting or deselecting starts it over.
 */
namespace Zelk.UI;

/// <summary>Does something when a control has been selected for a while, once each time.</summary>
public sealed class SelectedForMinimumTimeTrigger : Component, ISelectHandler, IDeselectHandler, IUpdateSelectedHandler
{
    /// <summary>In seconds.</summary>
    public float minimumTime;
    public UiEvent action = new();

    [NotStored] private float? _selectedAtTime;
    [NotStored] private bool _hasSentTrigger;

    public void OnSelect(BaseEventData eventData) => (_selectedAtTime, _hasSentTrigger) = (null, false);

    public void OnDeselect(BaseEventData eventData) => (_selectedAtTime, _hasSentTrigger) = (null, false);

    public void OnUpdateSelected(BaseEventData eventData)
    {
        if (_hasSentTrigger) return;
        // Time runs from the first update after the selection, so even a minimum of 0 waits for a
        // later one.
        _selectedAtTime ??= Clock.UnscaledTime;
        if (Clock.UnscaledTime <= _selectedAtTime + minimumTime) return;
        // Set before the call, so that a reset caused by the action itself is not overwritten.
        _hasSentTrigger = true;
        action.Invoke();
    }
}

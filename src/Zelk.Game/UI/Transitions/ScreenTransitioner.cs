namespace Zelk.UI;

/// <summary>
/// The time of the cover that hides a change between large parts of the game: it comes, it holds while things are put in
/// place, and it goes when it is allowed to.
/// </summary>
public sealed class ScreenTransitioner : Component
{
    public float screenInLength = 0.3f;
    public float screenOutLength = 0.3f;
    public float defaultHoldDuration = 0.1f;

    [NotStored] private float _inTime, _holdTime, _outTime, _holdDuration;

    [field: NotStored] public bool IsTransitioning { get; private set; }

    [field: NotStored] public bool ScreenInDone { get; private set; }

    [field: NotStored] public float ScreenInAmount { get; private set; }

    [field: NotStored] public bool ScreenHoldDone { get; private set; }

    [field: NotStored] public float ScreenHoldAmount { get; private set; }

    [field: NotStored] public bool ScreenOutDone { get; private set; }

    [field: NotStored] public float ScreenOutAmount { get; private set; }

    /// <summary>While it is off, the screen stays covered.</summary>
    [field: NotStored] public bool AllowScreenOut { get; set; }

    [field: NotStored] public ScreenInType InType { get; private set; }

    [field: NotStored] public ScreenOutType OutType { get; private set; }

    public enum ScreenInType
    {
        BottomRight = 0,
        SnapOn = 1,
        FadeIn = 2,
    }

    public enum ScreenOutType
    {
        TopLeft = 0,
        SnapOff = 1,
        FadeOut = 2,
    }

    public void TransitionInAndOut(ScreenInType inType, ScreenOutType outType, float? holdDuration = null)
    {
        (ScreenInDone, ScreenHoldDone, ScreenOutDone, AllowScreenOut, IsTransitioning) = (false, false, false, false, true);
        ScreenInAmount = ScreenHoldAmount = ScreenOutAmount = _inTime = _holdTime = _outTime = 0f;
        (InType, OutType, _holdDuration) = (inType, outType, holdDuration ?? defaultHoldDuration);
        if (inType == ScreenInType.SnapOn) UpdateTransitioner();
    }

    /// <summary>Once a frame. A phase that ends lets the next one begin in the same step.</summary>
    public void UpdateTransitioner()
    {
        var wasTransitioning = IsTransitioning;
        if (IsTransitioning && !ScreenInDone) UpdateIn();
        if (IsTransitioning && ScreenInDone && !ScreenHoldDone) UpdateHold();
        if (IsTransitioning && ScreenHoldDone && !ScreenOutDone && AllowScreenOut) UpdateOut();
        SceneObject.SetActive(wasTransitioning);
    }

    public void MakeInstant()
    {
        (_inTime, _holdTime, _outTime) = (screenInLength, _holdDuration, screenOutLength);
        UpdateTransitioner();
    }

    private void UpdateIn()
    {
        ScreenInAmount = (_inTime / screenInLength).Clamp01();
        if (ScreenInAmount < 1f)
        {
            _inTime += Clock.UnscaledDelta;
            return;
        }
        ScreenInDone = true;
    }

    private void UpdateHold()
    {
        ScreenHoldAmount = _holdDuration <= 0f ? 1f : (_holdTime / _holdDuration).Clamp01();
        if (ScreenHoldAmount >= 1f) ScreenHoldDone = true;
        else _holdTime += Clock.UnscaledDelta;
    }

    private void UpdateOut()
    {
        // Nobody sees a pause yet, and what stood there before has gone.
        if (_outTime <= 0f) GameStateManager.RawInstance?.CollectGarbage();
        ScreenOutAmount = OutType == ScreenOutType.SnapOff ? 1f : (_outTime / screenOutLength).Clamp01();
        if (ScreenOutAmount >= 1f) (IsTransitioning, ScreenOutDone) = (false, true);
        else _outTime += Clock.UnscaledDelta;
    }
}

/*
 * Moves the text left once OnUpdate has finished typing, either round by round with a pause or
 * without end. Both ways put copies into _currentText once for each text, guarded by
 * _hasFilledOutText, which SetText resets. One round is the text with its gap,
 * _renderWidthWithSpaces.
 */
namespace Zelk.UI;

public sealed partial class StockMarketText
{
    private void ScrollTooLargeText()
    {
        _panningTimer += Clock.UnscaledDelta;
        if (Utils.UpdateValue(ref _hasFilledOutText, true))
        {
            _renderWidthWithSpaces = Measure(_cachedText + SpacingText);
            _currentText = _cachedText + SpacingText + _cachedText;
        }
        // After a full round the second copy stands where the first began, so the jump back does
        // not show.
        if (RectTransform.AnchoredPosition.X < _offset.X - _renderWidthWithSpaces) (RectTransform.AnchoredPosition, _panningTimer) = (_offset, 0f);
        else if (_panningTimer >= startPanningDelay) MoveLeft();
    }

    private void ScrollWithoutEnd()
    {
        if (Utils.UpdateValue(ref _hasFilledOutText, true)) FillRoom();
        // Adding one round, instead of returning to the start, keeps the overshoot.
        if (RectTransform.AnchoredPosition.X < _offset.X - _renderWidthWithSpaces)
            RectTransform.AnchoredPosition += new Vector2(_renderWidthWithSpaces, 0f);
        MoveLeft();
    }

    /// <summary>As many copies as are seen at a time, and one to move on to.</summary>
    private void FillRoom()
    {
        _currentText = _cachedText;
        _renderWidthWithSpaces = Measure(_cachedText + SpacingText);
        // A round of 100 in a room of 250 wants 450; in a room of 80 it wants 200.
        var wanted = 2f * _renderWidthWithSpaces + (_renderWidthWithSpaces < Room ? Room : 0f);
        for (var width = Measure(_currentText); width < wanted;)
        {
            var longer = _currentText + SpacingText + _cachedText;
            var longerWidth = Measure(longer);
            // Nothing that is seen: blanks, or letters that no font has.
            if (longerWidth <= width) return;
            (_currentText, width) = (longer, longerWidth);
        }
    }

    private float Measure(string text) => _textObject!.GetPreferredValues(text).X;

    private void MoveLeft() => RectTransform.AnchoredPosition -= new Vector2(_scrollingSpeed * Clock.UnscaledDelta, 0f);
}

namespace Brenko.Engine;

/// <summary>The system's mouse cursor over the window. <see cref="Mouse.MoveTo"/> moves it.</summary>
public static class Cursor
{
    private static bool _isVisible = true, _isHeld;

    static Cursor() => StaticState.OnReset(static () =>
    {
        _isVisible = true;
        _isHeld = false;
    });

    public static bool IsVisible
    {
        get => _isVisible;
        set
        {
            if (_isVisible == value) return;
            _isVisible = value;
            Window.Driver.ShowCursor(value);
        }
    }

    /// <summary>Held, it is hidden and never meets the screen's edge: the mouse reports raw movement without end.</summary>
    public static bool IsHeld
    {
        get => _isHeld;
        set
        {
            if (_isHeld == value) return;
            _isHeld = value;
            Window.Driver.HoldCursor(value);
        }
    }
}

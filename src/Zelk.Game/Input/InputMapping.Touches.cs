/*
 * Gathers the touches of a frame from the touch screen, the tablet and, if a debug option asks for
 * it, the mouse into one shared list. The first reader in a frame builds it and later ones get the
 * same content, so whatever decides about the sources has to be set before that.
 * InputMapping.Update keeps to this order: UpdateTablet and HoldPointer come before NoteTouchTime,
 * which reads the list.
 */
namespace Zelk.Input;

public static partial class InputMapping
{
    /// <summary>The finger id of something that is no touch.</summary>
    public const int NonTouch = int.MinValue;

    /// <summary>The finger id of the mouse that stands in for a finger.</summary>
    public const int MouseTouch = 2147483642;

    private static readonly List<Touch> s_touches = [];
    private static int _lastGotTouchesForFrame;

    /// <summary>The tablet's plug-in is not used.</summary>
    internal static bool disableWacom;

    public static float? LastHadTouchAtUnscaledTime { get; private set; }

    public static int TouchCount
    {
        get
        {
            BuildTouchesIfNeeded();
            return s_touches.Count;
        }
    }

    public static bool WacomIsEnabled => WacomMultiTouch.IsEnabled && !disableWacom;

    /// <summary>The touches of this frame.</summary>
    public static BasicListEnumerator<Touch> GetTouches()
    {
        BuildTouchesIfNeeded();
        return new BasicListEnumerator<Touch>(s_touches);
    }

    public static Touch? GetTouchByID(int fingerID)
    {
        foreach (var touch in GetTouches())
            if (touch.id == fingerID) return touch;
        return null;
    }

    /// <summary>
    /// The id check covers all three phases, since "or" joins patterns here and not conditions. A
    /// touch that has ended can still be in the list but is not down.
    /// </summary>
    public static bool IsDownTouch(in Touch touch) =>
        touch.id != NonTouch && touch.phase is TouchPhase.Began or TouchPhase.Moved or TouchPhase.Stationary;

    /// <summary>Whether there is any touch, and whether there is one on the screen itself.</summary>
    public static (bool Any, bool Direct) HasTouches() => HasTouches(GetTouches());

    public static (bool Any, bool Direct) HasTouches(BasicListEnumerator<Touch> touches)
    {
        var any = false;
        foreach (var touch in touches)
        {
            // A touch counts here in whatever phase it is, unlike in IsDownTouch.
            any = true;
            if (touch.type == TouchType.Direct) return (true, true);
        }
        return (any, false);
    }

    private static void BuildTouchesIfNeeded()
    {
        if (_lastGotTouchesForFrame == Clock.Frame) return;
        _lastGotTouchesForFrame = Clock.Frame;
        // Has to be read before Clear: the mouse touch is built anew each frame and, while the
        // button is held or let go, takes its start from here.
        var firstStart = s_touches.Count > 0 ? s_touches[0].startPosition : Vector2.Zero;
        s_touches.Clear();
        if (InputDevices.TouchScreen is { } screen) s_touches.AddRange(screen.Touches);
        if (Cursor.IsHeld && WacomIsEnabled) s_touches.AddRange(WacomMultiTouch.Touches);
        if (DebugOptions.SimulateTouchesWithMouse) AddMouseTouch(firstStart);
    }

    private static void AddMouseTouch(Vector2 startPosition)
    {
        var position = MouseWrapper.MousePosition;
        TouchPhase phase;
        // The press is tested first, so a button that goes down and up within one frame gives
        // Began. Only this case replaces the start position.
        if (MouseWrapper.GetMouseButtonDown(0))
        {
            phase = TouchPhase.Began;
            startPosition = position;
        }
        else if (MouseWrapper.GetMouseButtonUp(0)) phase = TouchPhase.Ended;
        else if (MouseWrapper.GetMouseButton(0)) phase = TouchPhase.Stationary;
        else return;
        s_touches.Add(new Touch { id = MouseTouch, phase = phase, position = position, startPosition = startPosition });
    }

    private static void NoteTouchTime()
    {
        foreach (var touch in GetTouches())
        {
            if (!IsDownTouch(touch)) continue;
            LastHadTouchAtUnscaledTime = Clock.UnscaledTime;
            return;
        }
    }

    /// <summary>
    /// Reset sets disableWacom, so the plug-in is left alone until something else clears it.
    /// </summary>
    private static void UpdateTablet(bool isInGame)
    {
        if (disableWacom) return;
        try
        {
            WacomMultiTouch.IsEnabled = isInGame;
            WacomMultiTouch.UpdateIfNeeded();
        }
        catch (Exception)
        {
            // A plug-in that fails once would fail in every frame.
            disableWacom = true;
        }
    }
}

namespace Zelk.Input;

/// <summary>
/// Fingers on a tablet as touches on the screen. The maker's plug-in is no part of this program: in its place stand
/// operations that do nothing. One that is attached adds to the active touches, and to the states of each.
/// </summary>
public static partial class WacomMultiTouch
{
    private static readonly List<ActiveTouch> s_activeTouches = [];
    private static readonly List<Touch> s_currentTouches = [];
    private static bool s_hasInitialised, s_hasRegisteredForTouch;
    private static int s_currentIndividualId = 1;
    private static int s_lastUpdatedOnFrame;

    static WacomMultiTouch() => StaticState.OnReset(static () =>
    {
        s_activeTouches.Clear();
        s_currentTouches.Clear();
        s_hasInitialised = s_hasRegisteredForTouch = false;
        s_currentIndividualId = 1;
        s_lastUpdatedOnFrame = 0;
    });

    public static bool IsEnabled
    {
        get => s_hasRegisteredForTouch;
        set
        {
            if (s_hasRegisteredForTouch == value) return;
            s_hasRegisteredForTouch = value;
            if (value && !s_hasInitialised)
            {
                s_hasInitialised = true;
                WMTU_Initialise();
            }
            if (value) WMTU_RegisterFingerCallbacks();
            else WMTU_UnregisterFingerCallbacks();
        }
    }

    /// <summary>The tablet's touches of this frame.</summary>
    public static List<Touch> Touches
    {
        get
        {
            UpdateIfNeeded();
            return s_currentTouches;
        }
    }

    public static void UpdateIfNeeded()
    {
        if (s_lastUpdatedOnFrame == Clock.Frame) return;
        s_lastUpdatedOnFrame = Clock.Frame;
        s_activeTouches.RemoveAll(static t => !t.stillActive);
        s_currentTouches.Clear();
        foreach (var active in s_activeTouches) s_currentTouches.Add(active.Advance());
    }

    /// <summary>A finger is on the tablet. What the plug-in reports of it goes into its states.</summary>
    public static ActiveTouch AddActiveTouch(int deviceID, int fingerID)
    {
        var touch = new ActiveTouch { deviceID = deviceID, fingerID = fingerID, individualID = s_currentIndividualId++ };
        s_activeTouches.Add(touch);
        return touch;
    }

    private static void WMTU_Initialise() { }

    private static void WMTU_RegisterFingerCallbacks() { }

    private static bool WMTU_UnregisterFingerCallbacks() => false;
}

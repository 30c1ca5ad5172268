namespace Zelk.Rendering;

/// <summary>Draws tracks and notes, each play for the cameras that were listed for it this frame.</summary>
public static class TrackRenderer
{
    /// <summary>Hooks drawing into the frame.</summary>
    public static void Setup()
    {
    }

    public static void Cleanup()
    {
    }

    /// <param name="camera">Null for the main camera.</param>
    /// <param name="coveredAmount">How far menus have pushed the play out of sight, from 0 to 1.</param>
    public static void AddCameraRender(Camera? camera, PlayState playState, float coveredAmount)
    {
    }

    public static void PlayStateReleased(PlayState playState)
    {
    }
}

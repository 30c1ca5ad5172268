namespace Zelk.Rendering;

/// <summary>
/// Light that flashes often can bring on a seizure. Whatever lights up with a hit asks here first, and stays dark when it
/// is told no; sparks, ripples and motion come with every hit.
/// </summary>
public static class FlashLimit
{
    /// <summary>Seconds without a flash on the whole screen.</summary>
    private const double Rest = 0.5;

    /// <summary>Flashes on several wheels are seen as one when they lie no further apart.</summary>
    private const double Together = 0.05;

    private static readonly int[] s_litOnFrame = new int[PlayerProfileStore.ProfileCount];
    private static double s_first, s_last = double.NegativeInfinity;

    static FlashLimit() => StaticState.OnReset(static () =>
    {
        Array.Clear(s_litOnFrame);
        s_last = double.NegativeInfinity;
    });

    /// <summary>All that belongs to one hit may flash in the frame in which the first of it was allowed to.</summary>
    public static bool Allows(PlayState playState)
    {
        if (playState.Settings.DisableFlashes) return false;
        ref var litOnFrame = ref s_litOnFrame[playState.playerIndex];
        if (litOnFrame == Clock.Frame) return true;
        var now = Clock.UnscaledNow;
        if (now - s_last >= Rest)
        {
            Array.Clear(s_litOnFrame);
            s_first = now;
        }
        else if (litOnFrame != 0 || now - s_first > Together) return false;
        s_last = now;
        litOnFrame = Clock.Frame;
        return true;
    }
}

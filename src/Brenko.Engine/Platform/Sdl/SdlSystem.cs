using SDL;
using static SDL.SDL3;

namespace Brenko.Engine;

/// <summary>What the window library knows of the system, with or without a window.</summary>
internal static unsafe class SdlSystem
{
    /// <summary>Above the messages that the system shows.</summary>
    public static string ProgramName { get; set; } = "";

    /// <summary>
    /// The folder that the system keeps for this program's player data. Without one, a folder beside the program: where
    /// that cannot be written either, the first thing to be saved tells the player.
    /// </summary>
    public static string DataFolder(string organisation, string name)
    {
        if (SDL_GetPrefPath(organisation, name) is { } folder) return folder;
        Log.Warning($"The system gave no place for player data: {SDL_GetError()}");
        return Path.Combine(AppContext.BaseDirectory, "Player data");
    }

    /// <summary>Waits more exactly than a sleeping thread can.</summary>
    public static void Wait(double seconds) => SDL_DelayPrecise((ulong)(seconds * 1e9));

    /// <summary>When an event happened, by <see cref="Clock.RealNow"/>; null when its device does not say.</summary>
    public static double? GetTime(in SDL_Event e) =>
        e.common.timestamp == 0 ? null : Clock.RealNow - ((double)SDL_GetTicksNS() - e.common.timestamp) * 1e-9;

    /// <summary>In a window of the system's own, which needs none of ours. Returns when the player has closed it.</summary>
    public static void ShowMessage(string text)
    {
        if (!SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, ProgramName, text, null))
            Log.Info($"No window could tell it: {SDL_GetError()}");
    }

    public static void Check(bool succeeded, string wanted)
    {
        if (!succeeded) throw new PlatformException($"The system gave no {wanted}: {SDL_GetError()}");
    }
}

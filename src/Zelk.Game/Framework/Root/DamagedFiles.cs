namespace Zelk.Framework;

/// <summary>
/// A damaged file of the game costs only what belongs to it: the player is told, and plays on. Only what the game cannot
/// start without ends it.
/// </summary>
public static class DamagedFiles
{
    public const string CannotStart = "Zelk Zu cannot start, because files of the game are missing or damaged. Please get the game anew.";

    private static string? _firstFault;

    static DamagedFiles() => StaticState.OnReset(static () => _firstFault = null);

    public static void Report(string fault)
    {
        _firstFault ??= fault.Split('\n')[0];
        PlayerWarnings.Add(Strings.FilesAreDamaged);
    }

    /// <summary>The start does not go on, which on a slow machine may have other reasons.</summary>
    public static void EndStuckStart()
    {
        if (_firstFault != null) App.QuitBecause($"{CannotStart}\n\n{_firstFault}");
    }
}

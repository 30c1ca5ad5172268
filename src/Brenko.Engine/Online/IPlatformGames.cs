namespace Brenko.Engine;

/// <summary>
/// What a platform knows of the player of a game: who they are, what they have achieved, and saves that follow them to another
/// device. Every question may fail by an exception, and may take its time.
/// </summary>
public interface IPlatformGames
{
    /// <summary>None without a signed-in player.</summary>
    IPlatformPlayer? LocalPlayer { get; }

    /// <param name="isSilent">Nobody is asked anything.</param>
    /// <returns>Whether there is a signed-in player now.</returns>
    Task<bool> SignIn(bool isSilent);

    /// <summary>Lets another service know the same player, once.</summary>
    Task<string> RequestServerAuthCode();

    Task<IReadOnlyList<PlatformAchievement>> LoadAchievements();

    Task ReportProgress(PlatformAchievement achievement);

    /// <summary>Finds a save, or makes an empty one.</summary>
    /// <param name="resolve">Asked when two devices have saved without knowing of each other.</param>
    Task<SavedSlot> OpenSlot(string name, Func<SavedSlot, SavedSlot, SavedSlot> resolve);

    /// <summary>Puts a save in the place of the one that was opened.</summary>
    /// <returns>The save as it lies there now.</returns>
    Task<SavedSlot> Commit(SavedSlot opened, SavedSlot changed);
}

namespace Zelk.Input;

/// <summary>Somebody who plays at this device.</summary>
public sealed class ActivePlayer
{
    /// <summary>The place among the players, from 0 on.</summary>
    public int index;

    /// <summary>Songs won since the last start from the main menu.</summary>
    public int totalWins;

    /// <summary>The player id that this player's controllers carry.</summary>
    public int controllerId;

    /// <summary>Those that are plugged in now.</summary>
    public readonly List<IGameController> controllers = [];

    /// <summary>What this player wants to play, where the song has it.</summary>
    public TrackData.DifficultyType? preferredDifficulty;

    private string? _displayName;

    public string DisplayName => _displayName ??= $"P{index + 1}";
}

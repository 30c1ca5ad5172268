namespace Zelk.Services;

/// <summary>What the game knows of a score beside its number.</summary>
public interface ILeaderboardMetaData
{
    /// <returns>False when the numbers are missing.</returns>
    bool ProcessFromRawMetaData(int[]? raw);
}

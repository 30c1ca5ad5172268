namespace Zelk.Services;

/// <summary>Leaderboards that may need the player, for instance to sign in again.</summary>
public interface ILeaderboardServiceWithErrorResolution : ILeaderboardsService
{
    bool ErrorOccuredRequiringUserAction { get; }

    bool IsResolvingError { get; }

    /// <summary>The player need not press anything for it.</summary>
    bool AttemptResolutionOnMenuOpen => true;

    void OnUserRequestedErrorResolution();
}

/*
 * Names the stages of a play up to success or failure.
 */
namespace Zelk.Gameplay;

public enum PlayStateStatus
{
    None = 0,
    Preparing = 1,
    Playing = 2,
    Success = 3,
    Failure = 4,
}

/*
 * Tells which rows a LeaderboardResult asks for, through its requestType.
 */
namespace Zelk.Services;

public enum LeaderboardRequestType
{
    GlobalTop = 0,
    Friends = 1,
    Nearest = 2,
    GlobalTopWithUser = 3,
}

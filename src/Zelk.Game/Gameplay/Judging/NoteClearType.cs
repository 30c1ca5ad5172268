namespace Zelk.Gameplay;

/// <summary>
/// How far the judging of a note has come. The order matters: what lies above ClearedInitialHit is final.
/// </summary>
public enum NoteClearType
{
    Pending = 0,

    /// <summary>Its moment is over, but it can still be hit.</summary>
    PassedTime = 1,
    MissedInitialHit = 2,

    /// <summary>Its start was hit; it is being held.</summary>
    ClearedInitialHit = 3,
    Cleared = 4,
    ClearedEarly = 5,
    ClearedLate = 6,
    Failed = 7,
}

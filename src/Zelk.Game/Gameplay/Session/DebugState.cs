namespace Zelk.Gameplay;

/// <summary>Shared by the play and the chart editor.</summary>
public struct DebugState
{
    /// <summary>The music is held, by the editor or while a play starts.</summary>
    public bool musicPaused;
    public float invincibilityTimeLeft;
}

namespace Zelk.Chart;

/// <summary>Whether the playable track that a menu holds still is the one it needs.</summary>
public enum HandleChange
{
    NoHandle = 0,
    Keep = 1,
    Replace = 2,
}

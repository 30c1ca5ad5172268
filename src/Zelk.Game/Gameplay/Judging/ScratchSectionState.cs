namespace Zelk.Gameplay;

/// <summary>How a scratch is going. Each side rises with the movement to it and sinks by itself.</summary>
public struct ScratchSectionState
{
    public bool hasSpawnedConfirm;

    /// <summary>At 1 the scratch is lost.</summary>
    public float killTimer;
    public bool hasReachedMax;
    public float leftSide;
    public float rightSide;
    public float leftSideImmediate;
    public float rightSideImmediate;

    /// <summary>From 0 to 1: how hard both sides are worked.</summary>
    public float heat;
    public float heatTotalMovement;
    public float leftSideAddAmount;
    public float rightSideAddAmount;
}

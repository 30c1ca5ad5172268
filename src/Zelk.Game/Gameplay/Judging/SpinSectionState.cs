namespace Zelk.Gameplay;

public struct SpinSectionState
{
    public TrackTick lastFastEnoughAtTick;

    /// <summary>The spin was asked for while the note before it was still to be hit.</summary>
    public bool startSpinWhenPassedPreviousColoredNote;
    public int lastSpinDirection;
    public int directionChanges;
    public bool hasTriggeredFail;
    public bool hasTappedEndNote;
}

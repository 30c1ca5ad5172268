/*
 * Records when a hold was entered, dropped, resumed and finished, and derives its status from
 * those ticks. HoldSustain and DropSustain may be called every frame, as repeated calls change
 * nothing.
 */
namespace Zelk.Gameplay;

/// <summary>How a held note was held. A tick of 0 means that it never happened.</summary>
public struct SustainNoteState
{
    private static readonly TrackTick First = new(1);

    public TrackTick enteredAtTick;
    public TrackTick droppedAtTrackTick;
    public TrackTick undroppedAtTick;

    /// <summary>How long it was let go in between; it earns nothing for that time.</summary>
    public TrackTick trackTicksRemovedAfterUndrop;
    public TrackTick doneWithAtTick;

    public readonly bool HasEntered => enteredAtTick > 0;

    public readonly bool IsDropped => droppedAtTrackTick > 0;

    public readonly bool IsSustained => HasEntered && !IsDropped;

    public readonly bool IsDoneWith => doneWithAtTick > 0;

    public readonly bool IsDoneOrNotSustained => !IsSustained || IsDoneWith;

    public readonly bool HasDroppedAnyScore => IsDropped || trackTicksRemovedAfterUndrop > 0;

    public readonly TrackTick CurrentSustainStartedAtTick => enteredAtTick.Max(undroppedAtTick);

    public readonly TrackTick LastStateChangeTick =>
        enteredAtTick.Max(IsDropped ? droppedAtTrackTick : undroppedAtTick);

    /// <summary>
    /// Also resumes a dropped hold: dropped at 100 and held again at 130, it adds 30 to the removed
    /// ticks. The first entry tick is kept.
    /// </summary>
    public void HoldSustain(TrackTick tick)
    {
        tick = tick.Max(First);
        if (!HasEntered) enteredAtTick = tick;
        if (!IsDropped) return;
        undroppedAtTick = tick;
        trackTicksRemovedAfterUndrop += (tick - droppedAtTrackTick).Max(TrackTick.Zero);
        droppedAtTrackTick = TrackTick.Zero;
    }

    /// <summary>
    /// The first drop counts until the hold resumes. Ticks below 1 become 1, since 0 would read as
    /// not dropped.
    /// </summary>
    public void DropSustain(TrackTick tick)
    {
        if (!IsDropped) droppedAtTrackTick = tick.Max(First);
    }
}

namespace Zelk.Rendering;

/// <summary>The display that bends round the player: score, combo, health, judgements.</summary>
public class DomeHud : Behaviour
{
    public virtual void AddToAccuracyLog(int noteIndex, NoteTimingAccuracy accuracy)
    {
    }

    public virtual void ClearAccuracyLog()
    {
    }

    public virtual void TookDamage()
    {
    }
}

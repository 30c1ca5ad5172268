namespace Zelk.Rendering;

/// <summary>The display that bends round the player: score, combo, health, judgements.</summary>
public class DomeHud : Behaviour
{
    /// <summary>Everything flat is bent round this place.</summary>
    public Transform? WarpTransform { get; protected set; }

    /// <summary>Where the wheel stands in it.</summary>
    public Transform? WheelWarpTransform { get; protected set; }

    public virtual void AddToAccuracyLog(int noteIndex, NoteTimingAccuracy accuracy)
    {
    }

    /// <summary>Shows this play from now on.</summary>
    public virtual void Init(PlayState playState)
    {
    }

    public virtual void Return()
    {
    }

    public virtual void ClearAccuracyLog()
    {
    }

    public virtual void TookDamage()
    {
    }
}

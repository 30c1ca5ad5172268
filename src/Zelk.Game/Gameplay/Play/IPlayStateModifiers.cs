namespace Zelk.Gameplay;

/// <summary>
/// How one kind of play changes the rules without the play knowing the kind. What a kind does not override stays as in
/// any play.
/// </summary>
public abstract class IPlayStateModifiers
{
    public virtual bool AllowSplineRealignment() => false;

    public virtual bool ShouldStartNoteAtCenter(PlayState playState, int note) => false;

    public virtual float AmountToRotateSplineWithWheelMovement(PlayState playState) => 0f;

    /// <summary>The part of the visible track that is covered.</summary>
    public virtual FloatRange TrackObstructorRange(PlayState playState) => default;

    /// <summary>Moves the path at a time; both times in seconds.</summary>
    public virtual Vector3 TrackRealignment(PlayState playState, double forTime, float leadInTime) => default;

    /// <summary>Degrees about the direction of travel.</summary>
    public virtual float TrackRollOffset(PlayState playState, double forTime, float leadInTime) => 0f;

    public virtual void Update(PlayState playState)
    {
    }

    public virtual void GetMaxHealthOverride(PlayState playState, ref int maxHealth)
    {
    }

    public virtual void GetHealthReviveSpeedOverride(PlayState playState, ref float reviveSpeed)
    {
    }

    public virtual void GetDamageForNoteOverride(PlayState playState, int noteIndex, ref int damage)
    {
    }
}

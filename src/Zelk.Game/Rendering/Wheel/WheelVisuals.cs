namespace Zelk.Rendering;

/// <summary>The wheel that is seen, and every effect on it.</summary>
public class WheelVisuals : Component
{
    public bool UseUnscaledTime { get; set; }

    /// <summary>Where notes come into sight and where they are wholly seen, as parts of the way to the horizon.</summary>
    public Vector2 TrackRenderRange { get; protected set; } = new(2f, 1f);

    /// <summary>Once a frame, before the play is drawn.</summary>
    public virtual void PrepareForRender(PlayState playState)
    {
    }

    public virtual void PlayHitParticleForNote(PlayState playState, int noteIndex, NoteTimingAccuracy accuracy)
    {
    }

    /// <param name="atAngle">On the track; null for the note's own place.</param>
    public virtual void PlayFailedParticleForNote(PlayState playState, int noteIndex, float? atAngle = null)
    {
    }

    /// <summary>A held beat was let go at its end.</summary>
    public virtual void PlayBeatReleasedParticle(PlayState playState)
    {
    }

    /// <summary>A scratch was done.</summary>
    public virtual void PlayScratchConfirmParticle(PlayState playState)
    {
    }

    /// <summary>A spin ended with a tap.</summary>
    public virtual void PlaySpinTapConfirmParticle(PlayState playState, int direction)
    {
    }

    /// <summary>A note was taken away after much damage.</summary>
    public virtual void EmitClearedNoteEffect(PlayState playState, int noteIndex)
    {
    }

    public virtual void DoWedgeEffect(PlayState playState, int noteIndex)
    {
    }

    public virtual void UpdateSpinTargets(PlayState playState)
    {
    }

    /// <summary>Sparks that fly off both sides of a scratched wheel.</summary>
    public virtual void EmitScratchParticles(int left, int right)
    {
    }

    /// <param name="speed">Of the sparks at the sides.</param>
    /// <param name="rate">Of those in the middle, a second.</param>
    public virtual void SetScratchIntensity(float speed, float rate)
    {
    }

    /// <summary>How many sparks a degree of movement gives.</summary>
    public virtual float ScratchParticleRate => 0f;

    public virtual void ClearVisuals()
    {
    }
}

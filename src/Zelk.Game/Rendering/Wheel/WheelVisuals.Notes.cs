namespace Zelk.Rendering;

/// <summary>How notes end: with sparks, a jumping wedge, or a dull flash.</summary>
public sealed partial class WheelVisuals
{
    private const float BounceOfMatch = 0.25f;

    /// <summary>So long before a note nothing may flash, so that it can. Players may be a little early.</summary>
    private static readonly TrackTick DarkBefore = TrackTick.FromMilliseconds(600);

    public void PlayHitParticleForNote(PlayState playState, int noteIndex)
    {
        Particles.LeavesLightToOthers = IsMatchBeforeAnother(playState.NoteData, noteIndex);
        PlayHit(playState, noteIndex);
        Particles.LeavesLightToOthers = false;
    }

    /// <summary>A press deserves its light more than a colour that was caught in passing.</summary>
    private static bool IsMatchBeforeAnother(PlayableNoteData? noteData, int noteIndex)
    {
        if (noteData?.GetNote(noteIndex) is not { IsNormalNote: true } match) return false;
        for (var i = noteIndex + 1; i < noteData.noteCount; i++)
        {
            var next = noteData.GetNote(i);
            if (next.tick > match.tick + DarkBefore) return false;
            if (!next.IsNormalNote) return true;
        }
        return false;
    }

    private void PlayHit(PlayState playState, int noteIndex)
    {
        if (playState.ShouldDisplayAsInvalidated(noteIndex) || playState.NoteData is not { } noteData) return;
        var note = noteData.GetNote(noteIndex);
        var color = noteData.GetNoteColorIndex(noteIndex);
        if (color < 0)
        {
            if (!note.IsDrumHit) return;
            Particles.EmitParticle(drumHitSystem);
            PraisePerfect(playState, noteIndex, perfectBeat, perfectPlusBeat, 0f);
            return;
        }
        if (note.IsFreestyleSection) freestyleSectionBurst.EmitAtAngle(0f, color);
        if (note.IsNormalNote || note.IsFreestyleSection || (int)note.type == Note.ColoredNoteToHit)
            DoWedgeEffect(playState, noteIndex);

        if (GetHitParticleForNote(playState, noteIndex, note) is not { } effect) return;
        var angle = playState.GetCenterAngleOfNote(noteIndex);
        effect.EmitAtAngle(angle, color);
        PraisePerfect(playState, noteIndex, perfectNote, perfectPlusNote, angle);
        var isInHand = note.IsNormalNote && !playState.wheelState.IsBeingHeld &&
            playState.GetLastUsedControllerForNoteType(NoteType.Match) is IXRGameController;
        if (isInHand) return;
        var vibration = effect.vibration;
        playState.TriggerVibration((NoteType)(1 << (int)note.type), vibration.amount, angle / 10f, vibration.duration,
            vibration.frequency);
    }

    /// <summary>Sparks for a perfect hit, and a ring of light for one that could not be better.</summary>
    private void PraisePerfect(PlayState playState, int noteIndex, ParticleSystem? sparks, ParticleSystem? ring, float angle)
    {
        var grade = playState.ScoreState.GetNoteState(noteIndex).timingAccuracy.GetAbsoluteRange();
        if (grade is not (NoteTimingAccuracy.Perfect or NoteTimingAccuracy.PerfectPlus)) return;
        Particles.EmitAtAngle(sparks, angle);
        if (grade == NoteTimingAccuracy.PerfectPlus && PlayerSettingsProfileStore.Instance is not { NoPerfectPlus: true })
            Particles.EmitAtAngle(ring, angle);
    }

    /// <param name="atAngle">On the track; null for the note's own place.</param>
    public void PlayFailedParticleForNote(PlayState playState, int noteIndex, float? atAngle = null)
    {
        if (playState.NoteData is not { } noteData) return;
        var note = noteData.GetNote(noteIndex);
        if (noteData.GetNoteColorIndex(noteIndex) >= 0 || note.IsScratchSection)
            Particles.EmitAtAngle(tapOrMatchMiss, atAngle ?? playState.GetCenterAngleOfNote(noteIndex));
        else if (note.IsDrumHit) Particles.EmitParticle(drumMissSystem);
        else if (note.IsDrumHitExtension) Particles.EmitParticle(drumHitHoldErrorParticle);
        else if (note.IsSpinner)
            Particles.EmitParticle(note.SpinDirection > 0 ? spinLeftFailSystem : spinRightFailSystem);
    }

    /// <summary>The wedge that caught the note lights up and jumps.</summary>
    public void DoWedgeEffect(PlayState playState, int noteIndex)
    {
        if (playState.IsPreview || playState.NoteData is not { } noteData) return;
        var note = noteData.GetNote(noteIndex);
        var wheel = playState.wheelState;
        var around = note.IsFreestyleSection
            ? playState.ScoreState.GetFreestyleSectionStateForNote(noteIndex).angleAroundWheelOfColourWedge
            : wheel.GetCurrentAngleAroundWheelForOffset(playState.GetCenterAngleOfNote(noteIndex));
        var wedge = WheelState.GetAngleOfClosestColourWedgeCenterForColor(around, note.colorIndex);
        // It hangs on the wheel that is drawn, and turns with it.
        var onWheel = wheel.GetOffsetForCurrentAngleAroundWheel(wedge) - wheel.visualAngle;
        wedgeNoteBurst.EmitAtAngle(onWheel, note.colorIndex);
        Wheel.AddBounceBack(playState, wedge, note.IsNormalNote ? BounceOfMatch : 1f);
    }

    /// <summary>A held beat was let go at its end.</summary>
    public void PlayBeatReleasedParticle() => Particles.EmitParticle(drumHitHoldReleasedSuccessParticle);

    /// <summary>A scratch was done.</summary>
    public void PlayScratchConfirmParticle() => Particles.EmitParticle(scratchConfirm);

    /// <summary>A spin ended with a tap.</summary>
    public void PlaySpinTapConfirmParticle(int direction) =>
        Particles.EmitParticle(direction < 1 ? spinTapConfirmRight : spinTapConfirmLeft);

    public void EmitSpinBurstEffect(int direction)
    {
        var isLeft = direction > 0;
        (isLeft ? spinLeftBurstSystems : spinRightBurstSystems).EmitWithVibration(
            direction, isLeft ? NoteType.SpinLeftStart : NoteType.SpinRightStart);
    }

    public void EmitBeatBurstEffect() => beatTapSystems.EmitWithVibration(0f, NoteType.DrumStart);

    /// <summary>A note was taken away after much damage: it bursts where it is.</summary>
    public void EmitClearedNoteEffect(PlayState playState, int noteIndex)
    {
        var place = Transform.WorldToLocal * playState.GetNoteTransformForSpline(noteIndex) *
            Mat4.TRS(Vector3.Zero, Wheel.TiltRotation, Vector3.One) * Mat4.Translate(-Vector3.UnitY);
        var (sin, cos) = MathF.SinCos(playState.GetCenterAngleOfNote(noteIndex) * MathUtils.DegreesToRadians);
        var outward = new Vector3(-sin, cos, 0f);
        var isWide = playState.NoteData is { } noteData && noteData.GetNote(noteIndex).IsWholeBarNote;
        (isWide ? clearWideNoteBurstSystems : clearNoteBurstSystems).Emit(
            new EmitParams(Position: place.MultiplyPoint(outward), Velocity: place.MultiplyVector(outward)));
    }

    /// <summary>Sparks that fly off both sides of a scratched wheel.</summary>
    public void EmitScratchParticles(int left, int right)
    {
        const float Spread = 30f;
        Emit(scratchParticleSystemRight, right, -Spread);
        Emit(scratchParticleSystemLeft, left, Spread);

        // Along the rim, away from the track.
        void Emit(ParticleSystem? system, int count, float spread)
        {
            for (; count > 0; count--)
                Particles.EmitParticle(system, new EmitParams(
                    Turn: spread * MathF.Pow(Random.Shared.NextSingle(), 3f)));
        }
    }

    /// <param name="speed">Of the sparks at the sides.</param>
    /// <param name="rate">Of those in the middle, a second.</param>
    public void SetScratchIntensity(float speed, float rate)
    {
        if (scratchParticleSystemLeft.IsAlive()) scratchParticleSystemLeft.SpeedMultiplier = speed;
        if (scratchParticleSystemRight.IsAlive()) scratchParticleSystemRight.SpeedMultiplier = speed;
        if (!scratchParticleSystemMiddle.IsAlive()) return;
        scratchParticleSystemMiddle.RateOverTime = rate;
        if (rate > 0f) Particles.SetEmissionEnabled(scratchParticleSystemMiddle, true);
    }

    private ColoredParticle? GetHitParticleForNote(PlayState playState, int noteIndex, Note note) =>
        (int)note.type switch
        {
            Note.NormalNoteCode => matchNote,
            Note.ColoredNoteToHit or Note.FreestyleSectionStart => tapNote,
            Note.SectionContinuationCode
                when playState.NoteData!.FreestyleSections.GetSectionForNote(noteIndex) is { endType: FreestyleSection.EndType.Release } => holdRelease,
            _ => null,
        };
}

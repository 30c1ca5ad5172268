/*
 * Turns the notes in _madeErrorOnNotesThisFrame into lost health, feedback and, after heavy
 * losses, relief. HandleError shows the misses, takes the damage and may call AnswerDamage, which
 * sums recent losses and can disable notes ahead. UpdateGameplay calls it after judging and then
 * asks EndOfHealth whether the play is over. The history in _healthChanges drives both the rising
 * cost of misses and the relief.
 */
namespace Zelk.Gameplay;

/// <summary>What mistakes cost.</summary>
public sealed partial class PlayState
{
    /// <summary>Takes health for this frame's mistakes, and lets the player feel them.</summary>
    public void HandleError(bool allowFailure)
    {
        // Misses are shown first, before AnswerDamage can disable more notes and so change what
        // counts as invalidated.
        if (TrackData == null) return;
        var isPlaying = this.IsMusicPlaying();
        var hasShown = isPlaying && ShowMisses();
        // Without allowFailure, TakeDamage does not run at all, so no health is lost, while the
        // feedback below still happens.
        if (allowFailure && TakeDamage() >= 1)
        {
            Hud?.TookDamage();
            if (Settings.ClearNotesAfterConsecutiveMisses) AnswerDamage();
        }
        if (!isPlaying) return;
        if (hasShown && IsVisualFeedbackAllowed) this.OnFailure(GetNoteTypesOfErrors());
        if (!Settings.DisableAudioFilter) PlaybackHandle?.MakeHitEffect();
    }

    /// <summary>The health is gone. True when that ends the play.</summary>
    private bool EndOfHealth()
    {
        // The failure is recorded even if the play goes on, as in no-fail mode, because the score
        // at that moment is wanted later. The caller stops its frame only on true.
        Health = 0;
        RecordFailure(_madeErrorOnNotesThisFrame.GetLastElementOrDefault());
        if (!GetAllowFailureForPlayState() || NoFailMode) return false;
        Track.FailSong();
        return true;
    }

    /// <summary>Notes down how things stand, the first time only.</summary>
    private void RecordFailure(int noteIndex)
    {
        // A state already recorded is left alone. So when Complete reports a failure with note 0,
        // the note that really ended the health is kept.
        if (ScoreState is not { failedState: null } score) return;
        var totals = score.CurrentTotals;
        score.failedState = new ScoreState.FailedState
        {
            note = noteIndex,
            tick = CurrentTrackTick,
            scoreAtFailure = score.GetScoreLookup(totals).resultingScore,
            multiplierChangeCountAtFailure = score.MultiplierChanges.Count,
            cachedTotals = totals,
        };
    }

    private bool ShowMisses()
    {
        // Invalidated notes get no particles, and if there are no others the caller leaves out the
        // failure feedback too.
        var hasShown = false;
        foreach (var i in _madeErrorOnNotesThisFrame)
        {
            if (ShouldDisplayAsInvalidated(i)) continue;
            hasShown = true;
            WheelVisuals?.PlayFailedParticleForNote(this, i);
        }
        return hasShown;
    }

    private int TakeDamage()
    {
        var lost = 0;
        foreach (var i in _madeErrorOnNotesThisFrame)
        {
            if (WontCauseDamage(i)) continue;
            var note = NoteData!.GetNote(i);
            var damage = GetDamage(note);
            // The modifiers come after the tuning and may replace its amount, also for note types
            // that cost nothing by themselves.
            modifiers?.GetDamageForNoteOverride(this, i, ref damage);
            lost += ChangeHealth(-damage, note.tick);
        }
        return lost;
    }

    private int GetDamage(Note note)
    {
        // Normal notes look up their cost by the number of recent health changes. The index is
        // clamped: with three entries, five recent changes still give the last one.
        var tuning = GameplayVariables.Instance;
        return (int)note.type switch
        {
            Note.NormalNoteCode => tuning.healthLossPerNormalNote.GetClampedElementOrDefault(CountRecentLosses()),
            Note.ColoredNoteToHit => tuning.healthLossPerTapNote,
            Note.DrumStartCode => tuning.healthLossPerDrumBeat,
            Note.NegativeSpinCode or Note.PositiveSpinCode => tuning.spins.healthLoss,
            Note.FreestyleSectionStart => tuning.worms.healthLoss,
            _ => 0,
        };
    }

    /// <summary>Misses in quick succession cost more each time.</summary>
    private int CountRecentLosses()
    {
        // The window is measured by the ticks of the notes, not by when they were judged.
        var since = CurrentTrackTick - GameplayVariables.Instance.rapidHealthLossWindow.ToTrackTick();
        var count = 0;
        foreach (var change in _healthChanges)
            if (change.noteTick >= since) count++;
        return count;
    }

    private NoteType GetNoteTypesOfErrors()
    {
        var types = NoteType.None;
        foreach (var i in _madeErrorOnNotesThisFrame) types |= NoteData!.GetNote(i).NoteType;
        return types;
    }

    private void AnswerDamage()
    {
        var tuning = GameplayVariables.Instance;
        var since = CurrentTrackTick - tuning.invalidateRegionTime.ToTrackTick();
        var recentLoss = 0;
        // Walks back from the newest entry and stops at the first that is too old, which relies on
        // the list being in order of tick. Gains count as 0: changes of -2, +1 and -3 make a loss
        // of 5.
        for (var i = _healthChanges.Count - 1; i >= 0 && _healthChanges[i].noteTick > since; i--)
            recentLoss += Math.Max(-_healthChanges[i].Change, 0);
        if (recentLoss >= tuning.invalidateRegionHealthThreshold) InvalidateNotesAhead();

        if (IsInPracticeMode || Settings.DisableAudioFilter || SoundEffectAssets.Instance.Alive() is not { } sounds)
            return;
        SoundEffectPlayer.Instance?.PlayOneShot(sounds.loseHealthSound, 1f);
    }

    /// <summary>
    /// Gives a player who has lost much at once time to find back in: the next notes count for nothing.
    /// </summary>
    private void InvalidateNotesAhead()
    {
        var noteData = NoteData!;
        // Starts at the first note that is not yet settled, so results already given stay.
        var from = ScoreState!.DoneWithAllNotesBefore;
        var lastNote = noteData.GetLastNoteIndexBeforeTick(GetEndOfInvalidation());
        // Takes in all notes at the last tick, so that a group struck together is not split. If
        // notes 41 and 42 share that tick, the loop ends before 43.
        var group = lastNote < 0 ? default : noteData.GetNoteRangeAtTick(noteData.GetNote(lastNote).tick);
        var until = Math.Min(group.max + 1, noteData.noteCount);
        for (var i = from; i < until; i++)
        {
            if (!noteData.GetDerivedData(i).IsScorable) continue;
            InvalidateNote(i);
            // The timed release of a hold may lie beyond the region. It is disabled with its
            // start, or the player would pay for letting go of a hold that no longer counts.
            if (noteData.SustainedNotes.GetSectionForExactNote(i) is { } hold &&
                noteData.GetDerivedData(hold.LastNoteIndex).IsTimedRelease) InvalidateNote(hold.LastNoteIndex);
        }
        // Their sounds may be on their way already.
        PlaybackHandle?.ClearCachedAudio();
    }

    private void InvalidateNote(int noteIndex)
    {
        ref var state = ref ScoreState.GetNoteState(noteIndex);
        // A note disabled earlier is skipped, so its effect is not shown twice. The flag is set
        // before asking how the note is displayed, so that the answer fits its new state.
        if (state.damageDisabled) return;
        state.damageDisabled = true;
        if (ShouldDisplayAsInvalidated(noteIndex)) WheelVisuals?.EmitClearedNoteEffect(this, noteIndex);
    }

    private TrackTick GetEndOfInvalidation()
    {
        const float SecondsPerMinute = 60f;
        var tuning = GameplayVariables.Instance;
        var track = TrackData!;
        var from = CurrentTrackTick;
        // A missed note may lie ahead of the clock, so the region starts from the later of the
        // two.
        foreach (var i in _madeErrorOnNotesThisFrame) from = from.Max(NoteData!.GetNote(i).tick);
        // A beat of 0.5 s gives 120 beats a minute. With a factor of 0.01 and 1 s on top, the
        // region lasts 120 * 0.01 + 1 = 2.2 s. A beat without length leaves just the fixed
        // seconds.
        var beatLength = track.GetTimeOffsetByBeats(currentTrackTime, 1f) - currentTrackTime;
        var beatsPerMinute = beatLength > 0 ? SecondsPerMinute / (float)beatLength : 0f;
        var seconds = beatsPerMinute * tuning.GetBPMToInvalidate(track.Difficulty) +
            tuning.GetSecondsToInvalidate(track.Difficulty);
        return from + seconds.ToTrackTick();
    }
}

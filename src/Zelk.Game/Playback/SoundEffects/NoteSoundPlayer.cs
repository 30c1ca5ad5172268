namespace Zelk.Playback;

/// <summary>Which sound a note of a chart ticks with, so that a player hears when it should be hit.</summary>
public static class NoteSoundPlayer
{
    public enum NoteSoundType
    {
        None = 0,
        MatchNote = 1,
        ScratchSection = 2,
        Spin = 3,
        NoteToHit = 4,
        Release = 5,
        DrumHitRelease = 6,
        DrumHit = 7,
    }

    public static NoteSoundType GetNoteSoundTypeForNote(int noteIndex, PlayState playState, PlayableNoteData noteData)
    {
        if (!playState.ShouldRenderNote(noteIndex)) return NoteSoundType.None;
        var note = noteData.GetNote(noteIndex);
        if (note.IsNormalNote) return NoteSoundType.MatchNote;
        if (note.IsColoredNoteToHit || note.IsFreestyleSection) return NoteSoundType.NoteToHit;
        if (note.IsDrumHit) return NoteSoundType.DrumHit;
        if (note.IsSpinner) return NoteSoundType.Spin;
        if (note.IsDrumHitExtension && EndsWithRelease(noteData.GetDrumForNoteIndex(noteIndex)))
            return NoteSoundType.DrumHitRelease;
        if (note.IsScratchSection) return NoteSoundType.ScratchSection;
        return note.IsSectionContinuation && IsRelease(note, noteIndex, noteData) ? NoteSoundType.Release : NoteSoundType.None;
    }

    public static SoundEffect GetSoundEffectForNoteSoundType(NoteSoundType type, SoundEffectAssets settings) => type switch
    {
        NoteSoundType.MatchNote => settings.coloredNoteSoundEffect,
        NoteSoundType.ScratchSection => settings.scratchNoteSoundEffect,
        NoteSoundType.Spin => settings.spinnerNoteSoundEffect,
        NoteSoundType.NoteToHit or NoteSoundType.Release => settings.coloredHitNoteSoundEffect,
        NoteSoundType.DrumHitRelease or NoteSoundType.DrumHit => settings.drumHitSoundEffect,
        _ => default,
    };

    /// <summary>Before a play: its music takes the sounds of notes along, and must not wait for them.</summary>
    public static void PrefetchClips()
    {
        if (SoundEffectAssets.Instance.Alive() is not { } sounds) return;
        for (var type = NoteSoundType.None; type <= NoteSoundType.DrumHit; type++)
            foreach (var clip in GetSoundEffectForNoteSoundType(type, sounds).clips ?? []) _ = clip.Alive()?.Samples;
    }

    private static bool EndsWithRelease(DrumNote? drum) => drum is { endType: DrumNote.EndType.Release };

    /// <summary>Only the last point of a hold is let go, and not when the hold just runs out.</summary>
    private static bool IsRelease(Note note, int noteIndex, PlayableNoteData noteData) =>
        note.FreestyleEndType == (int)FreestyleSection.EndType.Release &&
        noteData.GetSectionForNote<FreestyleSection>(noteIndex) is { } hold && hold.LastNoteIndex == noteIndex;
}

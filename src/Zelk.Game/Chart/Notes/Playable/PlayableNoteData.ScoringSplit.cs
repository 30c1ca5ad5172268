namespace Zelk.Chart;

public sealed partial class PlayableNoteData
{
    /// <summary>
    /// Cuts the chart into at most <see cref="MaxScoringSections"/> slices of equal time while its notes go by. Results
    /// are stored by slice, so the cuts must stay where they are.
    /// </summary>
    private struct ScoringSplit(PlayableNoteData noteData)
    {
        public NoteScoringSection Section = NoteSectionHelpers.CreateInvalid<NoteScoringSection>();

        private readonly TrackTick _lastTick = noteData.GetNote(noteData.noteCount - 1).tick.Max(TrackTick.OneSecond);
        private TrackTick? _end;
        private int _nextCheck;
        private int _slice = -1;

        public void HandleSustain(NoteWithSustain sustain)
        {
            ExtendEnd(sustain.TickRange.max);
            _nextCheck = Math.Max(_nextCheck, sustain.LastNoteIndex);
        }

        public void HandleNote(int noteIndex)
        {
            // A continuation that comes here stops the cutting until the next held note.
            var note = noteData.notes[noteIndex];
            var continues = note.IsSectionContinuation || note.IsDrumHitExtension;
            if (_nextCheck >= noteIndex && (!Section.IsValid() || !continues))
            {
                StartSliceAt(noteIndex);
                _nextCheck = noteIndex + 1;
            }
            ExtendEnd(note.tick);
            Section.LastNoteIndex = noteIndex;
        }

        private void StartSliceAt(int noteIndex)
        {
            var slice = (int)(noteData.notes[noteIndex].tick * MaxScoringSections / _lastTick)
                .Clamp(TrackTick.Zero, new TrackTick(MaxScoringSections - 1)).value;
            if (slice == _slice) return;
            _slice = slice;
            noteData.FinaliseSection(ref Section, tickOverride: _end);
            noteData.PrepareNewSection(out Section, noteIndex);
            _end = null;
        }

        private void ExtendEnd(TrackTick tick) => _end = _end?.Max(tick) ?? tick;
    }
}

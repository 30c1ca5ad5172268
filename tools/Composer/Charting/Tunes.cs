namespace Composer.Charting;

/// <summary>Knows what a voice plays again when it comes again, in whatever key and octave.</summary>
public static class Tunes
{
    /// <returns>The rhythm and steps of a bar; null where the voice is silent.</returns>
    public static string? Describe(Track voice, Section section, int bar)
    {
        var start = section.Start + bar * section.BarLength;
        var notes = voice.NotesBetween(start, start + section.BarLength);
        if (notes.Count == 0)
            return null;
        // What is asked in one bar is answered in the next: a bar that is played twice lies in two places.
        return $"{bar % 2}, from {(notes[0].Pitch - section.Transpose) % 12:0}: " + string.Join(' ', notes.Select(n =>
            $"{(int)Round((n.Time - start) / section.StepLength * 10)}:{n.Pitch - notes[0].Pitch:0}"));
    }
}

/*
 * Moves, slants, tints and fades the letters of a phrase by how far each has been sung. PreRender
 * copies the vertices as the text laid them out; Animate then writes changed vertices into the
 * meshes, there and again on each late update. Because Show reads from the copy and not from the
 * mesh, the changes don't add up from frame to frame. GetLineAlpha gives the fade of the whole
 * line, and GetLook works out the rest for one letter from its syllable's times.
 */
namespace Zelk.Backgrounds;

public sealed partial class BackgroundLyricLineDisplay
{
    /// <summary>By how far a letter has come: how much of the offset it still has.</summary>
    public Curve unspokenWordMoveCurve = Curve.Constant(1f);
    public Vector3 unspokenWordOffset;
    public float unspokenWordAlpha = 0.5f;
    public float unspokenWordTint = 0.6f;

    // The text as it was laid out: each frame starts from it.
    private readonly List<UiVertex> _laidOut = [];
    /// <summary>
    /// Where each mesh begins in _laidOut: a letter's corner is found at the start of its mesh plus
    /// its vertex index.
    /// </summary>
    private readonly List<int> _meshStarts = [];

    private void PreRender(TextInfo info)
    {
        _laidOut.Clear();
        _meshStarts.Clear();
        foreach (var mesh in info.Meshes)
        {
            _meshStarts.Add(_laidOut.Count);
            foreach (var vertex in mesh.Mesh.Vertices) _laidOut.Add(vertex);
        }
        Animate(info);
    }

    private void Animate(TextInfo info)
    {
        // Before the first PreRender, or with more meshes than were copied, there are no laid-out
        // vertices to start from.
        if (_phrase.Syllables.IsNullOrEmpty() || _meshStarts.Count < info.Meshes.Count) return;
        var now = PlayState?.CurrentTrackTick ?? TrackTick.Zero;
        var lineAlpha = GetLineAlpha(now);
        var syllable = -1;
        for (var i = 0; i < info.CharacterCount; i++)
        {
            ref readonly var letter = ref info.characterInfo[i];
            if (!letter.isVisible) continue;
            // The last syllable found goes into the next search, and a letter that belongs to none
            // leaves it as it was. Such a letter gets alpha 0 and is not seen.
            var found = _phrase.GetSyllableForCharacterIndex(letter.index, syllable);
            if (found >= 0) syllable = found;
            var look = found < 0 ? new LetterLook(default, 0f, 0f, 1f)
                : GetLook(_phrase.Syllables[found], letter.index, now, lineAlpha);
            Show(info.Meshes[letter.materialIndex].Mesh.Vertices, letter, look);
        }
    }

    private void Show(Span<UiVertex> vertices, in CharacterInfo letter, in LetterLook look)
    {
        for (var corner = letter.vertexIndex; corner < Math.Min(letter.vertexIndex + 4, vertices.Length); corner++)
        {
            var vertex = _laidOut[_meshStarts[letter.materialIndex] + corner];
            // The slant grows with the laid-out height above the baseline: at 0.2, a corner 10
            // above moves 2 to the right, and one on the baseline stays.
            vertex.position += look.Offset + new Vector3(look.Slant * (vertex.position.Y - letter.baseline), 0f, 0f);
            // Red and green name the colour in its palette; blue says how bright it is.
            vertex.color.b = (vertex.color.b / 255f * look.Tint).ToByte();
            vertex.color.a = (vertex.color.a / 255f * look.Alpha).ToByte();
            vertices[corner] = vertex;
        }
    }

    private float GetLineAlpha(TrackTick now)
    {
        var before = animTimingSettings.preFadeInFullAlpha;
        // Fades in twice: _fadeIn leads up to preFadeInFullAlpha, _fadeInToFull from there to 1.
        // With 0.3 and the second fade half done, the line is at 0.65.
        var alpha = (1f - now.LinearMap(_fadeOut)) * now.LinearMap(_fadeIn) *
            (before + (1f - before) * now.LinearMap(_fadeInToFull));
        return GameStates.LyricEditor.IsActive() ? alpha : alpha * PlayState.GetHudAlpha();
    }

    private LetterLook GetLook(in PlayableSyllable syllable, int index, TrackTick now, float lineAlpha)
    {
        var (timing, text) = (animTimingSettings, syllable.TextRange);
        // The third of four letters is at 0.5 and the last at 0.75; an empty syllable counts as 0.
        var place = text.Length == 0 ? 0f : ((index - text.min) / (float)text.Length).Clamp01();
        var length = syllable.TickRange.Length.ToSecondsFloat();
        var sinceStart = (now - syllable.TickRange.min).ToSecondsFloat();
        var sinceEnd = (now - syllable.TickRange.max).ToSecondsFloat();
        var start = length * timing.letterStartRamp.Evaluate(place);
        // The end is held at or after the start. In a syllable of 1 second with straight ramps and
        // a minLetterTime of 0.1, a letter at 0.5 appears from 0.4 to 0.5 and is half spoken at
        // 0.45.
        var (from, to) = (start - timing.minLetterTime, Math.Max(length * timing.letterEndRamp.Evaluate(place), start));
        var spoken = from == to ? 0f : ((sinceStart - from) / (to - from)).Clamp01();
        return new LetterLook(
            unspokenWordOffset * unspokenWordMoveCurve.Evaluate(spoken),
            timing.slantRepeatingCurve.Evaluate(sinceStart) * timing.slantInCurve.Evaluate(sinceStart) *
                timing.slantOutCurve.Evaluate(sinceEnd) * timing.slant,
            lineAlpha * (unspokenWordAlpha + (1f - unspokenWordAlpha) * spoken),
            unspokenWordTint + (1f - unspokenWordTint) * spoken);
    }

    private readonly record struct LetterLook(Vector3 Offset, float Slant, float Alpha, float Tint);
}

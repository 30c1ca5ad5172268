/*
 * Draws the notes of one play as meshes along the wheel's spline. DrawNoteMeshes gathers the
 * shared values in a NotePicture, draws the beat held at the moment, then walks the notes by tick
 * from a little behind the wheel to the horizon, and ends with the tick marks. For each note
 * DrawNote combines the fade from GetFade, a place that GetPassedPlace supplies once the tick is
 * over, and for beats the gaps from GetBeatClip, and sends them with each mesh part. Only the
 * curves in CurveForGradient are kept from one picture to the next.
 */
namespace Zelk.Rendering;

/// <summary>The notes as shapes that ride down the track.</summary>
public static partial class TrackRenderer
{
    /// <summary>
    /// How long after its tick a note that isn't a spinner may stay visible. The start of the note
    /// loop, the fade and the slide behind the wheel all build on it, so a change here moves all
    /// three.
    /// </summary>
    private const long LateNoteTicks = 15000;
    private const float BeatClipMargin = 5f;

    private static readonly int AngleOffsetId = ShaderIds.Of("_AngleOffset");
    private static readonly int NoteAngleClipId = ShaderIds.Of("_NoteAngleClip");
    private static readonly int AlphaId = ShaderIds.Of("_Alpha");
    private static readonly int WheelClipPlaneId = ShaderIds.Of("_WheelClipPlane");
    private static readonly int ExtrudeParamsId = ShaderIds.Of("_ExtrudeParams");
    /// <summary>
    /// Curves by 100 times the logarithm of their end slope. The key is clamped to -200..200, so at
    /// most 401 curves are ever stored.
    /// </summary>
    private static readonly Dictionary<int, Curve> CurveForGradient = [];

    /// <summary>What all notes of one play share in one picture.</summary>
    private readonly ref struct NotePicture
    {
        public readonly PlayState PlayState;
        public readonly PlayableNoteData NoteData;
        public readonly TrackTick Now, LeadIn;
        public readonly TrackTickRange Window;
        /// <summary>
        /// The plane through the wheel's centre: its unit normal, and in W the negative distance,
        /// so that a point on the plane gives dot(normal, point) + W = 0. Without a live centre it
        /// stays zero.
        /// </summary>
        public readonly Vector4 WheelPlane;
        public readonly Vector2 RenderRange;
        public readonly NoteType VanishesAtOnce;

        public NotePicture(PlayState playState, PlayableNoteData noteData)
        {
            (PlayState, NoteData) = (playState, noteData);
            (Now, LeadIn) = (playState.CurrentTrackTick, playState.LeadInTicks);
            Window = new TrackTickRange(Now, Now + LeadIn);
            if (playState.Container.Alive()?.WheelCenter.Alive() is { } center)
            {
                var facing = Rotation.Normalize(center.Forward);
                WheelPlane = new Vector4(facing, -Vector3.Dot(facing, center.Position));
            }
            // The fallback of 2 and 1 puts the second ramp of GetFade beyond the horizon, so it
            // dims no note inside the window.
            RenderRange = playState.WheelVisuals?.TrackRenderRange ?? new Vector2(2f, 1f);
            // A mask of note types. Edit mode, alwaysPassNotes or setting 1 selects all types,
            // setting 2 all but Match, and other values none; edit mode and alwaysPassNotes win
            // over the setting.
            VanishesAtOnce = (playState.Settings.HideMissedNotes, playState.IsEditMode() || playState.thisFrame.alwaysPassNotes) switch
            {
                (_, true) or (1, _) => (NoteType)(-1),
                (2, _) => ~NoteType.Match,
                _ => default,
            };
        }

        /// <summary>The tick at a part of the way to the horizon.</summary>
        public TrackTick At(float part) => Window.min + (long)((long)LeadIn * (double)part);
    }

    internal static void DrawNoteMeshes(PlayState playState, RenderContext context, bool isFirst, bool isLast)
    {
        if (playState is not { NoteData: { } noteData, ScoreState: { } score, NotesAlpha: > 0f }) return;
        var picture = new NotePicture(playState, noteData);
        var from = playState.WheelVisuals is null ? picture.Now : picture.Now.Max(playState.dontDrawNotesBeforeTick ?? picture.Now);
        // The first note of a held beat can lie far behind the place where the loop starts, so its
        // body is drawn up front. The loop then skips this index, or the body would be drawn
        // twice.
        var heldDrum = noteData.GetSectionForTick<DrumNote>(from) is { IsHold: true } drum ? drum.FirstNoteIndex : -1;
        if (heldDrum >= 0) DrawDrumHold(context, picture, heldDrum);

        // Passed notes come to rest 6.5 % of the lead-in behind the wheel, so the walk starts at
        // least 7 % back, and at least LateNoteTicks back when the lead-in is short. Max below
        // turns a missing index into 0.
        var first = noteData.GetLastNoteIndexBeforeTick((picture.Now - (long)picture.LeadIn * 7 / 100).Min(picture.Now - LateNoteTicks));
        for (var i = Math.Max(first, 0); i < noteData.notes.Count; i++)
        {
            var pushedBackTo = GetPushedBackTick(score, i);
            var tick = pushedBackTo != 0 ? pushedBackTo : noteData.notes[i].tick;
            // Comparing with a null limit is false, so without a limit nothing is skipped.
            if (tick < playState.dontDrawNotesBeforeTick) continue;
            // Relies on notes being sorted by tick: the first one past the horizon ends the walk.
            if (tick > picture.Window.max) break;
            if (i != heldDrum && noteData.notes[i].IsDrumHit) DrawDrumHold(context, picture, i);
            if (playState.ShouldRenderNote(i)) DrawNote(context, picture, i, tick, pushedBackTo);
        }
        DrawTickMarks(context, playState, isFirst && isLast);
    }

    /// <summary>A tutorial may hold a note back until the player has understood it.</summary>
    private static TrackTick GetPushedBackTick(ScoreState score, int noteIndex) =>
        score.tutorialNoteStates.TryGetActiveElement(noteIndex, out var state) ? state.pushBackToTick : TrackTick.Zero;

    private static float GetWheelScale(PlayState playState) =>
        playState.Container.Alive()?.WheelCenter.Alive()?.WorldScale.X ?? 1f;

    private static void DrawNote(RenderContext context, in NotePicture picture, int noteIndex, TrackTick tick, TrackTick pushedBackTo)
    {
        var (playState, note) = (picture.PlayState, picture.NoteData.notes[noteIndex]);
        var alpha = playState.NotesAlpha * GetFade(picture, noteIndex, note, tick);
        if (alpha <= 0f) return;
        var isGone = TrackGameplayLogic.HasPassedInitialState(playState.ScoreState!, noteIndex);
        // A note that has left its initial state disappears at once, while spinners and scratches
        // stay until their fade ends.
        if (isGone && !note.IsSpinner && !note.IsScratchSection) return;
        var look = ColorSystem.Instance?.GetRenderingPropertiesForNote(playState.Settings.NoteMeshes, playState, noteIndex) ?? default;
        if (look is not { Mesh: { } mesh, Properties.meshMaterials: { } materials }) return;

        var placeAt = picture.Now > tick ? GetPassedPlace(picture, tick) : pushedBackTo;
        var place = playState.GetNoteTransformForSpline(noteIndex, placeAt) * Mat4.Scaling(new Vector3(GetWheelScale(playState)));
        var center = playState.GetCenterAngleOfNote(noteIndex);
        var clip = note.IsDrumHit ? GetBeatClip(playState, picture.NoteData, tick) : Vector4.Zero;
        for (var part = 0; part < Math.Min(mesh.PartCount, materials.Length); part++)
        {
            if (materials[part] is not { } material) continue;
            if (look.Properties.materialColoring.GetElementOrDefault(part)?.GetPropertyBlockForPlayState(playState, look.TextureOverride)
                is not { } block) continue;
            if (look.Properties.angleOffsetSpeed is { } turning && part < turning.Length)
            {
                var (speed, period) = (turning[part].speed, turning[part].period);
                // Repeat makes the turn loop: with speed 2 and period 3, five seconds give 10,
                // which wraps to 1. Parts without a turning entry get the note's fixed angle in
                // radians instead.
                block.SetFloat(AngleOffsetId, (playState.currentTrackTime * speed).Repeat(period).Clamp(0f, period));
                block.SetVector(WheelClipPlaneId, picture.WheelPlane);
            }
            else block.SetFloat(AngleOffsetId, -center * MathUtils.DegreesToRadians);
            if (material.Has(NoteAngleClipId)) block.SetVector(NoteAngleClipId, clip);
            block.SetFloat(AlphaId, alpha * look.Properties.alpha);
            context.DrawMesh(mesh, place, material, part, block);
        }
    }

    /// <summary>Notes appear before the horizon, and go after they have passed the wheel.</summary>
    private static float GetFade(in NotePicture picture, int noteIndex, Note note, TrackTick tick)
    {
        // Two ramps multiplied. The first is 0 at 95 % of the way to the horizon, 0.5 at 85 % and
        // 1 from 75 % on; the second follows the wheel visuals' own range.
        var fade = tick.LinearMap(picture.At(0.95f), picture.At(0.75f)) *
            tick.LinearMap(picture.At(picture.RenderRange.X), picture.At(picture.RenderRange.Y));
        var now = picture.Now;
        if (note.IsSpinner)
        {
            var cleared = picture.PlayState.ScoreState.GetNoteState(noteIndex).clearedAtTick;
            // A spinner cleared late stays until that moment and fades over the next 4000 ticks.
            // Other notes fade between 11000 and 15000 ticks after their tick, or within 500 if
            // their type is in VanishesAtOnce.
            var end = (tick + LateNoteTicks).Max(cleared);
            return fade * now.LinearMap(end + 4000, end);
        }
        return fade * (note.MatchesNoteType(picture.VanishesAtOnce)
            ? tick.LinearMap(now - 500, now)
            : tick.LinearMap(now - LateNoteTicks, now - 11000));
    }

    /// <summary>A passed note slides on behind the wheel, slower and slower, until it moves along with it.</summary>
    private static TrackTick GetPassedPlace(in NotePicture picture, TrackTick tick)
    {
        const float SlideSeconds = 0.15f;
        if (picture.Now > tick + LateNoteTicks) return picture.Now - (long)picture.LeadIn * 13 / 200;
        var behind = new TrackTick((long)picture.LeadIn * 13 / 200).ToSecondsFloat();
        // The end slope makes the place move exactly as fast as the track when the slide is over,
        // so nothing jerks. With a lead-in of 1 s, behind is 0.065 s and the slope 0.15 / 0.085,
        // about 1.76; at 0.15 s the note rests at tick + 0.085 s, which is 0.065 s behind now.
        var curve = GetCurveForGradient(MathF.Max(SlideSeconds / (SlideSeconds - behind), 1f));
        var passed = (picture.Now - tick).ToSecondsFloat() / SlideSeconds;
        return tick + ((SlideSeconds - behind) * curve.Evaluate(passed)).ToTrackTick();
    }

    /// <summary>Leaves 0 flat and arrives at 1 with this slope.</summary>
    internal static Curve GetCurveForGradient(float gradient)
    {
        // Slopes that differ by less than about one percent share a curve: 1.76 gives key 57. The
        // slope is then computed back from the key, so a stored curve doesn't depend on which
        // caller came first.
        var key = (100f * MathF.Log(MathF.Max(gradient.Clamp(0f, 100f), 0.01f))).RoundToInt().Clamp(-200, 200);
        if (CurveForGradient.TryGetValue(key, out var known)) return known;
        var slope = MathF.Exp(key / 100f);
        return CurveForGradient[key] = new Curve(
            new CurveKey(0f, 0f, 0f, 0f) { inWeight = 1f - 1f / slope, outWeight = 1f - 1f / slope, weightedMode = CurveKey.Weighted.Both },
            new CurveKey(1f, 1f, slope, slope) { inWeight = 0.5f / slope, outWeight = 0.5f / slope, weightedMode = CurveKey.Weighted.Both });
    }

    /// <summary>A beat leaves room for the notes that stand on it: at most two, taps and holds before others.</summary>
    private static Vector4 GetBeatClip(PlayState playState, PlayableNoteData noteData, TrackTick tick)
    {
        var (first, second) = (-1, -1);
        for (var range = noteData.GetNoteRangeAtTick(tick); range.min < range.max; range.min++)
        {
            var i = range.min;
            var note = noteData.notes[i];
            if (!note.IsColoredNote && !note.IsFreestyleSection &&
                !(note.IsSectionContinuation && noteData.GetDerivedData(i).IsTimedRelease)) continue;
            // Ranks by the value of type, and a tie keeps the earlier note. Types 1, 3, 2 in this
            // order leave 3 in first and 2 in second: the 3 pushes the 1 down, then the 2 replaces
            // it.
            if (first < 0 || note.type > noteData.notes[first].type) (first, second) = (i, first);
            else if (second < 0 || note.type > noteData.notes[second].type) second = i;
        }
        var (a, b) = (GetClipAngles(first), GetClipAngles(second));
        return new Vector4(a, b.X, b.Y);

        Vector2 GetClipAngles(int noteIndex)
        {
            if (noteIndex < 0) return Vector2.Zero;
            var center = playState.GetCenterAngleOfNote(noteIndex);
            // The margin is shared by both sides. A centre of 10 and a spread of 15 degrees give a
            // half of 10 and a gap from -20 to 0, mirrored like the other angles sent to the
            // shader.
            var half = (Wheel.GetAngleSpreadOfNote(noteData.notes[noteIndex]) + BeatClipMargin) * 0.5f;
            return new Vector2(-center - half, half - center) * MathUtils.DegreesToRadians;
        }
    }

    /// <summary>The body of a held beat, stretched along the track.</summary>
    private static void DrawDrumHold(RenderContext context, in NotePicture picture, int noteIndex)
    {
        var playState = picture.PlayState;
        if (picture.NoteData.GetDrumForNoteIndex(noteIndex) is not { IsHold: true } drum || !playState.ShouldRenderNote(noteIndex)) return;
        var look = ColorSystem.Instance?.GetRenderingPropertiesForNoteSegment(playState, noteIndex) ?? default;
        if (look is not { Mesh: { } mesh, Properties.meshMaterials: { } materials }) return;

        var start = drum.TickRange.min.LinearMap(picture.Window);
        var end = drum.TickRange.max.LinearMap(picture.Window);
        // A release keeps its end sharp and fades only near the horizon, from 0.8 to 1. Other ends
        // fade out just before the end: with a lead-in of 2 s and an end at 0.6, from 0.5 to 0.6,
        // and never over less than 0.01.
        var (fadeEnd, fadeStart) = drum.endType == DrumNote.EndType.Release
            ? (1f, 0.8f)
            : (end, MathF.Min(end - 0.05f * picture.LeadIn.ToSecondsFloat(), end - 0.01f));
        var place = playState.frameSettings.wheelMatrix * Mat4.Scaling(new Vector3(GetWheelScale(playState)));
        for (var part = 0; part < Math.Min(mesh.PartCount, materials.Length); part++)
        {
            if (materials[part] is not { } material) continue;
            var block = look.Properties.materialColoring.GetElementOrDefault(part)?.GetPropertyBlockForPlayState(playState, look.TextureOverride);
            block?.SetVector(ExtrudeParamsId, new Vector4(start, end, fadeEnd, fadeStart) * 16f);
            block?.SetFloat(AlphaId, playState.NotesAlpha * look.Properties.alpha);
            context.DrawMesh(mesh, place, material, part, block);
        }
    }
}

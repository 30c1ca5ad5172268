/*
 * Fills the track picture with what belongs to notes and sections: target bars and quads for
 * single notes, and backings or meshes for held beats, spins, freestyle holds and scratches. Each
 * Draw method walks its notes or sections through the visible stretch, reads their score state,
 * and either adds instances to the canvas's buffers or fills a property block and calls
 * AddTrackMesh. The static blocks are shared by all sections of a kind and filled anew before each
 * mesh. DrawHoldDrum also collects release caps in BeatHoldReleases, so DrawBeatHoldReleases has
 * to run after DrawHoldDrums.
 */
namespace Zelk.Rendering;

/// <summary>The marks of notes on the track, and the ground of everything that lasts.</summary>
public static partial class TrackRenderer
{
    /// <summary>
    /// Factor on the alpha of target bars and hold backings whose note has failed; spins use 0.5
    /// instead.
    /// </summary>
    private const float Faded = 0.3f;
    private const float TargetBarHeight = 4f;
    /// <summary>
    /// Upper limit for the cap at the end of a held beat; a shorter beat gets a cap of its own
    /// length.
    /// </summary>
    private const float ReleaseCapHeight = 100f;

    private static readonly int RegionTimeParamsId = ShaderIds.Of("_RegionTimeParams");
    private static readonly int DirectionId = ShaderIds.Of("_Direction");
    private static readonly int SpinTimeId = ShaderIds.Of("_SpinTime");
    private static readonly int ColorId = ShaderIds.Of("_Color");
    private static readonly int TargetLineId = ShaderIds.Of("_TargetLine");
    private static readonly int BackingGlowId = ShaderIds.Of("_BackingGlow");
    private static readonly int EdgeColorId = ShaderIds.Of("_EdgeColor");
    private static readonly int TopArrowsColorId = ShaderIds.Of("_TopArrowsColor");
    private static readonly int BackingLinesColorId = ShaderIds.Of("_BackingLinesColor");
    private static readonly int BeatHoldTypeId = ShaderIds.Of("_BeatHoldType");
    private static readonly int BaseColorId = ShaderIds.Of("_BaseColor");
    private static readonly int HeatId = ShaderIds.Of("_Heat");
    private static readonly int HeatTotalMovementId = ShaderIds.Of("_HeatTotalMovement");

    private static readonly PropertyBlock FreestyleBlock = new(), SpinnerBlock = new(), ScratchBlock = new(), BeatHoldBlock = new();
    /// <summary>
    /// Caps wait here until the bodies are drawn. The later pass has no canvas, which is why each
    /// entry carries its own alpha and player.
    /// </summary>
    private static readonly List<BeatHoldRelease> BeatHoldReleases = [];

    /// <summary>
    /// The colours of one state of a held beat. GetBeatHoldColors reads them from GameplayColorType
    /// at edge, edge + 1, + 2 and + 4, so reordering that enum would mix them up.
    /// </summary>
    private readonly record struct BeatHoldColors(Color Edge, Color BackingGlow, Color BackingLines, Color TopArrows)
    {
        public BeatHoldColors Towards(BeatHoldColors other, float t) => new(Color.Lerp(Edge, other.Edge, t),
            Color.Lerp(BackingGlow, other.BackingGlow, t), Color.Lerp(BackingLines, other.BackingLines, t),
            Color.Lerp(TopArrows, other.TopArrows, t));

        /// <summary>
        /// Multiplies into each colour's own alpha, so a colour that is half transparent stays so
        /// in relation to the others.
        /// </summary>
        public void WriteTo(PropertyBlock block, float alpha)
        {
            block.SetColor(EdgeColorId, Edge.WithAlpha(Edge.a * alpha));
            block.SetColor(BackingGlowId, BackingGlow.WithAlpha(BackingGlow.a * alpha));
            block.SetColor(BackingLinesColorId, BackingLines.WithAlpha(BackingLines.a * alpha));
            block.SetColor(TopArrowsColorId, TopArrows.WithAlpha(TopArrows.a * alpha));
        }
    }

    private readonly record struct BeatHoldRelease(Vector2 Place, Vector2 Size, BeatHoldColors Colors, float Alpha, int Player);

    private static void DrawColouredNotes(in TrackCanvas canvas)
    {
        var playState = canvas.PlayState;
        for (var i = Math.Max(canvas.NoteData.GetLastNoteIndexBeforeTick(canvas.Now), 0); i < canvas.NoteData.notes.Count; i++)
        {
            var note = canvas.NoteData.notes[i];
            if (note.tick >= playState.dontDrawNotesBeyondTick) return;
            // Written as a negated "less than" because the limit can be null: the comparison is
            // then false and the note is drawn, where "greater or equal" would hide it.
            if (playState.ShouldRenderNote(i) && !(note.tick < playState.dontDrawNotesBeforeTick)) DrawColouredNote(canvas, i, note);
            // Tested after drawing, so the first note past the end is still added; its mark has a
            // height and may reach back into the picture.
            if (note.tick > canvas.End) return;
        }
    }

    private static void DrawColouredNote(in TrackCanvas canvas, int noteIndex, Note note)
    {
        var y = canvas.GetY(note.tick);
        // The last note of a freestyle hold counts as something to hit only when the hold ends in
        // a release, and then gets a target bar like a tap.
        var isRelease = note.IsSectionContinuation &&
            canvas.NoteData.FreestyleSections.GetSectionForNote(noteIndex) is { endType: FreestyleSection.EndType.Release } hold &&
            hold.LastNoteIndex == noteIndex;
        if (note.IsColoredNoteToHit || note.IsFreestyleSection || isRelease)
        {
            // Half of the canvas's alpha, and 0.15 of it once the note has failed.
            var alpha = canvas.Alpha * 0.5f * (canvas.PlayState.ShouldDisplayFailState(noteIndex) ? Faded : 1f);
            canvas.State.ColoredInstances.Add(new Vector2(-HalfSlot, y - TargetBarHeight / 2f), new Vector2(SlotWidth, TargetBarHeight),
                Color.White.WithAlpha(alpha), canvas.Player);
        }
        var look = ColorSystem.Instance?.GetRenderingPropertiesForNote(canvas.PlayState.Settings.NoteMeshes, canvas.PlayState, noteIndex) ?? default;
        var width = Wheel.GetAngleSpreadOfNote(note) * UnitsPerDegree;
        var x = canvas.PlayState.GetCenterAngleOfNote(noteIndex) * -UnitsPerDegree;
        if (DebugOptions.ShowTimingLeniencyOfNotes)
        {
            // Doubled because the leniency counts on both sides of the tick: 3000 gives a box 6000
            // ticks high, centred on the note. The 2L keeps the product in long.
            var height = canvas.GetHeight(new TrackTick(GameplayVariables.Instance.GetLeniencyForNoteType(note.NoteType) * 2L));
            canvas.State.ColoredInstances.Add(new Vector2(x - width / 2f, y - height / 2f), new Vector2(width, height),
                Color.White.WithAlpha(0.25f), canvas.Player);
        }
        // Without a colour system the look is its default, whose material is null, so the method
        // ends here. The bar and the debug box above don't depend on the look.
        var quad = look.Properties.quadSettings;
        if (quad.material is not { } material) return;
        var color = look.Properties.ColorBlend?.GetColor(quad.color) ?? Color.Clear;
        canvas.State.GetBufferForMaterial(material).Add(new Vector2(x, y), new Vector2(quad.size.X + width, quad.size.Y),
            color.WithAlpha(color.a * canvas.Alpha * look.Properties.quadAlpha), canvas.Player);
    }

    private static void DrawHoldDrums(in TrackCanvas canvas)
    {
        var playState = canvas.PlayState;
        var drums = canvas.NoteData.DrumNotes;
        // Starts with the beat that covers the present tick, so one already being held is
        // included. If there is none, the walk starts at the first beat.
        for (var i = Math.Max(canvas.NoteData.GetSectionForTick<DrumNote>(canvas.Now)?.SectionIndex ?? 0, 0); i < drums.Count; i++)
        {
            var drum = drums[i];
            var range = drum.TickRange;
            // A beat without length has no body. The walk ends after the first beat that reaches
            // past the end of the picture, which relies on beats following each other in time.
            if (range.max > range.min && playState.ShouldRenderNote(drum.FirstNoteIndex)) DrawHoldDrum(canvas, drum);
            if (range.max > canvas.End) return;
        }
    }

    private static void DrawHoldDrum(in TrackCanvas canvas, in DrumNote drum)
    {
        const float HalfColumn = TrackRenderingState.TrackTextureWidth / 2f;
        var range = drum.TickRange;
        var colors = GetBeatHoldColors(canvas, drum.FirstNoteIndex);
        float from = canvas.GetY(range.min), to = canvas.GetY(range.max);
        var isRelease = drum.endType == DrumNote.EndType.Release;
        colors.WriteTo(BeatHoldBlock, canvas.Alpha);
        BeatHoldBlock.SetFloat(BeatHoldTypeId, isRelease ? 1f : 0f);
        if (isRelease)
        {
            // The cap covers the last part of the body: a body 300 high gets a cap of 100 from 200
            // up, one 60 high is covered entirely.
            var cap = MathF.Min(to - from, ReleaseCapHeight);
            BeatHoldReleases.Add(new BeatHoldRelease(new Vector2(-HalfColumn, to - cap),
                new Vector2(TrackRenderingState.TrackTextureWidth, cap), colors, canvas.Alpha, canvas.Player));
        }
        AddTrackMesh(canvas.Context, canvas.Player, MeshUtils.CornerQuad, new Vector2(-HalfColumn, from),
            new Vector2(TrackRenderingState.TrackTextureWidth, to - from), GraphicsSystem.Settings?.beatHoldMaterial, BeatHoldBlock);
    }

    private static BeatHoldColors GetBeatHoldColors(in TrackCanvas canvas, int noteIndex)
    {
        const float PulseSeconds = 0.2f;
        var blend = GameplayColorBlend.ColorBlendForNoteColorType(NoteColorType.Beat, canvas.Profile);
        if (canvas.PlayState.ScoreState!.IsNoteSustainedAtTick(noteIndex, canvas.Now))
        {
            // Each change of the sustain state starts a pulse: full pulse colours at 0 s, three
            // quarters at 0.05 s, and the plain active colours from 0.2 s on.
            var since = (canvas.Now - canvas.PlayState.ScoreState.GetSustainState(noteIndex).LastStateChangeTick).ToSecondsFloat();
            return Of(GameplayColorType.BeatActiveEdge).Towards(Of(GameplayColorType.BeatActivePulseEdge),
                ((PulseSeconds - since) / PulseSeconds).Clamp01());
        }
        return Of(canvas.PlayState.ShouldDisplayFailState(noteIndex) ? GameplayColorType.BeatFailedEdge : GameplayColorType.BeatIdleEdge);

        // The colours of one state stand one after the other.
        BeatHoldColors Of(GameplayColorType edge) => blend is null ? default : new BeatHoldColors(
            blend.GetColor(edge), blend.GetColor(edge + 1), blend.GetColor(edge + 2), blend.GetColor(edge + 4));
    }

    private static void DrawBeatHoldReleases(RenderContext context)
    {
        foreach (var release in BeatHoldReleases)
        {
            // Refills the same block the bodies used, since by now it holds the colours of the
            // last beat drawn.
            release.Colors.WriteTo(BeatHoldBlock, release.Alpha);
            AddTrackMesh(context, release.Player, MeshUtils.CornerQuad, release.Place, release.Size,
                GraphicsSystem.Settings?.beatHoldReleaseMaterial, BeatHoldBlock);
        }
    }

    private static void DrawSpinSections(in TrackCanvas canvas)
    {
        var index = -1;
        while (canvas.TryGetNext<SpinnerSection>(ref index, out var spin))
        {
            var range = spin.TickRange;
            var region = TrackRenderingState.GetTimeRegionParams(range);
            // The shader gets 0 here when the spin runs into another spinner, and 1 for every
            // other ending.
            region.W = spin.EndingType == SpinnerEnding.Spinner ? 0f : 1f;
            var alpha = canvas.Alpha * (canvas.PlayState.ShouldDisplayFailState(spin.FirstNoteIndex) ? 0.5f : 1f);
            SpinnerBlock.SetFloat(SpinTimeId, GetSpinTime(canvas, spin.FirstNoteIndex));
            SpinnerBlock.SetFloat(DirectionId, -spin.direction);
            SpinnerBlock.SetColor(BaseColorId, Color.White.WithAlpha(alpha));
            SpinnerBlock.SetVector(RegionTimeParamsId, region);
            // Direction flips both the starting corner and the width, so the quad covers the same
            // slot but is mirrored for the opposite spin.
            AddTrackMesh(canvas.Context, canvas.Player, MeshUtils.CornerQuad, new Vector2(spin.direction * -HalfSlot, canvas.GetY(range.min)),
                new Vector2(spin.direction * SlotWidth, canvas.GetHeight(range.max - range.min)),
                GraphicsSystem.Settings?.corkscrewMaterial, SpinnerBlock);
        }
    }

    /// <summary>The arrows start with a jump and then run on for as long as the wheel spins.</summary>
    private static float GetSpinTime(in TrackCanvas canvas, int noteIndex)
    {
        if (SpinMeshSettings.Settings is not { } settings || !canvas.PlayState.ScoreState.GetSustainState(noteIndex).HasEntered) return 0f;
        // Counts only the time the spin was sustained, so the arrows stand still when the wheel
        // does. With speed 1, start 2 and falloff 0.5, one second gives 1 + 2 * 0.5 = 2 and two
        // seconds give 2 + 2 * 0.75 = 3.5.
        var spun = canvas.PlayState.ScoreState!.GetTotalSustainedTicksForNoteAtTick(noteIndex, canvas.Now).ToSecondsFloat();
        return spun * settings.trackSpeed + settings.trackSpeedStart * (1f - MathF.Pow(settings.trackSpeedStartFalloff, MathF.Max(spun, 0f)));
    }

    private static void DrawFreestyleSectionBacking(in TrackCanvas canvas)
    {
        const long FadeTicks = 5000;
        var index = -1;
        while (canvas.TryGetNext<FreestyleSection>(ref index, out var hold))
        {
            ref var sustain = ref canvas.PlayState.ScoreState.GetSustainState(hold.FirstNoteIndex);
            var color = canvas.GetColor(hold.color, GameplayColorType.NoteHoldIdle);
            // An untouched hold keeps its idle colour; once entered, it moves towards the active
            // one as fullScoreVisualAmount grows.
            if (sustain.HasEntered)
                color = Color.Lerp(color, canvas.GetColor(hold.color, GameplayColorType.NoteHoldActive),
                    canvas.PlayState.ScoreState.GetFreestyleSectionStateForNote(hold.FirstNoteIndex).fullScoreVisualAmount);
            var alpha = color.a * canvas.Alpha * (canvas.PlayState.ShouldDisplayFailState(hold.FirstNoteIndex) ? Faded : 1f);
            var fade = hold.endType == FreestyleSection.EndType.FadeOff ? FadeTicks : 0;
            // A hold that fades off is drawn in two pieces that meet here. From tick 20000 to
            // 32000 the solid piece covers 7000 ticks, and the last 5000 go to WheelLineInstances.
            var fadesAt = hold.EndTick - fade;
            canvas.State.ColoredInstances.Add(new Vector2(-HalfSlot, canvas.GetY(hold.Tick)),
                new Vector2(SlotWidth, canvas.GetHeight(fadesAt - hold.Tick)), color.WithAlpha(alpha), canvas.Player);
            if (fade > 0)
                canvas.State.WheelLineInstances.Add(new Vector2(-HalfSlot, canvas.GetY(fadesAt)),
                    new Vector2(SlotWidth, canvas.GetHeight(new TrackTick(fade))), color.WithAlpha(alpha), canvas.Player);
        }
    }

    private static void DrawFreestyleMeshes(in TrackCanvas canvas)
    {
        const float FlashSeconds = 0.15f;
        var playState = canvas.PlayState;
        var index = -1;
        while (canvas.TryGetNext<FreestyleSection>(ref index, out var hold))
        {
            // The mesh is asked for anew in each frame; a hold that has none yet is left out of
            // this picture.
            if (playState.TrackData!.RequestMeshesForFreestyleSectionForThisFrame(index, playState.currentTrackDataSection, Clock.RenderedFrame)
                is not { } mesh) continue;
            ref var sustain = ref playState.ScoreState.GetSustainState(hold.FirstNoteIndex);
            ref var state = ref playState.ScoreState.GetFreestyleSectionStateForNote(hold.FirstNoteIndex);
            // A hold that failed before it was entered counts as fully killed at once, without
            // waiting for its timer. At 1 the mesh keeps a quarter of its alpha and the target
            // line loses all its strength.
            var kill = !sustain.HasEntered && playState.ShouldDisplayFailState(hold.FirstNoteIndex) ? 1f : state.killTimer;
            var color = canvas.GetColor(hold.color, GameplayColorType.NoteHoldMesh);
            color.a *= 1f - 0.75f * kill;
            var since = (canvas.Now - sustain.LastStateChangeTick).ToSecondsFloat();
            // Lost score flashes white: half white is added at the moment of the change, a quarter
            // after 0.075 s and nothing from 0.15 s. The zero alpha in the added colour leaves the
            // transparency alone.
            if (sustain is { HasEntered: true, HasDroppedAnyScore: true } && since < FlashSeconds)
                color += new Color(1f, 1f, 1f, 0f) * (0.5f * (1f - since / FlashSeconds));
            var entered = sustain.HasEntered ? (4f * (canvas.Now - sustain.enteredAtTick).ToSecondsFloat()).Clamp01() : 0f;
            FreestyleBlock.SetColor(ColorId, color.WithAlpha(color.a * canvas.Alpha));
            // In the quarter second after entry the line moves from the middle to its target and
            // its strength grows from 0.25 to 1. Halfway, a target of 0.9 gives position 0.7 and
            // strength 0.625, if nothing is killed.
            FreestyleBlock.SetVector(TargetLineId, new Vector4(
                (state.relativeTargetLinePosition - 0.5f) * entered + 0.5f, (1f - kill) * (entered * 0.75f + 0.25f), 0f, 0f));
            // Scaled by the height of one second, so the mesh measures its length in seconds from
            // the start of the hold.
            AddTrackMesh(canvas.Context, canvas.Player, mesh, new Vector2(0f, canvas.GetY(hold.Tick)),
                new Vector2(1f, canvas.GetHeight(TrackTick.OneSecond)),
                GraphicsSystem.Settings?.freestyleSectionStripMaterial.materialInstance, FreestyleBlock);
        }
    }

    private static void DrawScratchSectionBacking(in TrackCanvas canvas)
    {
        const float CoolsWithin = 0.2f;
        var index = -1;
        while (canvas.TryGetNext<ScratchSection>(ref index, out var scratch))
        {
            ref var state = ref canvas.PlayState.ScoreState.GetScratchSectionStateForNote(scratch.FirstNoteIndex);
            ref var sustain = ref canvas.PlayState.ScoreState.GetSustainState(scratch.FirstNoteIndex);
            // A scratch glows at 0.5 even without heat and reaches 1.3 at heat 1; the kill timer
            // takes all of it away.
            var heat = (1f - state.killTimer) * (state.heat * 0.8f + 0.5f);
            // The drop is tested before the failure so that a dropped scratch cools over 0.2 s,
            // with half its heat left after 0.1 s. One that failed without a drop is cold at once.
            if (sustain.IsDropped)
                heat *= ((CoolsWithin - (canvas.Now - sustain.droppedAtTrackTick).ToSecondsFloat()) / CoolsWithin).Clamp01();
            else if (canvas.PlayState.ShouldDisplayFailState(scratch.FirstNoteIndex)) heat = 0f;
            var range = scratch.TickRange;
            ScratchBlock.SetFloat(AlphaId, canvas.Alpha);
            ScratchBlock.SetFloat(HeatId, heat);
            ScratchBlock.SetFloat(HeatTotalMovementId, state.heatTotalMovement);
            ScratchBlock.SetVector(RegionTimeParamsId, TrackRenderingState.GetTimeRegionParams(range));
            AddTrackMesh(canvas.Context, canvas.Player, MeshUtils.CornerQuad, new Vector2(-HalfSlot, canvas.GetY(range.min)),
                new Vector2(SlotWidth, canvas.GetHeight(range.max - range.min)), GraphicsSystem.Settings?.scratchTrackMaterial, ScratchBlock);
        }
    }
}

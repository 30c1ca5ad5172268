/*
 * Paints the picture of a track, with the players' columns side by side. BeginTrackTexture sets
 * the column width and empties the buffers, PrepareTrackTextureForRendering runs for each play,
 * and FinaliseTrackTexture draws what the buffers gathered and sets the width back to zero. One
 * picture must go through all three steps before the next one starts, because the width and
 * BeatHoldReleases are static and shared between pictures. TrackCanvas carries what the drawing
 * steps of one play read, such as its ticks, its colours and the walk through its visible
 * sections.
 */
using Zelk.Framework;

namespace Zelk.Rendering;

/// <summary>
/// The picture that lies on the track. Across, one degree of the wheel is <see cref="UnitsPerDegree"/> wide, and what
/// lies at a positive angle stands on the left; upwards runs time, from the wheel to the horizon.
/// </summary>
public static partial class TrackRenderer
{
    /// <summary>
    /// A slot spans 30 degrees: 30 * 6.9818177 gives SlotWidth, and SlotAngle times this value
    /// gives HalfSlot, about 104.73. A change to one of these numbers must be carried over to the
    /// others.
    /// </summary>
    internal const float UnitsPerDegree = 6.9818177f;
    private const float SlotWidth = 209.45453f;
    private const float HalfSlot = SlotWidth / 2f;
    private const float SlotAngle = 15f;

    private static readonly int PixelsPerTrackTimeId = ShaderIds.Of("_TrackRenderTargetPixelsTimePerTrackTime");
    private static readonly int BottomPixelTimeId = ShaderIds.Of("_TrackRenderTargetBottomPixelTime");
    /// <summary>
    /// Zero outside the painting of a picture, so GetOffsetForPlayerIndex then shifts nothing.
    /// While painting it is 256, which puts player 0 at 0 and player 2 at 512.
    /// </summary>
    private static float _trackTextureOffsetPerPlayer;

    internal static float GetOffsetForPlayerIndex(int index) => _trackTextureOffsetPerPlayer * index;

    internal static void BeginTrackTexture(TrackRenderingState state)
    {
        // Must be set before anything is added, since InstanceBuffer.Add works the player's offset
        // into the transform at once.
        _trackTextureOffsetPerPlayer = TrackRenderingState.TrackTextureWidth;
        state.ColoredInstances.Clear();
        state.WheelLineInstances.Clear();
        // The buffers stay in the dictionary and are just emptied, so their arrays serve the next
        // picture too.
        foreach (var buffer in state.BuffersForMaterials.Values) buffer.Clear();
        BeatHoldReleases.Clear();
    }

    internal static void PrepareTrackTextureForRendering(RenderContext context, PlayState playState, TrackRenderingState state)
    {
        if (playState is not { TrackData: { } track, NoteData: { } noteData }) return;
        // Comes before the alpha test, so a play whose notes are invisible still publishes its
        // times and colours.
        UpdateTrackTextureShaderValues(playState);
        if (playState.NotesAlpha <= 0f) return;

        var canvas = new TrackCanvas(context, playState, noteData, state);
        DrawWheelLines(canvas);
        DrawBeams(canvas);
        DrawColouredNotes(canvas);
        DrawHoldDrums(canvas);
        DrawSpinSections(canvas);
        DrawFreestyleSectionBacking(canvas);
        DrawSpinFeedback(canvas);
        DrawScratchSectionBacking(canvas);
        DrawScratchHeat(canvas);
        DrawDebugWheelShake(canvas);
    }

    internal static void FinaliseTrackTexture(RenderContext context, List<PlayState> playStates, TrackRenderingState state)
    {
        var settings = GraphicsSystem.Settings;
        state.WheelLineInstances.Draw(context, MeshUtils.CornerQuadVerticalAlphaGradient, settings?.unlitVertexColoredInstanced.materialInstance);
        state.ColoredInstances.Draw(context, MeshUtils.CornerQuad, settings?.unlitColoredInstanced.materialInstance);
        foreach (var (material, buffer) in state.BuffersForMaterials) buffer.Draw(context, MeshUtils.Quad, material);
        // The same conditions as in PrepareTrackTextureForRendering, so a play that was passed
        // over there gets no freestyle meshes here.
        foreach (var playState in playStates)
            if (playState is { TrackData: not null, NoteData: { } noteData, NotesAlpha: > 0f })
                DrawFreestyleMeshes(new TrackCanvas(context, playState, noteData, state));
        DrawBeatHoldReleases(context);
        _trackTextureOffsetPerPlayer = 0f;
    }

    private static void UpdateTrackTextureShaderValues(PlayState playState)
    {
        ShaderGlobals.SetFloat(TrackTimeId, playState.currentTrackTime);
        ShaderGlobals.SetFloat(PixelsPerTrackTimeId, playState.frameSettings.trackTimeToPixel);
        ShaderGlobals.SetFloat(BottomPixelTimeId, playState.frameSettings.renderTickRange.min.ToSecondsFloat());
        ShaderGlobals.SetBuffer(NoteColorsBufferId, GetNoteColors(playState));
    }

    private static void AddTrackMesh(RenderContext context, int playerIndex, Mesh mesh, Vector2 place, Vector2 size, Material? material,
        PropertyBlock block)
    {
        if (!material.IsAlive()) return;
        // Callers give places within their own column; the shift to the player's column happens
        // here.
        place.X += GetOffsetForPlayerIndex(playerIndex);
        context.DrawMesh(mesh, Mat4.TRS(new Vector3(place, 0f), Quaternion.Identity, new Vector3(size, 1f)), material, 0, block);
    }

    /// <summary>What the painting of one play's column needs all the time.</summary>
    private readonly ref struct TrackCanvas
    {
        public readonly RenderContext Context;
        public readonly PlayState PlayState;
        public readonly PlayableNoteData NoteData;
        public readonly TrackRenderingState State;
        public readonly TrackTick Now, End;
        public readonly TrackTickRange Range;
        public readonly float Alpha;
        public readonly int Profile, Player;
        public readonly WheelState Wheel;

        /// <summary>How much of a spin or a scratch is going on, and the colours of both.</summary>
        public readonly float Spin, Scratch;
        public readonly Color SpinColor, ScratchColor;

        public TrackCanvas(RenderContext context, PlayState playState, PlayableNoteData noteData, TrackRenderingState state)
        {
            (Context, PlayState, NoteData, State) = (context, playState, noteData, state);
            (Now, Range) = (playState.CurrentTrackTick, playState.frameSettings.renderTickRange);
            // The far end of the track: music time plus the lead-in, added up in seconds and then
            // turned into a tick.
            End = (playState.GetMusicTime() + playState.LeadInTicks.ToSeconds()).ToTrackTick();
            (Alpha, Profile, Player, Wheel) = (playState.NotesAlpha, playState.Settings.ColorProfile, playState.playerIndex, playState.wheelState);
            // A direction of -2 gives 1, and 0 gives 0. At 0 SpinColor still holds the SpinRight
            // colour, so it is Spin that tells whether there is a spin at all.
            Spin = Math.Min(Math.Abs(Wheel.spinnerDirection), 1);
            SpinColor = GetColor(Wheel.spinnerDirection > 0 ? NoteColorType.SpinLeft : NoteColorType.SpinRight, GameplayColorType.SpinUIColor);
            ScratchColor = GetColor(NoteColorType.Scratch, GameplayColorType.ScratchWheelHeat);
            // Scratch keeps its default of 0 unless a section lies under the current tick and its
            // first note is being sustained.
            if (noteData.GetSectionContainingTick<ScratchSection>(Now) is { } scratch &&
                playState.ScoreState.GetSustainState(scratch.FirstNoteIndex).IsSustained) Scratch = 1f;
        }

        public float GetY(TrackTick tick) => PlayState.GetTrackRenderPosForTick(tick);

        public float GetHeight(TrackTick length) => PlayState.GetTrackRenderSizeForTickCount(length);

        public Color GetColor(NoteColorType type, GameplayColorType slot) =>
            GameplayColorBlend.ColorBlendForNoteColorType(type, Profile)?.GetColor(slot) ?? Color.Clear;

        /// <summary>By the colour index of charts.</summary>
        public Color GetColor(int colorIndex, GameplayColorType slot) => GetColor(Note.ColorIndexToNoteColorType(colorIndex), slot);

        /// <summary>The sections that this picture shows, from the one before the wheel on.</summary>
        public bool TryGetNext<T>(ref int index, out T section) where T : struct, INoteSection<T>
        {
            var sections = NoteData.GetSections<T>();
            // A negative index starts the walk, so callers begin with -1 and hand the same
            // variable back each time. If the lookup for Now - 10 gives section 2, the first call
            // tests 2, and once that is returned the next call goes on from 3. Without a section
            // the walk starts at 0.
            if (index < 0) index = Math.Max(NoteData.GetSectionForTick<T>(Now - 10)?.SectionIndex ?? 0, 0);
            else index++;
            for (; index < sections.Count; index++)
            {
                section = sections[index];
                // Relies on sections being sorted by their start, as the first one beyond the
                // range ends the search. The out value then holds that unseen section, so it
                // counts only when the result is true.
                if (section.TickRange.min > Range.max) return false;
                if (section.TickRange.max >= Range.min && PlayState.ShouldRenderNote(section.FirstNoteIndex)) return true;
            }
            section = default;
            return false;
        }
    }
}

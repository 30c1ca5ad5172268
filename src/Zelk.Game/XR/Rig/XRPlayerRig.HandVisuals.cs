/*
 * Draws each hand's stick, touch point and drum plane from what the wheel input last measured.
 * UpdateStickVisuals gathers one hand's data in a Seen, and ShowsRimPoint then empties or adjusts
 * its hit according to the mode. Only after that are the colour chosen and the parts drawn, shown
 * or hidden and coloured, since they go by the adjusted hit. The property blocks are reused from
 * call to call, so every value must be set before a block is handed to a renderer.
 */
namespace Zelk.XR;

public sealed partial class XRPlayerRig
{
    // What shaders take for a colour.
    private const float Red = 1f, Blue = 2f, AnyNote = 1.5f, NoNote = 3f;

    /// <summary>The clock of a hand that plays nothing: every flash has long ended.</summary>
    private const float LongAfter = 10f;

    private static readonly int _Intensity = ShaderIds.Of("_Intensity"), _NoteColorIndex = ShaderIds.Of("_NoteColorIndex");
    private static readonly int _YSize = ShaderIds.Of("_YSize"), _ScreenBrightness = ShaderIds.Of("_ScreenBrightness");
    private static readonly PropertyBlock s_beatPlanePropertyBlock = new();

    private readonly PropertyBlock _stickPropertyBlock = new();

    /// <summary>One hand, as it is drawn in this frame.</summary>
    private struct Seen
    {
        public PlayState? playState;
        public XRHand hand;
        public int index;
        public XRHandMode mode;
        public XRWheelInputMethod? input;
        public XRWheelInputMethod.DeviceState state;
        /// <summary>
        /// A copy of the input's last hit. ShowsRimPoint changes it without touching the input's
        /// state, so drawing code should read this one.
        /// </summary>
        public GrabbableWheelHitResult hit;
        public XRSystemSettings settings;

        /// <summary>The clock of the wheel.</summary>
        public float now;

        /// <summary>The colour of the note that comes next.</summary>
        public float color;
        /// <summary>
        /// Tells only whether there is a note colour, not which: AnyNote for Red or Blue, otherwise
        /// NoNote.
        /// </summary>
        public float lineColor;

        public readonly bool IsBeat => mode == XRHandMode.Beat;
    }

    /// <summary>
    /// Without settings it reports no touch and leaves the visuals as they were last drawn.
    /// </summary>
    private void UpdateStickVisuals(
        PlayState? playState, XRHand hand, int handIndex, XRHandMode handMode, out bool isTouchingWheel)
    {
        isTouchingWheel = false;
        if (XRSystem.Settings.Alive() is not { } settings) return;
        var seen = new Seen
        {
            playState = playState, hand = hand, index = handIndex, mode = handMode, settings = settings, now = LongAfter,
            input = playState?.wheelState.wheelInputMethods.xrInputMethod,
        };
        // Without an input method the state stays at its defaults, with a hit that started at 0,
        // and the clock at 10, so no flash is due.
        if (seen.input is { } input)
            (seen.state, seen.now) = (input.GetDeviceStateForHand(hand), playState!.wheelState.time);
        seen.hit = seen.state.prevWheelHitResult;
        var showsRimPoint = ShowsRimPoint(ref seen);
        hand.EaseAngle(in seen.state, seen.IsBeat, settings.beatClampCurve);
        seen.color = showsRimPoint ? GetNextColor(playState) : NoNote;
        seen.lineColor = seen.color == NoNote ? NoNote : AnyNote;

        if (seen.hit.isValid) isTouchingWheel = DrawTouch(in seen);
        Show(in seen);
        ColorDrum(in seen);
        ColorStick(in seen);
    }

    /// <summary>Hands without a job are seen only while they move the wheel.</summary>
    private static bool ShowsRimPoint(ref Seen seen)
    {
        // True only if the last movement bears the wheel's present time: at 12.5, one made at 12.4
        // no longer counts.
        var movesNow = seen.state.lastMovedWheelAtTime >= seen.now;
        var shows = seen.mode == XRHandMode.WheelMove ||
            (seen.mode == XRHandMode.None && (movesNow || seen.input?.lastHandIndexToEngageWheel == seen.index));
        // Menu hands, idle hands that are not shown and hands without a play state lose their hit
        // here. An idle hand that is shown is put right on the rim, at distance 0, and counts as
        // touching only while it moves the wheel.
        if (seen.playState is null || seen.mode == XRHandMode.UI || (seen.mode == XRHandMode.None && !shows))
            (seen.hit, seen.now) = (default, LongAfter);
        else if (seen.mode == XRHandMode.None)
            (seen.hit.distanceToWheel, seen.hit.isInWheel) = (0f, seen.input is not null && movesNow);
        // False for a Beat hand as well, though its hit is kept: the answer decides the colour,
        // while the hit decides what is visible.
        return shows;
    }

    /// <summary>Of the note that is nearest in time, of the two around now.</summary>
    private static float GetNextColor(PlayState? playState)
    {
        if (playState is not { ScoreState.noteData: { } notes }) return NoNote;
        var now = playState.CurrentTrackTick;
        var next = notes.GetNextNoteThatHasColorAfterIndex(notes.GetLastNoteIndexBeforeTick(now), 1, -1, -1);
        var before = notes.GetNextNoteThatHasColorAfterIndex(next, -1, -1, -1);
        // The middle between the two notes divides them: with ticks 100 and 200, the earlier one
        // counts at 140 and the later one from 150 on. Unless both exist, the later index is used.
        var isBeforeNearer = before >= 0 && next >= 0 && now < (notes.GetNote(before).tick + notes.GetNote(next).tick) / 2;
        // A negative index is treated as 0, which gives Blue; anything above gives Red.
        return Math.Max(notes.GetNoteColorIndex(isBeforeNearer ? before : next), 0) == 0 ? Blue : Red;
    }

    /// <summary>
    /// Must also run for an invalid hit, because this is what hides the parts left over from an
    /// earlier frame.
    /// </summary>
    private static void Show(in Seen seen)
    {
        var isValid = seen.hit.isValid;
        seen.hand.stickLineRenderer?.SceneObject.SetActive(isValid);
        if (seen.hand.externalVisuals.Alive() is not { } visuals) return;
        visuals.wheelTouchPointVisual.Alive()?.SceneObject.SetActive(isValid);
        visuals.touchPointVisual.Alive()?.SceneObject.SetActive(isValid);
        visuals.touchPointConnectionQuad.Alive()?.SceneObject.SetActive(isValid && seen.hit.isInWheel);
        visuals.topLineRenderer.Alive()?.SceneObject.SetActive(isValid);
        visuals.planeRenderer.Alive()?.SceneObject.SetActive(isValid);
    }

    private static void ColorDrum(in Seen seen)
    {
        if (!seen.hit.isValid || seen.hand.externalVisuals.Alive() is not { topLineRenderer: { } line, planeRenderer: { } plane }) return;
        // A negative distance lifts the line by that much, so -0.1 puts it at 0.1; at a positive
        // distance it stays at 0.
        line.Transform.LocalPosition = new Vector3(0f, -MathF.Min(seen.hit.distanceToWheel, 0f), 0f);
        var config = seen.settings.touchPlaneRenderingConfig;
        var (alpha, intensity) = config.GetAmounts(seen.hit.isInWheel, seen.now - seen.state.startedHitAtTime);
        var values = s_beatPlanePropertyBlock;
        values.SetFloat(_Alpha, alpha);
        values.SetFloat(_Intensity, intensity);
        values.SetFloat(_NoteColorIndex, seen.color);
        // The plane grows with the distance but keeps a least size: with a minimum of 0.02, a
        // distance of 0.3 gives 0.3 and -0.1 gives 0.02.
        values.SetFloat(_YSize, MathF.Max(config.bottomLineMinSize, seen.hit.distanceToWheel));
        plane.SetBlock(values);
        values.SetFloat(_YSize, config.topLineSize);
        line.SetBlock(values);
    }

    /// <summary>The stick flashes when it hits, and stays lit for as long as it touches.</summary>
    private void ColorStick(in Seen seen)
    {
        if (seen.hand.drumstickSkinnedMeshRenderer is not { } stick) return;
        var settings = seen.settings;
        var (alpha, brightness) = (settings.stickAlphaValue, settings.stickScreenBrightnessValue);
        var sinceHit = seen.now - seen.state.startedHitAtTime;
        if (sinceHit < settings.stickOffFadeTime || seen.hit.isInWheel)
        {
            // 0 leaves the light to the flash curves for as long as the stick touches. After that
            // it blends back to the resting values: with a fade time of 0.2, a hit 0.05 ago is a
            // quarter of the way there.
            var faded = seen.hit.isInWheel ? 0f : MathUtils.SafeRatio1(sinceHit, settings.stickOffFadeTime).Clamp01();
            alpha = MathUtils.LerpClamped(settings.stickFlashOnAlphaCurve?.Evaluate(sinceHit) ?? 0f, alpha, faded);
            brightness = MathUtils.LerpClamped(settings.stickFlashOnScreenBrightnessCurve?.Evaluate(sinceHit) ?? 0f, brightness, faded);
        }
        _stickPropertyBlock.SetFloat(_NoteColorIndex, seen.color);
        _stickPropertyBlock.SetFloat(_Alpha, alpha);
        _stickPropertyBlock.SetFloat(_ScreenBrightness, brightness);
        stick.SetBlock(_stickPropertyBlock);
    }
}

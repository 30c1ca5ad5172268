/*
 * Queues rectangles for the guides where the wheel stands: lines, beams in the colours of nearby
 * notes, scratch heat and, by debug option, spin and shake feedback. Each Draw method works from
 * one TrackCanvas and needs no result of the others. DrawWheelLines asks GetLineColor for a colour
 * per line, and DrawBeams asks GetBeamAmount how strongly each slot in view shows. Angles are in
 * degrees and become track units through -UnitsPerDegree, which mirrors them.
 */
namespace Zelk.Rendering;

/// <summary>What shows on the track where the wheel stands: lines, and beams of the colours that come next.</summary>
public static partial class TrackRenderer
{
    /// <summary>
    /// Seven lines, from -11.25 to 11.25 degrees. These steps are exact as floats, so rounding
    /// can't lose the last line in the loop test.
    /// </summary>
    private static void DrawWheelLines(in TrackCanvas canvas)
    {
        const float LineStep = 3.75f, LastLine = 11.25f, ThinnestLine = 1.6363635f;
        var settings = canvas.PlayState.Settings;
        // The quotient is the height of one final pixel in track units, so lines widen when the
        // final texture is small. The inner Max avoids a division by zero.
        var width = MathF.Max(ThinnestLine, (float)TrackRenderingState.TrackTextureHeight / Math.Max(canvas.State.FinalTrackTextureHeight, 1));
        var length = settings.TrackLinesLength / 100f * TrackRenderingState.TrackTextureHeight;
        var alpha = canvas.Alpha * settings.TrackLinesBrightness / 100f;
        for (var offset = -LastLine; offset <= LastLine; offset += LineStep)
        {
            var color = settings.EnableColoredTrackLines ? GetLineColor(canvas, offset) : Color.White;
            canvas.State.WheelLineInstances.Add(new Vector2(offset * -UnitsPerDegree - width * 0.5f, 0f), new Vector2(width, length),
                color.WithAlpha(alpha), canvas.Player);
        }
    }

    /// <summary>That of the wheel under the line; near a border it takes from the neighbour too.</summary>
    private static Color GetLineColor(in TrackCanvas canvas, float offset)
    {
        var inSlot = (canvas.Wheel.GetCurrentVisualAngleAroundWheelForOffset(offset) / SlotAngle).Repeat(1f) - 0.5f;
        var index = canvas.Wheel.GetColorForAngleOffset(offset);
        var neighbour = (index + Math.Sign(inSlot)).Repeat(2);
        // The mix begins 0.4 from the slot's middle and reaches one half at the border, where the
        // neighbour mixes just as much, so the colour doesn't jump there. At 0.45 the share is
        // 0.25.
        var share = 0.5f * ((MathF.Abs(inSlot) - 0.4f) / 0.1f).Clamp01();
        var color = Color.Lerp(canvas.GetColor(index, GameplayColorType.NoteAssistLines),
            canvas.GetColor(neighbour, GameplayColorType.NoteAssistLines), share);
        return Color.Lerp(Color.Lerp(color, canvas.SpinColor, canvas.Spin), canvas.ScratchColor, canvas.Scratch);
    }

    private static void DrawBeams(in TrackCanvas canvas)
    {
        const float Border = 0.75f;
        if (canvas.PlayState.PreviewState == PreviewState.Preview) return;
        var settings = canvas.PlayState.Settings;
        var length = settings.NoteBeamLength / 100f * TrackRenderingState.TrackTextureHeight;
        var brightness = settings.NoteBeamBrightness / 100f;
        var alpha = canvas.Alpha * (1f - Math.Abs(canvas.Wheel.spinnerDirection)) * (1f - canvas.Scratch);
        if (alpha <= 0f) return;
        var last = canvas.NoteData.GetLastNoteIndexBeforeTick(canvas.Now);
        // Starts one slot early, and the clamps below cut what lies outside the view. The loop
        // ends only when an offset reaches SlotAngle, so offsets have to grow with slot.
        var slot = (canvas.Wheel.GetCurrentVisualAngleAroundWheelForOffset(-SlotAngle) / SlotAngle).FloorToInt() - 1;
        for (; ; slot++)
        {
            var offset = canvas.Wheel.GetOffsetForCurrentVisualAngleAroundWheel(slot * SlotAngle);
            if (offset >= SlotAngle) return;
            // Border stays free on both sides, which parts neighbours by 1.5 degrees. A slot out
            // of view clamps to high equal to low and is skipped.
            var high = (offset + SlotAngle - Border).Clamp(-SlotAngle, SlotAngle);
            var low = (offset + Border).Clamp(-SlotAngle, SlotAngle);
            var index = slot.Repeat(2);
            var visible = high > low ? alpha * GetBeamAmount(canvas, last, index) : 0f;
            if (visible <= 0f) continue;
            canvas.State.WheelLineInstances.Add(new Vector2(low * -UnitsPerDegree, 0f), new Vector2((high - low) * -UnitsPerDegree, length),
                canvas.GetColor(index, GameplayColorType.NoteAssistBeam).WithAlpha(visible * brightness), canvas.Player);
        }
    }

    /// <summary>From a second before a note of the colour, until shortly after the last one.</summary>
    private static float GetBeamAmount(in TrackCanvas canvas, int last, int colorIndex)
    {
        var amount = 0f;
        var next = canvas.NoteData.GetNextNoteThatHasColorAfterIndex(last, 1, colorIndex, -1);
        if (next >= 0 && next < canvas.NoteData.noteCount)
        {
            var note = canvas.NoteData.GetNote(next);
            // Rises from 0 at one second ahead to 1 at half a second; 0.75 s gives 0.5. A
            // continuation keeps the beam full however far off it is.
            amount = note.IsSectionContinuation ? 1f : (((note.tick - canvas.Now).ToSecondsFloat() - 1f) * -2f).Clamp01();
        }
        var previous = canvas.NoteData.GetNextNoteThatHasColorAfterIndex(last + 1, -1, colorIndex, -1);
        // The past note's share falls from 1 to 0 in 0.3 s and is added: 0.15 s after one note and
        // 0.9 s before the next give 0.5 + 0.2 = 0.7.
        if (previous >= 0)
            amount += (((canvas.Now - canvas.NoteData.GetNote(previous).tick).ToSecondsFloat() - 0.3f) / -0.3f).Clamp01();
        return amount.Clamp01();
    }

    private static void DrawScratchHeat(in TrackCanvas canvas)
    {
        var heat = canvas.Wheel.heat;
        // In seconds of track: 0.025 up to heat 0.1, 0.05 at heat 0.3, and 0.075 from heat 0.5,
        // where the alpha below stops growing too.
        var length = (MathUtils.UnlerpClamped(0.1f, 0.5f, heat) * 0.05f + 0.025f).ToTrackTick();
        var color = canvas.ScratchColor.WithAlpha(canvas.Alpha * (heat / 0.5f).Clamp01() * 0.5f);
        canvas.State.WheelLineInstances.Add(
            new Vector2(-HalfSlot, canvas.GetY(canvas.Now)), new Vector2(SlotWidth, canvas.GetHeight(length)), color, canvas.Player);
    }

    private static void DrawSpinFeedback(in TrackCanvas canvas)
    {
        if (!DebugOptions.ShowWheelSpinFeedbackOnTrack) return;
        var since = canvas.Wheel.time - canvas.Wheel.lastSpunAtTime;
        // The sign of spinFeedbackAmount picks the side the bar grows to from the middle; its
        // height shrinks from 30 to 10 within 0.15 s of the spin.
        canvas.State.ColoredInstances.Add(Vector2.Zero,
            new Vector2(canvas.Wheel.spinFeedbackAmount * -HalfSlot, MathUtils.LerpClamped(30f, 10f, since / 0.15f)), Color.White, canvas.Player);
    }

    private static void DrawDebugWheelShake(in TrackCanvas canvas)
    {
        if (DebugOptions.ShowWheelShakeOnTrack && canvas.Wheel.IsShaking)
        {
            var green = canvas.Wheel.shakeCooldown > 0.15f ? 0.92f : 0.5f;
            canvas.State.ColoredInstances.Add(new Vector2(-HalfSlot, 0f), new Vector2(SlotWidth, TrackRenderingState.TrackTextureHeight),
                new Color(1f, green, 0f, canvas.Wheel.ShakeIntensity * 0.5f), canvas.Player);
        }
        if (DebugOptions.ShowWheelInputMethodDebug >= 0)
            canvas.Wheel.wheelInputMethods.GetElementOrDefault(DebugOptions.ShowWheelInputMethodDebug)?.DebugDisplay(canvas.PlayState);
    }
}

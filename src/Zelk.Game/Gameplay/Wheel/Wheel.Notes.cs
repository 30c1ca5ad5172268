namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>How far the wheel leans towards the player, in degrees.</summary>
    public static float Tilt => GameplayVariables.Instance.wheelCamAngle;

    public static Quaternion TiltRotation => Rotation.AngleAxis(Tilt, Vector3.UnitX);

    public static float GetAngleOfColumn(float column) => column * columnOffsetAngle;

    public static float GetAngleSpreadOfNote(Note note) =>
        note.IsWholeBarNote ? trackWidthAngle : note.Size * WedgeAngle;

    /// <summary>The middle of the first slot of a colour, in angles round the wheel.</summary>
    public static float GetSlotCenter(float colorIndex) => (colorIndex + 0.5f) * ColorAngle;

    public static float GetCenterAngleOfNote(this PlayState? playState, int noteIndex) =>
        GetCenterAngleOfNote(noteIndex, playState?.NoteData, playState?.ScoreState);

    public static float GetCenterAngleOfNote(int noteIndex, PlayableNoteData? noteData, ScoreState? scoreState)
    {
        var note = noteData?.GetNote(noteIndex) ?? default;
        if (note.IsWholeBarNote) return 0f;
        if (note.IsFreestyleSection && scoreState != null && noteData != null)
        {
            // A hold that the tutorial holds the track for goes on along its path.
            var pushedBackTo = scoreState.tutorialNoteStates.GetElementOrDefault(noteIndex).pushBackToTick;
            if (pushedBackTo != 0 && noteData.GetSectionForNote<FreestyleSection>(noteIndex) is { } hold)
                return GetAngleOfColumn(hold.GetMinMaxColumnForTick(pushedBackTo, false).center);
        }
        return GetAngleOfColumn(note.column);
    }

    /// <summary>
    /// The wheel angle that brings the colours of all notes of one moment under them, on average. It holds as well for
    /// every turn of a colour cycle more.
    /// </summary>
    public static float GetDesiredWheelAngleForNote(PlayState? playState, int noteIndex) =>
        GetDesiredWheelAngleForNote(playState, noteIndex, out _);

    public static float GetDesiredWheelAngleForNote(PlayState? playState, int noteIndex, out float wedgeOffset)
    {
        wedgeOffset = 0f;
        if (playState?.NoteData is not { } noteData) return 0f;

        var tick = noteData.GetNote(noteIndex).tick;
        float first = 0f, angles = 0f, colors = 0f;
        var count = 0;
        foreach (var i in noteData.GetNoteRangeAtTick(tick))
        {
            var color = noteData.GetNoteColorIndex(i);
            if (color < 0 || !noteData.GetNote(i).tick.IsWithinCloseNoteRange(tick)) continue;
            var angle = playState.GetCenterAngleOfNote(i) - GetSlotCenter(color);
            if (count++ == 0) first = angle;
            // Taken from the first one, since two near the end of a cycle would average to the other colour.
            angles += WrapToColorCycle(angle - first);
            colors += color + 0.5f;
        }
        if (count == 0) return 0f;
        wedgeOffset = colors / count * ColorAngle;
        return WrapToColorCycle(first + angles / count);
    }

    /// <summary>Whether a wheel at that angle shows the colour under the note's middle.</summary>
    public static bool IsWheelAngleValidForNoteAtAngleWithColorIndex(
        float wheelAngle, float noteAngle, int colorIndex) =>
        MathF.Abs(WrapToColorCycle(GetSlotCenter(colorIndex) + wheelAngle - noteAngle)) < ColorAngle / 2f;

    /// <summary>Into 0 to 360.</summary>
    public static float WrapToCircle(float angle) => angle.Repeat(360f);

    /// <summary>Into -180 to 180, the upper end included.</summary>
    public static float WrapToHalfCircle(float angle)
    {
        var wrapped = angle.Repeat(360f);
        return wrapped > 180f ? wrapped - 360f : wrapped;
    }

    /// <summary>Into -15 to 15, the upper end included: how far the colours are from lying as they should.</summary>
    public static float WrapToColorCycle(float angle)
    {
        var wrapped = angle.Repeat(ColorCycleAngle);
        return wrapped > ColorAngle ? wrapped - ColorCycleAngle : wrapped;
    }
}

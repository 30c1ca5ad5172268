/*
 * Shows the arrow for spinner notes as the last drawing step of UpdateTutorialNote, because it
 * reads the alpha that Fade has set. Progress, alpha and colour index reach the shader through one
 * property block, refilled in each frame.
 */
namespace Zelk.Rendering;

/// <summary>An arrow round the rim shows where a spin goes, in its own colour.</summary>
public sealed partial class TutorialNoteVisual
{
    private static readonly int ProgressId = ShaderIds.Of("_Progress");
    private static readonly int AlphaId = ShaderIds.Of("_Alpha");
    private static readonly int NoteColorIndexId = ShaderIds.Of("_NoteColorIndex");

    [NotStored] private readonly PropertyBlock _arrowBlock = new();

    /// <summary>It lies on the wheel, wherever the words are.</summary>
    private void UpdateSpinArrow(Note note, float scale)
    {
        const float SweepsPerSecond = 1.1f;
        if (!spinArrow.IsAlive()) return;
        var alpha = canvasGroup.Alive()?.Alpha ?? 1f;
        spinArrow.Enabled = note.IsSpinner && !IsWaiting && alpha > 0f && scale > 0f;
        if (!spinArrow.Enabled) return;
        var (wheel, tilt) = (Transform.Parent!, Wheel.TiltRotation);
        // The wheel's centre lies one unit below its top along the tilted axis.
        spinArrow.Transform.SetPose(
            wheel.PointToWorld(Vector3.Transform(-Vector3.UnitY, tilt)), wheel.Rotation * tilt);
        // The sign mirrors the arrow for the other direction. A scale of 0 has already returned
        // above, so the division holds.
        spinArrow.Transform.LocalScale = new Vector3(note.SpinDirection, 1f, 1f) / scale;
        // Wraps at 1: after 2 s the value is 2.2, so progress is 0.2.
        _arrowBlock.SetFloat(ProgressId, ((float)Clock.UnscaledTime * SweepsPerSecond).Repeat(1f));
        _arrowBlock.SetFloat(AlphaId, alpha);
        _arrowBlock.SetFloat(NoteColorIndexId, (int)(note.SpinDirection < 0 ? NoteColorType.SpinRight : NoteColorType.SpinLeft));
        spinArrow.SetBlock(_arrowBlock);
        spinArrow.RenderingLayerMask = 1;
    }
}

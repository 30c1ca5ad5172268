/*
 * Measures how far aside and how high prompts may go before they leave the screen.
 * UpdateTutorialNote asks GetLayoutSizingOptions in each frame and hands the answer to PlaceBox.
 * One result is kept in static fields that all prompts share, and MakeLayoutSizingOptions replaces
 * it when the key differs.
 */
namespace Zelk.Rendering;

/// <summary>How much room the screen leaves for prompts.</summary>
public sealed partial class TutorialNoteVisual
{
    private static (int Projection, Vector2 Screen, bool IsPortrait, bool IsMultiplayer)? _screenChangeChecker;
    private static LayoutSizingOptions _currentLayoutSizingOptions;

    /// <summary>
    /// No key equals null, so the first call after a reset measures again.
    /// </summary>
    static TutorialNoteVisual() => StaticState.OnReset(static () => _screenChangeChecker = null);

    /// <summary>In the prompt's own units, from the top of the wheel.</summary>
    public readonly record struct LayoutSizingOptions(
        float PreferredMinEdge, float MaxAllowedEdge, float DefaultYPos, float MaxAllowedYPos);

    /// <summary>Worked out anew when the screen or the lens has changed.</summary>
    public static LayoutSizingOptions GetLayoutSizingOptions(float scale, bool isMultiplayer)
    {
        var screen = (MainCamera.GameplayProjectionMatrixChangeCount, Game.ScreenDimensions, IsPortrait, isMultiplayer);
        if (_screenChangeChecker != screen)
        {
            _screenChangeChecker = screen;
            _currentLayoutSizingOptions = MakeLayoutSizingOptions(scale, isMultiplayer);
        }
        return _currentLayoutSizingOptions;
    }

    private static LayoutSizingOptions MakeLayoutSizingOptions(float scale, bool isMultiplayer)
    {
        const float Margin = 50f, WidestEdge = 1.5f, SharedWidth = 0.85f, SharedHeight = 0.72f, RoomForOne = 150f;
        // Avoids the divisions by scale below.
        if (scale == 0f) return new LayoutSizingOptions(0f, -Margin, 0f, 0f);
        var wheel = GameplayVariables.Instance.wheelPositionFromCamera;
        var projection = MainCamera.CurrentGameplayProjectionMatrix;
        var aside = projection * new Vector4(1f, wheel.Y, wheel.Z, 1f);
        // W / X is the sideways distance at which the screen ends at the wheel's depth. With 1.25
        // and a scale of 0.002 the edge is 625 - 50 = 575.
        var edge = MathF.Min(aside.X == 0f ? 1f : MathF.Abs(aside.W / aside.X), WidestEdge) / scale - Margin;
        var up = Vector3.Distance(wheel, GetTopOfScreen(projection, wheel.Z));
        if (isMultiplayer) (edge, up) = (MathF.Min(edge, SharedWidth / scale - Margin), MathF.Min(up, SharedHeight));
        var highest = up / scale;
        return new LayoutSizingOptions(
            0.45f / scale, edge, MathF.Min((IsPortrait ? 0.8f : 0.075f) / scale, highest - RoomForOne), highest);
    }

    /// <summary>Where the upper edge of the screen lies at that depth.</summary>
    private static Vector3 GetTopOfScreen(in Mat4 projection, float depth)
    {
        var toView = projection.Inverse;
        var from = toView.MultiplyPoint(new Vector3(0f, 1f, -1f));
        var direction = Rotation.Normalize(toView.MultiplyPoint(Vector3.UnitY + Vector3.UnitZ) - from);
        (from.Z, direction.Z) = (-from.Z, -direction.Z);
        // The ray must run away from the camera, whichever way the projection orders depth. A ray
        // with almost no depth would divide by nearly zero, so its start is returned.
        if (direction.Z < 0f) direction = -direction;
        return direction.Z < 1e-6f ? from : from + direction * ((depth - from.Z) / direction.Z);
    }
}

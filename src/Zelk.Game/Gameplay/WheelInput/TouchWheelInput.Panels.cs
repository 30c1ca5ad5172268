namespace Zelk.Gameplay;

/// <summary>Which part of the screen belongs to what. Rectangles are in pixels from the lower left corner.</summary>
public sealed partial class TouchWheelInput
{
    private const float PauseSize = 0.1f;
    private const float PauseMargin = 0.02f;

    /// <summary>The strip at the top that names the song, as a part of the screen's width.</summary>
    private const float TrackInfoHeight = 110f / 1080f;

    /// <summary>Out of reach where a play cannot be paused this way.</summary>
    public static Rect GetPauseRect(PlayState playState)
    {
        var screen = Window.Size;
        if (playState.IsInPracticeMode || playState.IsPreview) return new Rect(screen.x + 200, screen.y + 200, 0, 0);
        var shorter = Math.Min(screen.x, screen.y);
        var corner = Window.SafeArea.Max - new Vector2((PauseSize + PauseMargin) * shorter);
        return new Rect(corner.X, corner.Y, PauseSize * shorter, PauseSize * shorter);
    }

    /// <summary>The part for beats and the part for the wheel, and in which direction the first one fades.</summary>
    public static (Rect beat, Rect wheel, Vector2 direction) GetPanels(PlayState playState)
    {
        var safe = Window.SafeArea;
        var settings = playState.Settings;
        var isUpright = Window.Size.y > Window.Size.x;
        if (isUpright && settings.ShowsTrackInfo) safe.height -= TrackInfoHeight * Window.Size.x;
        var size = isUpright ? settings.BeatTouchOffsetPortrait : settings.BeatTouchOffsetLandscape;
        // Elsewhere than on phones the player may do without a part for beats.
        if ((size == 0 && !ZelkGame.IsMobile) || !playState.HasBeatsForActiveSection())
            return (default, safe, Vector2.UnitX);
        return isUpright ? SplitUpright(safe, settings) : SplitLying(safe, settings);
    }

    /// <summary>Where a point beside the wheel, in units of the wheel, is seen.</summary>
    public static Vector2 GetScreenPointFromWheelContainerPos(Vector3 position)
    {
        var tuning = GameplayVariables.Instance;
        var fromCamera = position + tuning.wheelPositionFromCamera;
        var size = new Vector2(Window.Size.x, Window.Size.y);
        var lens = MainCamera.GameplayProjectionMatrixChangeCount > 0
            ? MainCamera.CurrentGameplayProjectionMatrix
            : Mat4.Perspective(tuning.GetFov(), size.X / size.Y, near: 0.1f, far: 100f);
        var seen = lens * new Vector4(fromCamera.X, fromCamera.Y, -fromCamera.Z, 1f);
        return size / 2f * (Vector2.One + new Vector2(seen.X, seen.Y) / seen.W);
    }

    private static (Rect, Rect, Vector2) SplitUpright(Rect safe, PlaySettings settings)
    {
        var tuning = GameplayInputSettings.Instance.wheelSettings;
        var isBelow = settings.BeatTouchPositionPortrait != 0;
        var border = GetScreenPointFromWheelContainerPos(
            new(0f, isBelow ? tuning.wheelBelowOffset : tuning.wheelAboveOffset, 0f)).Y;
        var least = tuning.minimumBeatSize * safe.width;
        var share = settings.BeatTouchOffsetPortrait / 100f;
        if (isBelow)
        {
            var height = least + share * (border - safe.Min.Y - least);
            return (
                safe with { height = height }, safe with { y = safe.y + height, height = safe.height - height },
                Vector2.UnitY);
        }
        var above = least + share * (safe.Max.Y - border - least);
        return (
            safe with { y = safe.Max.Y - above, height = above }, safe with { height = safe.height - above },
            -Vector2.UnitY);
    }

    private static (Rect, Rect, Vector2) SplitLying(Rect safe, PlaySettings settings)
    {
        var tuning = GameplayInputSettings.Instance.wheelSettings;
        var border = GetScreenPointFromWheelContainerPos(new(-MathF.Abs(tuning.wheelHorizontalOffset), 0f, 0f)).X;
        var least = tuning.minimumBeatSize * safe.height;
        var width = least + settings.BeatTouchOffsetLandscape / 100f * (border - safe.Min.X - least);
        return settings.BeatTouchPositionLandscape != 0
            ? (
                safe with { x = safe.Max.X - width, width = width }, safe with { width = safe.width - width },
                -Vector2.UnitX)
            : (
                safe with { width = width }, safe with { x = safe.x + width, width = safe.width - width },
                Vector2.UnitX);
    }

    /// <summary>A finger on the wheel's edge takes it along.</summary>
    private static float GetDegreesPerPixel()
    {
        var edge = new Vector3(MathF.Sin(Wheel.ColorAngle * MathUtils.DegreesToRadians), 0f, 0f);
        return Wheel.ColorAngle / (GetScreenPointFromWheelContainerPos(edge).X - Window.Size.x / 2f);
    }
}

/*
 * Draws the beat panel, the wheel panel and the pause button, with marks where fingers touch the
 * panels. The static UpdateVisuals finds the touch method of the play and passes the container's
 * renderers to the private one, which switches them on or off and then fills a property block for
 * each. The strength of the panels is the product of alphaState, which eases in and out with
 * IsShown, and a fade that follows the last direct touch. Finger lists and pause touch are shared
 * with the input code, so the picture is as recent as the last input calculation.
 */
namespace Zelk.Gameplay;

/// <summary>Shows where the screen takes touches, and the fingers on it, while the player plays that way.</summary>
public sealed partial class TouchWheelInput
{
    private const float ShownAfterTouch = 5f;
    private static readonly int QuadPositionId = ShaderIds.Of("_QuadPosition");
    private static readonly int CutoutPositionId = ShaderIds.Of("_CutoutPosition");
    private static readonly int GradientDirectionId = ShaderIds.Of("_GradientDirection");
    private static readonly int AlphaId = ShaderIds.Of("_Alpha");
    private static readonly int PressedAmountId = ShaderIds.Of("_PressedAmount");
    private static readonly int[] TouchIds = [ShaderIds.Of("_Touch1"), ShaderIds.Of("_Touch2")];

    /// <summary>
    /// Shared by the three quads, so it is cleared before each filling; values of the previous quad
    /// would otherwise remain in it.
    /// </summary>
    private readonly PropertyBlock _values = new();
    /// <summary>
    /// Each panel has as many places as there are TouchIds, because ShowPanel uses one index for
    /// both.
    /// </summary>
    private readonly ShownFinger[] _shownOnBeats = [new(), new()];
    private readonly ShownFinger[] _shownOnWheel = [new(), new()];
    private float alphaState;

    public static void UpdateVisuals(PlayState playState)
    {
        // Without the quad for beats nothing is updated, while the other two quads may be missing.
        if (playState.Container.Alive() is not { beatTouchesVisualQuad: { } beats } container) return;
        playState.wheelState.wheelInputMethods.touchInputMethod.UpdateVisuals(
            playState, beats, container.wheelTouchesVisualQuad, container.pauseButtonVisualQuad);
    }

    private void UpdateVisuals(PlayState playState, Renderer beats, Renderer? wheel, Renderer? pause)
    {
        const float FadesPerSecond = 2f;
        // Takes half a second from hidden to shown or back. Unscaled time keeps it going when the
        // game's time is slowed.
        alphaState = MathUtils.MoveTowards(
            alphaState, IsShown(playState) ? 1f : 0f, FadesPerSecond * Clock.UnscaledDelta);
        var isExplained = playState.IsPreview && IsExplained(playState);
        // Full until 4.5 s after the last direct touch, then down to 0 at 5 s: at 4.75 s it is
        // 0.25 * 2 = 0.5.
        var fade = isExplained ? 1f : ((ShownAfterTouch - playState.wheelState.TimeSinceDirectTouch) * 2f).Clamp01();
        var areas = GetPanels(playState);
        // These switches have to stand before the early returns, or a renderer that has faded out
        // would stay on. The pause button does not depend on fade, so it remains when the panels
        // are gone.
        beats.Enabled = alphaState * fade > 0f && areas.beat.width > 0f;
        if (wheel != null) wheel.Enabled = alphaState * fade > 0f;
        if (pause != null) pause.Enabled = alphaState > 0f;
        if (alphaState <= 0f) return;

        var pauseRect = GetPauseRect(playState);
        if (pause != null) ShowPause(pause, pauseRect);
        if (fade <= 0f) return;
        var (beatArea, wheelArea) = (Shrink(areas.beat, areas.direction), Shrink(areas.wheel, -areas.direction));
        // Lights up the panels at the start of a track: 0.7 until second 1, 0.35 at second 2 and 0
        // from second 3 on.
        var glow = isExplained ? 0.3f : 0.7f * (1f - ((playState.currentTrackTime - 1f) / 2f).Clamp01());
        var (dt, settings) = (playState.wheelState.deltaTime, playState.Settings);
        ShowPanel(beats, beatArea, areas.direction, settings.BeatTouchOpacity, currentBeatTouches, _shownOnBeats);
        if (wheel != null)
            ShowPanel(
                wheel, wheelArea, -areas.direction, settings.WheelTouchOpacity, currentDraggingTouches, _shownOnWheel);

        void ShowPanel(
            Renderer panel, Rect rect, Vector2 direction, int opacity, List<Touch> touches, ShownFinger[] shown)
        {
            // FollowFingers has to run before the loop below, since it also moves the marks that
            // the loop hands over.
            var pressed = Math.Max(glow, FollowFingers(touches, shown, rect, dt));
            _values.Clear();
            _values.SetVector(QuadPositionId, GetPlaceOnScreen(rect));
            _values.SetVector(GradientDirectionId, new(direction, 0f, 0f));
            // The button's middle as seen from this panel. Where pausing is off, GetPauseRect
            // answers a place 200 pixels beyond the screen, so this point falls outside the panel.
            _values.SetVector(CutoutPositionId, new(GetPlaceIn(rect, pauseRect.Center), 0f, 0f));
            _values.SetFloat(AlphaId, opacity / 100f * alphaState * fade);
            _values.SetFloat(PressedAmountId, pressed);
            for (var i = 0; i < shown.Length; i++)
                _values.SetVector(TouchIds[i], new(shown[i].Position, shown[i].pressedAmount, 0f));
            panel.SetBlock(_values);
        }
    }

    /// <summary>In the settings: a finger plays the preview, or the player decides how the screen is shared.</summary>
    private static bool IsExplained(PlayState preview) => preview.AllowUserControl
        ? ZuCustomiseMenu.Instance is { CurrentPracticeMode: not ZuCustomiseMenu.PracticeModeState.Regular }
        : TouchPanelLayoutMenu.IsOpen;

    /// <summary>Elsewhere than on phones only for a while after a finger was on the screen.</summary>
    private bool IsShown(PlayState playState)
    {
        if (playState.SetupParameters.isXR) return false;
        // As long as the preview is smaller than the screen they would lie beside it.
        if (playState.IsPreview)
            return playState.PreviewState == PreviewState.CustomisePreview && ZuCustomiseMenu.Instance is { ShowsPreviewAsInPlay: true } &&
                (playState.AllowUserControl || TouchPanelLayoutMenu.IsOpen);
        return IsEnabled && playState.playStateStatus == PlayStateStatus.Playing && GameStates.PlayingTrack.IsActive() &&
            (ZelkGame.IsMobile || playState.wheelState.TimeSinceDirectTouch <= ShownAfterTouch);
    }

    private void ShowPause(Renderer button, Rect rect)
    {
        // The ID outlasts the frame in which the finger is lifted, because the ended touch is
        // still in the list then and StartTouches has to match it.
        if (!TryFind(_touchesThisFrame, currentPauseTouchID, out _)) currentPauseTouchID = NoTouch;
        _values.Clear();
        _values.SetVector(QuadPositionId, GetPlaceOnScreen(rect));
        _values.SetFloat(AlphaId, alphaState);
        _values.SetFloat(PressedAmountId, currentPauseTouchID == NoTouch ? 0f : 1f);
        button.SetBlock(_values);
    }

    /// <summary>Answers how strongly the panel is pressed.</summary>
    private static float FollowFingers(List<Touch> touches, ShownFinger[] shown, Rect rect, float dt)
    {
        const float PressesPerSecond = 30f, LeftAfterFrame = 0.9f, Gone = 0.001f;
        // Fingers beyond the number of places get no mark, though they still count as input.
        for (var i = 0; i < Math.Min(touches.Count, shown.Length); i++)
        {
            var finger = FindPlace(shown, touches[i].id);
            (finger.touchID, finger.lastUsedFrame) = (touches[i].id, Clock.Frame);
            finger.Position = GetPlaceIn(rect, touches[i].position);
            // Rises from 0 to 1 in 1/30 s, which is two frames at 60 per second.
            finger.pressedAmount = MathUtils.MoveTowards(finger.pressedAmount, 1f, PressesPerSecond * dt);
        }
        var pressed = 0f;
        foreach (var finger in shown)
        {
            // A place without this frame's stamp has lost its finger. It keeps its position, so
            // the mark fades where the finger left.
            if (finger.lastUsedFrame != Clock.Frame)
            {
                finger.touchID = NoTouch;
                // The power makes the decay independent of the frame rate: one frame of 1/30 s
                // gives 0.81, as do two of 1/60 s with 0.9 each. Multiplying alone would not
                // arrive at 0, hence the cut, reached after about 66 frames at 60 per second.
                finger.pressedAmount *= MathF.Pow(LeftAfterFrame, dt * 60f);
                if (finger.pressedAmount <= Gone) finger.pressedAmount = 0f;
            }
            pressed = Math.Max(pressed, finger.pressedAmount);
        }
        return pressed;
    }

    /// <summary>That of the same finger, or the one that was free for longest.</summary>
    private static ShownFinger FindPlace(ShownFinger[] shown, int touchID)
    {
        var place = shown[0];
        foreach (var finger in shown)
        {
            if (finger.touchID == touchID) return finger;
            // A place taken earlier in this frame has the newest stamp, so a second new finger
            // gets the other one.
            if (finger.lastUsedFrame < place.lastUsedFrame) place = finger;
        }
        return place;
    }

    /// <summary>Leaves a margin, half as wide towards the other panel.</summary>
    private static Rect Shrink(Rect rect, Vector2 towardsOther)
    {
        // With a shorter side of 1000 pixels, margin is 10 and reach 5. Towards +X the left edge
        // moves in by 10 and the width shrinks by 15, which leaves 5 on the right; towards -X the
        // left edge moves in by 5.
        var margin = PauseMargin * Math.Min(Window.Size.x, Window.Size.y) / 2f;
        var reach = towardsOther * (margin / 2f);
        return new Rect(
            rect.x + margin + Math.Min(reach.X, 0f), rect.y + margin + Math.Min(reach.Y, 0f),
            rect.width - 2f * margin + MathF.Abs(reach.X), rect.height - 2f * margin + MathF.Abs(reach.Y));
    }

    /// <summary>
    /// The middle is 0 and the edges are at -0.5 and 0.5: x = 200 between 100 and 500 gives 0.25 -
    /// 0.5 = -0.25. An empty beat area has a negative size after Shrink, so the divisor is kept at
    /// 1 or more.
    /// </summary>
    private static Vector2 GetPlaceIn(Rect rect, Vector2 point) =>
        (point - rect.Min) / Vector2.Max(new(rect.width, rect.height), Vector2.One) - new Vector2(0.5f);

    /// <summary>Middle and size as parts of the screen.</summary>
    private static Vector4 GetPlaceOnScreen(Rect rect)
    {
        float width = Window.Size.x, height = Window.Size.y;
        return new(rect.Center.X / width, rect.Center.Y / height, rect.width / width, rect.height / height);
    }

    private sealed class ShownFinger
    {
        public float pressedAmount;

        /// <summary>From the middle of the panel, in its sizes.</summary>
        public Vector2 Position;
        /// <summary>
        /// Compared with Clock.Frame to tell held places from fading ones.
        /// </summary>
        public int lastUsedFrame;
        public int touchID = NoTouch;
    }
}

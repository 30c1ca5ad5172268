/*
 * Brings the menu cursor, the rays and the sticks of the hands up to date with the hand that
 * points and the current play. UpdateVisuals places the cursor first, because its owner is then
 * treated as a menu hand whatever its job at the wheel. Each hand next gets its stick and its ray,
 * and the wheel's animator learns last whether any hand holds it.
 */
namespace Zelk.XR;

/// <summary>What the player sees of the hands, after everything has moved.</summary>
public sealed partial class XRPlayerRig
{
    /// <summary>In metres, for a ray that meets nothing.</summary>
    private const float LongestRay = 2.5f;

    private static readonly int _Alpha = ShaderIds.Of("_Alpha");

    private void UpdateVisuals()
    {
        var playState = ActivePlayState;
        if (tutorialVisuals.IsAlive()) tutorialVisuals.UpdateTutorial(playState);
        var pointing = ActiveHand;
        var cursorOwner = PlaceCursor(pointing) ? pointing : null;
        var isHeld = false;
        for (var i = 0; i < hands.Length; i++)
        {
            var hand = hands[i];
            var mode = GetExpectedHandMode(i, playState);
            var alpha = hand == pointing ? 1f : GetRayAlpha(hand.engageRaycast);
            // A hand with a job at the wheel shows no ray, unless it owns the cursor.
            if (mode != XRHandMode.UI)
            {
                if (hand == cursorOwner) mode = XRHandMode.UI;
                else alpha = 0f;
            }
            UpdateStickVisuals(playState, hand, i, mode, out var isTouchingWheel);
            // Uses the mode as changed above, so the owner of the cursor never counts as holding
            // the wheel.
            isHeld |= mode == XRHandMode.WheelMove && isTouchingWheel;
            ShowRay(hand, pointing is null ? 0f : alpha);
        }
        wheelTouchGridAnimator.UseUnscaledTime = playState is null or { UseUnscaledDeltaTime: true };
        wheelTouchGridAnimator.SetBoolIfNeeded(Wheel.Hashes.Held, isHeld);
    }

    /// <summary>A hand that begins to move shows its ray at a quarter first.</summary>
    private static float GetRayAlpha(float engaged)
    {
        // Rises from 0 at -0.25 to 0.25 at 0; the next line adds the rest, so 0.5 gives 0.625 and
        // 1 gives 1.
        var faint = 0.25f * (4f * (engaged + 0.25f)).Clamp01();
        return faint + engaged.Clamp01() * (1f - faint);
    }

    private static void ShowRay(XRHand hand, float alpha)
    {
        if (!hand.lineRenderer.IsAlive()) return;
        hand.lineRenderer.Enabled = alpha > 0f;
        hand.lineRenderer.SetMaterialValue(_Alpha, new Vector4(alpha));
        var ray = hand.lineRenderer.Transform;
        // The line is drawn in local units: 3 in the world at a scale of 2 makes 1.5.
        var length = hand.rayResult.IsValid ? Vector3.Distance(ray.Position, hand.rayResult.Position) / ray.WorldScale.Z : LongestRay;
        hand.lineRenderer.SetPosition(1, new Vector3(0f, 0f, length));
    }

    private bool PlaceCursor(XRHand? pointing)
    {
        if (!VRCursor.IsAlive()) return false;
        // Without a ring there is no cursor, and the hand keeps its job.
        var isShown = pointing is { rayResult.IsValid: true } && VRCursor.Get<SlantedRectangle>() is not null;
        VRCursor.SceneObject.SetActive(isShown);
        if (!isShown) return false;
        VRCursor.SetPose(pointing!.rayResult.Position, Rotation.Look(pointing.rayResult.Normal, (VRCursor.Parent ?? VRCursor).Up));
        var ring = VRCursor.Get<SlantedRectangle>()!;
        var isPressed = pointing.device is { Trigger.IsPressed: true };
        (ring.OuterOffset, ring.InnerRadiusFillAmount) = isPressed ? (-0.1f, 1f) : (0f, 0f);
        return true;
    }
}

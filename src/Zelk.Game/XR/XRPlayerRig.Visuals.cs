/*
 * Draws the cursor and the rays from the hits and the active hand that OnUpdate has settled, so it
 * has to run after it. ShowCursor returns the hand that owns the cursor, and ShowRay lets that
 * hand have a ray even where its mode is not for menus.
 */
namespace Zelk.XR;

/// <summary>What the player sees of the hands.</summary>
public sealed partial class XRPlayerRig
{
    /// <summary>In metres, for a ray that meets nothing.</summary>
    private const float LongestRay = 2.5f;
    private const float FaintRay = 0.25f;

    private static readonly int Alpha = ShaderIds.Of("_Alpha");

    private void UpdateVisuals()
    {
        var playState = ActivePlayState;
        tutorialVisuals.Alive()?.UpdateTutorial(playState);
        var owner = ShowCursor();
        for (var i = 0; i < hands.Length; i++)
            ShowRay(hands[i], GetExpectedHandMode(i, playState) is XRHandMode.UI || hands[i] == owner);
    }

    private void UpdateActiveRayEffects()
    {
    }

    /// <returns>The hand that points at something.</returns>
    private XRHand? ShowCursor()
    {
        var owner = ActiveHand is { rayResult.IsValid: true } hand ? hand : null;
        if (!VRCursor.IsAlive() || VRCursor.Get<SlantedRectangle>() is not { } ring) return null;
        if (owner is not null)
        {
            // The parent's up is preferred, as the cursor's own would feed its last rotation into
            // the next.
            VRCursor.SetPose(owner.rayResult.Position, Rotation.Look(owner.rayResult.Normal, (VRCursor.Parent ?? VRCursor).Up));
            var isPressed = owner.device?.Trigger.IsPressed ?? false;
            (ring.OuterOffset, ring.InnerRadiusFillAmount) = isPressed ? (-0.1f, 1f) : (0f, 0f);
        }
        VRCursor.SceneObject.SetActive(owner is not null);
        return owner;
    }

    /// <summary>A ray fades in before the hand points, and is bright once it does.</summary>
    private void ShowRay(XRHand hand, bool canPoint)
    {
        if (!hand.lineRenderer.IsAlive()) return;
        var engaged = hand.engageRaycast;
        // Gives 0 with engaged at -0.25 and 0.25 with engaged at 0. The next line closes the rest
        // of the way: at 0.5 it makes 0.25 + 0.5 * 0.75 = 0.625, and at 1 full brightness.
        var alpha = FaintRay * Numbers.Clamp01(4f * (engaged + 0.25f));
        alpha += Numbers.Clamp01(engaged) * (1f - alpha);
        if (hand == ActiveHand) alpha = 1f;
        if (!canPoint) alpha = 0f;
        // The line is set in the hand's own space, so a distance in the world is divided by the
        // hand's scale.
        var length = hand.rayResult.IsValid ? Vector3.Distance(hand.Transform.Position, hand.rayResult.Position) / hand.Transform.WorldScale.Z : LongestRay;
        hand.lineRenderer.SetPosition(1, new Vector3(0f, 0f, length));
        hand.lineRenderer.Enabled = alpha > 0f && ActiveHand is not null;
        hand.lineRenderer.Material?.SetFloat(Alpha, alpha);
    }
}

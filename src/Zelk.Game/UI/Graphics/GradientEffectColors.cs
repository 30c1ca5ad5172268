/*
 * Carries four corner colours together, as GradientMeshEffect.ApplyColors takes them.
 */
namespace Zelk.UI;

public record struct GradientEffectColors(Color colorBottomLeft, Color colorBottomRight, Color colorTopLeft, Color colorTopRight);

/*
 * Tints one sprite with the player's colour for a single slot, and follows its changes.
 */
namespace Zelk.Rendering;

public sealed class ApplyGameplayColorToSpriteRenderer : SingleColourFollower
{
    public SpriteMesh? spriteRenderer;

    protected override void ApplyColor(GameplayColorBlend blend)
    {
        if (spriteRenderer.IsAlive()) spriteRenderer.ColorTint = blend.GetColor(colorType);
    }
}

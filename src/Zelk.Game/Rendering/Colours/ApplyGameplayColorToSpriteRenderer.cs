namespace Zelk.Rendering;

public sealed class ApplyGameplayColorToSpriteRenderer : ColourFollower
{
    public SpriteMesh? spriteRenderer;
    public string colorTypeString = "";
    public GameplayColorType colorType;

    protected override void OnCreated()
    {
        colorType = colorTypeString.AsEnum(GameplayColorType.EditorColor);
        base.OnCreated();
    }

    protected override void ApplyColor(GameplayColorBlend blend)
    {
        if (spriteRenderer.IsAlive()) spriteRenderer.ColorTint = blend.GetColor(colorType);
    }
}

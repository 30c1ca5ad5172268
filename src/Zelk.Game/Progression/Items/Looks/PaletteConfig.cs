/*
 * Holds the colours, background and highlight settings of one menu palette as plain values, so it
 * has no assets to list for loading.
 */
namespace GameSystems.ItemConfig;

/// <summary>The colours of the menus, and the world behind them.</summary>
[StoredType("PaletteConfig")]
public sealed class PaletteConfig : IdentifiableConfigBase
{
    public static readonly Vector3 MenuPaletteHighlightBackOffsetDefault = new(0.05f, -0.05f, 0.1f);

    public Color[] menuColours = [];
    public BackgroundId menuBackground;
    public Color highlightColor;
    /// <summary>
    /// Starts at the shared default, which stays in force unless a palette brings its own.
    /// </summary>
    public Vector3 highlightBackOffset = MenuPaletteHighlightBackOffsetDefault;
    public float grabDesaturation;

    public override void GetReferences(List<AssetReference> references)
    {
    }

    public override IUnlockable GenerateUnlockable() => new UnlockableMenuPalette { ConfigId = new(id) };
}

namespace Brenko.Engine;

/// <summary>The materials of graphics that name none.</summary>
public static class UiMaterials
{
    static UiMaterials() => StaticState.OnReset(static () => Image = Text = null);

    /// <summary>Texture times colour.</summary>
    public static Material? Image { get; set; }

    /// <summary>Letters from distance fields.</summary>
    public static Material? Text { get; set; }
}

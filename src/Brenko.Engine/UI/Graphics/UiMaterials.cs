namespace Brenko.Engine;

/// <summary>The materials of graphics that name none.</summary>
public static class UiMaterials
{
    static UiMaterials() => StaticState.OnReset(static () => Image = Text = null);

    /// <summary>Texture times colour.</summary>
    public static Material? Image { get => field ??= Load("ui/image"); set; }

    /// <summary>Letters from distance fields.</summary>
    public static Material? Text { get => field ??= Load("ui/text"); set; }

    private static Material? Load(string shader) =>
        ContentStore.Load<Shader>("shaders", shader) is { } found ? new Material(found) : null;
}

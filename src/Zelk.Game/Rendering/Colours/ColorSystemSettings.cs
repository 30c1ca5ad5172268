namespace Zelk.Rendering;

[StoredType("ColorSystemSettings")]
public partial class ColorSystemSettings : GameSettings
{
    public NoteColorType defaultEditorColorType;

    /// <summary>Copied for each kind of note colour and each profile.</summary>
    public GameplayColorBlender? baseGameplayColorBlender;
    public NoteRenderingPropertiesConfig? noteRenderingProperties;
    public SpinMeshSettings spinMeshSettings = new();

    /// <summary>By the beginning of the names of particle systems. The first one is for all others.</summary>
    public ParticleGradient[] particleGradients = [];

    /// <summary>Of the interface. The first one is the default.</summary>
    public ColorPalette[] ColorPalettes = [];
    public ColorPalette? whitePalette;
    public ColorPalette? accuracyPalette;

    public struct ParticleGradient
    {
        public string name;
        public GameplayColorGradient? gradient;
    }
}

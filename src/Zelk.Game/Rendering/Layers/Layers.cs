/*
 * Builds the table of drawing layers while the static fields are initialised: each constructor
 * takes the current length of Known as its Index and then adds itself. Mask, the conversion to int
 * and NameToLayer all rest on that number or on the field's name.
 */
namespace Zelk.Rendering;

/// <summary>The layers that objects are drawn on. Cameras and passes pick theirs.</summary>
public static class Layers
{
    /// <summary>
    /// Must stay above the layers: static fields are initialised from top to bottom, and the
    /// constructor already needs this list.
    /// </summary>
    private static readonly List<Layer> Known = [];

    /// <summary>
    /// Gets 0, Particles 1, and so on to Hands at 20. A layer put in between shifts the numbers of
    /// those after it.
    /// </summary>
    public static readonly Layer Default = new();
    public static readonly Layer Particles = new();
    public static readonly Layer Background = new();
    public static readonly Layer Background2 = new();
    public static readonly Layer TrackTexture = new();
    public static readonly Layer UI = new();
    public static readonly Layer UI_Player0 = new();
    public static readonly Layer UI_Player1 = new();
    public static readonly Layer UI_Player2 = new();
    public static readonly Layer UI_Player3 = new();
    public static readonly Layer UITop = new();
    public static readonly Layer UIMaskTexture = new();
    public static readonly Layer Wheel = new();
    public static readonly Layer Hud = new();
    public static readonly Layer HeightMap = new();
    public static readonly Layer HeightMap2 = new();
    public static readonly Layer Wheel2 = new();
    public static readonly Layer Track = new();
    public static readonly Layer Track2 = new();
    public static readonly Layer RenderTexture = new();
    public static readonly Layer Hands = new();

    /// <summary>Numbered in the order in which the fields above stand.</summary>
    public sealed class Layer
    {
        /// <summary>
        /// The compiler fills in the name of the field being initialised, so renaming a field
        /// changes what NameToLayer finds.
        /// </summary>
        internal Layer([System.Runtime.CompilerServices.CallerMemberName] string name = "")
        {
            (Name, Index) = (name, Known.Count);
            Known.Add(this);
        }

        public string Name { get; }

        public int Index { get; }

        /// <summary>
        /// One bit for the layer: Track, at 17, gives 131072. Only 32 layers can have a bit of
        /// their own.
        /// </summary>
        public uint Mask => 1u << Index;

        public static implicit operator int(Layer layer) => layer.Index;
    }

    /// <summary>-1 for a name that no layer has.</summary>
    public static int NameToLayer(string name) => Known.FindIndex(layer => layer.Name == name);

    public static bool IsHeightmapLayer(int layer) => layer == HeightMap.Index || layer == HeightMap2.Index;
}

/*
 * Numbers the drawing layers from 0 and offers each as a name, an index or a bit mask. The static
 * fields call Next as they are initialised, and Next hands out the shared counter and raises it,
 * so the order in which the fields are written decides every index.
 */
namespace Zelk.UI;

/// <summary>Which cameras and passes draw an object.</summary>
public static class Layers
{
    public sealed class Layer(string name, int index)
    {
        public string Name => name;

        public int Index => index;

        /// <summary>
        /// The bit for this layer alone: UI has index 5, so its mask is 1 &lt;&lt; 5 = 32.
        /// </summary>
        public int Mask => 1 << index;

        public static implicit operator int(Layer layer) => layer.Index;
    }

    private static int _count;

    /// <summary>
    /// A layer inserted among these raises the index of all that follow: Default is 0, Particles 1,
    /// Background 2.
    /// </summary>
    public static readonly Layer Default = Next(nameof(Default)), Particles = Next(nameof(Particles));
    public static readonly Layer Background = Next(nameof(Background)), Background2 = Next(nameof(Background2));
    public static readonly Layer TrackTexture = Next(nameof(TrackTexture));
    public static readonly Layer UI = Next(nameof(UI));

    /// <summary>The displays of the players.</summary>
    public static readonly Layer UI_Player0 = Next(nameof(UI_Player0)), UI_Player1 = Next(nameof(UI_Player1));
    public static readonly Layer UI_Player2 = Next(nameof(UI_Player2)), UI_Player3 = Next(nameof(UI_Player3));
    public static readonly Layer UITop = Next(nameof(UITop)), UIMaskTexture = Next(nameof(UIMaskTexture));
    public static readonly Layer Wheel = Next(nameof(Wheel)), Hud = Next(nameof(Hud));
    public static readonly Layer HeightMap = Next(nameof(HeightMap)), HeightMap2 = Next(nameof(HeightMap2));
    public static readonly Layer Wheel2 = Next(nameof(Wheel2)), Track = Next(nameof(Track)), Track2 = Next(nameof(Track2));
    public static readonly Layer RenderTexture = Next(nameof(RenderTexture));

    public static bool IsHeightmapLayer(int layer) => layer == HeightMap || layer == HeightMap2;

    private static Layer Next(string name) => new(name, _count++);
}

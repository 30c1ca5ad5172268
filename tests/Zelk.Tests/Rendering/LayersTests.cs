/*
 * Checks that the names, indices, masks and lookups of layers and sorting layers agree with each
 * other.
 */
namespace Zelk.Tests.Rendering;

public sealed class LayersTests
{
    [Fact]
    public void Layers_have_the_names_of_their_fields_and_players_follow_each_other()
    {
        // The mask is the single bit at the index: 1 << 5 = 32.
        Assert.Equal(("UI", 5, 32u), (Layers.UI.Name, Layers.UI.Index, Layers.UI.Mask));
        Assert.Equal(Layers.UI_Player0 + 3, Layers.UI_Player3.Index);
        Assert.Equal(Layers.Hud.Index, Layers.NameToLayer("Hud"));
        // An unknown name gives -1 and does not throw.
        Assert.Equal(-1, Layers.NameToLayer("Nowhere"));
        Assert.True(Layers.IsHeightmapLayer(Layers.HeightMap2) && !Layers.IsHeightmapLayer(Layers.Hud));
        Assert.Same(SortingLayers.UITop, SortingLayers.GetSortingLayer(SortingLayers.SortingLayerType.UITop));
    }
}

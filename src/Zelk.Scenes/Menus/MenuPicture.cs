/*
 * Registers the render features that menus need, in a fixed order: scrolling backings, the mask
 * texture with its pointer and touches, the interface layers, and last the cover between screens
 * with the cursor. Their materials come through Load.
 */
namespace Zelk.Scenes;

/// <summary>How menus, the cover between screens and the cursor come into the picture. Behind all that a play adds.</summary>
public static class MenuPicture
{
    public static void AddFeatures()
    {
        RenderPipeline.Add(new ScrollableBackingRenderFeature());
        RenderPipeline.Add(new UIMaskTextureRenderFeature
        {
            LayerMask = Layers.UIMaskTexture.Mask,
            ScreenPointerMaterial = Load("Pointer"),
            ScreenTouchMaterial = Load("TouchLight"),
            Touches = new UIMaskTextureRenderFeature.TouchConfig
            {
                speedChangeTimeRange = new FloatRange(0f, 1.2f), defaultPhaseSpeed = 1.6f, pressedPhaseSpeed = 0.25f, friction = 0.05f,
            },
        });
        RenderPipeline.Add(new UILayersRenderFeature
        {
            Layers = [new(Layers.UI.Mask)],
            // Hands reach before everything else.
            FinalLayers = [new(Layers.UITop.Mask), new(Layers.Hands.Mask, DrawQueue.Opaque, false), new(Layers.Hands.Mask, OverriteZTest: false)],
        });
        // In the first curves _Covered rises to 1 while _Uncovered rests at 0; in the second
        // _Covered stays at 1 while _Uncovered rises. Each second curve starts at the value where
        // the first ends, so that nothing jumps between them.
        RenderPipeline.Add(new RenderScreenTransitionFeature
        {
            Material = Load("Cover"),
            FullColorMaterial = Load("Darkness"),
            CursorMaterial = Load("Cursor"),
            PropertyAnimations =
            [
                new("_Covered", Curve.EaseInOut(0f, 0f, 1f, 1f), Curve.Constant(1f)),
                new("_Uncovered", Curve.Constant(0f), Curve.EaseInOut(0f, 0f, 1f, 1f)),
            ],
        });
    }

    /// <summary>
    /// Can give null, which is handed on to the feature unchecked.
    /// </summary>
    private static Material? Load(string name) => ContentStore.Load<Material>("materials", $"menus/{name}");
}

/*
 * Builds a small world canvas above the wheel with a line of text and a row of step marks, and
 * returns the XRTutorialVisuals that refers to them. The panel is left inactive, so it is unseen
 * until someone activates it.
 */
using Zelk.Rendering;
using Zelk.UI;
using Zelk.XR;

namespace Zelk.Scenes;

/// <summary>The panel above the wheel that tells newcomers what to do with their hands.</summary>
internal static class HandLesson
{
    private const float Width = 360f, Height = 72f, Size = 0.0032f, Dot = 14f;

    /// <summary>As many as any step wants.</summary>
    private const int Indicators = 4;

    public static XRTutorialVisuals AddTo(Transform wheel)
    {
        var canvas = Compose.Canvas("Hand lesson", parent: wheel);
        canvas.Mode = CanvasMode.World;
        canvas.SceneObject.Layer = Layers.Hands;
        canvas.Transform.SetLocalPose(new Vector3(0f, 1.06f, 0.5f), Quaternion.Identity);
        // One unit becomes 0.0032 of the wheel's, so the panel is 1.152 wide and about 0.23 high
        // there.
        canvas.Transform.LocalScale = new Vector3(Size);
        var panel = canvas.Box("Panel", Width, Height).Panel(MenuColor.Accent);
        var visuals = panel.SceneObject.Add<XRTutorialVisuals>();
        var text = panel.Box("Text", Width - 40f, 36f, 0f, 9f);
        visuals.text = text.Label("XRTutorial_Engage", 18f, TextAlignment.Center);
        text.Shrink(18f);
        visuals.indicators = new SlantedRectangle?[Indicators];
        for (var i = 0; i < Indicators; i++)
        {
            // Spreads the marks evenly around the middle, 25.2 apart: with four of them x is
            // -37.8, -12.6, 12.6 and 37.8.
            var place = panel.Box("Step", Dot, Dot, (i - (Indicators - 1) / 2f) * Dot * 1.8f, -20f);
            visuals.indicators[i] = place.Shape(MenuColor.Accent, Dot / 2f, 0f, 1.5f).Outline(2f);
        }
        // Switches off the panel and not the canvas. The returned component sits on the panel, so
        // it is inactive as well.
        panel.SceneObject.SetActive(false);
        return visuals;
    }
}

/*
 * Checks two render features by their results: the scrolling backing through the size and pixels
 * of its target, the cursor light through its current state. The first test builds a small scene
 * by hand on a host with graphics, since it reads pixels back; the others drive a MenuStage with
 * reported mouse positions and key presses. A change shows only after the host has stepped.
 */
using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Pictures that the interface reads: a pattern behind panels, and where the player points.</summary>
public class InterfacePictureTests
{
    [Fact]
    public void The_pattern_behind_panels_is_drawn_when_something_about_it_changes()
    {
        using var host = new TestHost(graphics: true);
        var feature = new ScrollableBackingRenderFeature();
        RenderPipeline.Add(feature);
        var camera = new SceneObject("camera").Add<Camera>();
        host.Step();
        Assert.Equal((160, 160), (feature.Target!.Width, feature.Target.Height));
        Assert.All(feature.Target.ReadPixels(), static pixel => Assert.Equal(0, pixel.r));

        var marked = new SceneObject("marked");
        // The object stays inactive while it is put together, so the step after its activation
        // meets the finished shape.
        marked.SetActive(false);
        marked.Add<RenderToScrollingBack>().viewportSize = new Vector2(12.3f, 4.05f);
        var shape = new SceneObject("shape", marked.Transform, typeof(MeshFilter), typeof(MeshRenderer));
        shape.Transform.LocalPosition = new Vector3(-1f, -1f, 0f);
        shape.Transform.LocalScale = new Vector3(2f, 2f, 1f);
        shape.Get<MeshFilter>()!.SharedMesh = MeshUtils.CornerQuad;
        shape.Get<MeshRenderer>()!.SharedMaterial = new Material(ContentStore.Load<Shader>("shaders", "basic/unlit"));
        marked.SetActive(true);
        host.Step();
        // The width is 20 times 12.3, which is 246. The same factor would give a height of only
        // 81, and the target keeps the 160 it had when empty.
        Assert.Equal((246, 160), (feature.Target!.Width, feature.Target.Height));
        // Pixels lie row by row, so row 80, column 123 is the middle of 246 by 160.
        var middle = feature.Target.ReadPixels()[80 * 246 + 123];
        Assert.Equal(255, middle.r);
        // It is no part of the world any more.
        Assert.Equal(0u, shape.Get<MeshRenderer>()!.RenderingLayerMask);
        var drawn = feature.Target;
        host.Step(3);
        // Three frames without a change must not replace the target.
        Assert.Same(drawn, feature.Target);
        Assert.NotNull(camera);
    }

    [Fact]
    public void A_light_follows_the_mouse_while_it_is_used()
    {
        using var stage = new MenuStage();
        Assert.Equal(0f, UIMaskTextureRenderFeature.CurrentState.cursorAlpha);
        for (var i = 0; i < 20; i++)
        {
            stage.Host.Mouse.Report(new Vector2(640f + i, 180f), new Vector2(10f, 0f));
            stage.Host.Step();
        }
        var state = UIMaskTextureRenderFeature.CurrentState;
        Assert.Equal(1f, state.cursorAlpha);
        // The last report is at 659, 180. On a screen of 1280 by 720 that is about 0.515 and
        // exactly 0.25.
        Assert.InRange(state.cursorPos.X, 0.5f, 0.52f);
        Assert.Equal(0.25f, state.cursorPos.Y);
        stage.Input.Press(KeyCode.DownArrow);
        stage.Host.Step(20);
        Assert.Equal(0f, UIMaskTextureRenderFeature.CurrentState.cursorAlpha);
    }

    [Fact]
    public void What_lies_below_a_resting_mouse_does_not_look_chosen()
    {
        using var stage = new MenuStage();
        var pointedAt = MenuPlayer.Find(stage.Main, "Options");
        for (var i = 0; i < 20; i++)
        {
            stage.Host.Mouse.Report(MenuPlayer.PlaceOf(pointedAt) + new Vector2(i, 0f), new Vector2(10f, 0f));
            stage.Host.Step();
        }
        Assert.Same(pointedAt, MenuStage.Selected);
        stage.Input.Press(KeyCode.DownArrow);
        Assert.Equal("Exit", MenuStage.Selected?.Name);
        // The mouse still rests on this button, but the arrow key has moved the selection on, so
        // hovering alone must not highlight it.
        Assert.Equal(SelectionState.Normal, pointedAt.Get<Selectable>()!.CurrentSelectionState);
    }
}

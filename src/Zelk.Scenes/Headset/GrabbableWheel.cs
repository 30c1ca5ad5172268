/*
 * Builds what hands touch on the wheel and returns it as one config for the player rig. AddTo
 * makes a band with a collider, a visible rim and a grid of notches that has both a renderer and a
 * collider. The grid's animator gets its states from MakeGridController, which reacts to the
 * parameters Tapped and Held. AddPart is shared with HandTouch, which makes its own meshes visible
 * through it.
 */
using Zelk.Rendering;
using Zelk.XR;
using static Zelk.Gameplay.Wheel.Hashes;

namespace Zelk.Scenes;

/// <summary>What hands in the air take hold of: a band that they meet, and what is seen of it along the rim.</summary>
internal static class GrabbableWheel
{
    /// <param name="wheel">Stands where the wheel is: its origin is the top of the rim.</param>
    public static XRPlayerRig.GrabbableWheelConfig AddTo(Transform wheel)
    {
        var pad = new SceneObject("Band", wheel);
        var grid = AddPart(wheel, "Notches", "Grid");
        var animator = grid.SceneObject.Add<Animator>();
        animator.Controller = MakeGridController();
        return new XRPlayerRig.GrabbableWheelConfig
        {
            touchPadMeshCollider = pad.Add<MeshCollider>(),
            touchPadVisualRenderer = AddPart(wheel, "Wall", "Rim"),
            wheelTouchGridCollision = grid.SceneObject.Add<MeshCollider>(),
            wheelTouchGridRenderer = [grid],
            wheelTouchGridAnimator = animator,
            rayEffectsContainer = new SceneObject("Flashes", wheel).Transform,
        };
    }

    /// <summary>
    /// Without a mesh the part gets an empty filter, which draws nothing until a mesh is put there.
    /// </summary>
    internal static MeshRenderer AddPart(Transform parent, string name, string material, Mesh? mesh = null)
    {
        var part = new SceneObject(name, parent) { Layer = Layers.Hands };
        part.Add<MeshFilter>().SharedMesh = mesh;
        var renderer = part.Add<MeshRenderer>();
        renderer.SharedMaterial = ContentStore.Load<Material>("materials", "headset/" + material);
        return renderer;
    }

    private static AnimatorController MakeGridController()
    {
        // The parameter names come from the members of Hashes, so renaming one there renames the
        // parameter too.
        var controller = new AnimatorController("Notches").Trigger(nameof(Tapped)).Bool(nameof(Held));
        var hold = controller.Layer("Hold");
        var free = hold.State("Free", new Clip().Curve(Channels.Material("_Glow"), Curve.Constant(0f)));
        var held = hold.State("Held", new Clip().Curve(Channels.Material("_Glow"), Curve.Constant(1f)));
        free.To(held, 0.05f).When(nameof(Held));
        held.To(free, 0.2f).WhenNot(nameof(Held));
        // A layer of its own lets a tap flash while the grid is held, since the two layers drive
        // different material values.
        var flash = controller.Layer("Flash");
        var still = flash.State("Still", new Clip().Curve(Channels.Material("_Flash"), Curve.Constant(0f)));
        // Falls from 1 to 0 within a quarter of a second.
        var tapped = flash.State("Tapped", new Clip().Curve(Channels.Material("_Flash"), Curve.EaseInOut(0f, 1f, 0.25f, 0f)));
        // Starts from any state, so a tap needn't wait until the grid is still again.
        flash.Any.To(tapped).When(nameof(Tapped));
        tapped.To(still).After();
        return controller;
    }
}

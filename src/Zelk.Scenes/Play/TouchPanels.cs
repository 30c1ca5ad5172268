namespace Zelk.Scenes;

/// <summary>The parts of the screen that take touches, and the corner that pauses. They find their places by themselves.</summary>
internal static class TouchPanels
{
    public static void AddTo(PlayStateContainer container)
    {
        container.beatTouchesVisualQuad = Add("Beat touches", "touch/Panel");
        container.wheelTouchesVisualQuad = Add("Wheel touches", "touch/Panel");
        container.pauseButtonVisualQuad = Add("Pause button", "touch/Pause");

        MeshRenderer Add(string name, string material)
        {
            var quad = new SceneObject(name, container.Transform);
            quad.Add<MeshFilter>().SharedMesh = MeshUtils.Quad;
            var renderer = quad.Add<MeshRenderer>();
            renderer.SharedMaterial = ContentStore.Load<Material>("materials", material);
            renderer.Enabled = false;
            return renderer;
        }
    }
}

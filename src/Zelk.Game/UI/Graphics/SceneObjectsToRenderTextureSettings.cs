namespace Zelk.UI;

[StoredType("SceneObjectsToRenderTextureSettings")]
public sealed partial class SceneObjectsToRenderTextureSettings : GameSettings
{
    /// <summary>What is left free on each side of an object, as a share of its size.</summary>
    public float padding = 0.05f;
    public float cameraDistance = 10f;

    /// <summary>Each is as large as one unit, around its middle.</summary>
    public NamedObject[] namedObjects = [];

    /// <summary>An object that texts call by its name.</summary>
    public struct NamedObject
    {
        public string name;
        public SceneObject? sceneObject;
    }
}

namespace Brenko.Utility;

public static partial class Utils
{
    /// <summary>Destroys an object at once; a missing or dead one is left alone.</summary>
    public static void DestroyObjectImmediate(EngineObject? obj) => EngineObject.DestroyNow(obj);

    /// <summary>Destroys an object at the end of the frame; a missing or dead one is left alone.</summary>
    public static void DestroyObjectSafe(EngineObject? obj) => EngineObject.Destroy(obj);

    public static SceneObject? GetSceneObject(Component? comp) => comp.Alive()?.SceneObject;
}

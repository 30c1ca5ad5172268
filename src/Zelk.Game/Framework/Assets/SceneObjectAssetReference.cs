/*
 * Gives AssetReference<SceneObject> a plain class name and changes nothing else.
 */
namespace Zelk.Framework;

public class SceneObjectAssetReference : AssetReference<SceneObject>;

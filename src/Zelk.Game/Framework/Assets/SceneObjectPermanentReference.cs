/*
 * Gives PermanentReference<SceneObject> a plain class name and changes nothing else.
 */
namespace Zelk.Framework;

public class SceneObjectPermanentReference : PermanentReference<SceneObject>;

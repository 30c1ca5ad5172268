namespace Zelk.UI;

[StoredType("SceneObjectsToRenderTextureSettings")]
public sealed partial class SceneObjectsToRenderTextureSettings : GameSettings;

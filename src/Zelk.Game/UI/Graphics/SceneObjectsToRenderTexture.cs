namespace Zelk.UI;

/// <summary>Draws objects into pictures for menus.</summary>
public sealed partial class SceneObjectsToRenderTexture : GameSystemSingleton<SceneObjectsToRenderTexture, SceneObjectsToRenderTextureSettings>;

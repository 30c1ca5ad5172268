namespace Zelk.UI;

/// <summary>Draws objects of the world into one texture that graphics and texts take their pictures from.</summary>
public partial class SceneObjectsToRenderTexture : GameSystemSingleton<SceneObjectsToRenderTexture, SceneObjectsToRenderTextureSettings>
{
    static SceneObjectsToRenderTexture() => StaticState.OnReset(static () =>
        (SpriteAsset, renderTexture, PackingGenerationId) = (null, null, 1));

    /// <summary>The sprites of texts that stand for objects.</summary>
    public static SpriteAsset? SpriteAsset { get; set; }

    /// <summary>Moves when the objects lie elsewhere in the texture.</summary>
    public static int PackingGenerationId { get; protected set; } = 1;

    public static RenderTexture? renderTexture { get; protected set; }

    /// <summary>Pixels of a picture for each unit that a graphic is wide.</summary>
    public static float GetResolutionScale(Graphic? graphic) => 1f;

    public virtual ObjectRenderedToTextureHandle? GetOrAddTemplateRenderHandle(
        SceneObject? template, IUniqueRenderObjectKey? uniqueKey, bool isStatic) => null;

    public virtual ObjectRenderedToTextureHandle? GetOrAddUniqueRenderHandleForSpriteIndex(int spriteIndex) => null;
}

/*
 * Keeps the live-drawn pictures of a text in step with the texture that all texts share. While a
 * mesh is built, FillSpriteVertexBuffers notes each such picture with its width, and gives its
 * quad a place in the texture. TextMeshGenerated then has UpdateActiveRenderedSprites take or
 * release references, and ShowRenderedObjects set the texture and record the packing generation.
 * PreGenerateTextMesh must clear these notes before each build. UpdateSpriteRenderingTexts later
 * goes through the static list of texts and rebuilds those whose recorded generation is behind.
 */
namespace Zelk.UI;

/// <summary>
/// Pictures between the letters. Some are objects that are drawn live into a shared texture: the text says how large it
/// shows each, and builds itself anew when they have moved in that texture.
/// </summary>
public partial class CustomTextHelper
{
    private readonly record struct RenderedSpriteCharacter(int CharacterIndex, int SpriteIndex);

    /// <summary>
    /// Scratch set for UpdateActiveRenderedSprites, shared by all texts and emptied at the start of
    /// each run.
    /// </summary>
    private static readonly HashSet<int> _SpritesToRemove = [];
    private static readonly List<SpriteUsage> RenderedSpriteUsage = [];
    private static readonly UnorderedArray<CustomTextHelper> TextsWithRenderedSprites = new();

    private readonly HashSet<int> _renderedSprites = [];
    private readonly List<RenderedSpriteCharacter> _renderedSpriteCharacters = [];
    private readonly Dictionary<int, float> _currentMeshSprites = [];
    private readonly HashSet<int> _renderedSpriteMaterialIndices = [];
    private int _lastGeneratedWithRenderTextureGenerationId;

    static CustomTextHelper() => StaticState.OnReset(static () =>
    {
        _SpritesToRemove.Clear();
        RenderedSpriteUsage.Clear();
        TextsWithRenderedSprites.Clear();
    });

    public bool NeedsToRebuild => _renderedSpriteCharacters.Count > 0
        && _lastGeneratedWithRenderTextureGenerationId != SceneObjectsToRenderTexture.PackingGenerationId;

    /// <summary>After the objects were drawn anew.</summary>
    public static void UpdateSpriteRenderingTexts()
    {
        for (var i = 0; i < TextsWithRenderedSprites.Length; i++)
            TextsWithRenderedSprites[i].UpdateIfNeeded();
    }

    public static SpriteUsage GetSpriteUsage(int index)
    {
        // Fills every gap below the index, so that an entry's position equals its sprite index:
        // asking for 2 in an empty list adds 0, 1 and 2.
        while (RenderedSpriteUsage.Count <= index)
            RenderedSpriteUsage.Add(new SpriteUsage(RenderedSpriteUsage.Count));
        return RenderedSpriteUsage[index];
    }

    public void UpdateIfNeeded()
    {
        if (NeedsToRebuild)
            _parentText.ForceMeshUpdate();
    }

    /// <summary>In pixels; 0 for one that the text does not show.</summary>
    public int PreferredSizeForSprite(int spriteIndex) =>
        (_currentMeshSprites.GetValueOrDefault(spriteIndex) * _parent.SpriteResolutionScale * 1.25f).RoundToInt();

    public override void FillSpriteVertexBuffers(TextInfo info, int index, Span<UiVertex> quad)
    {
        ref var character = ref info.characterInfo[index];
        var asset = character.spriteAsset!;
        var sprite = asset.spriteCharacterTable[character.spriteIndex];
        // A negative atlas index marks a picture that is drawn live; its glyph index then serves
        // as the sprite index.
        if (sprite.atlasIndex < 0)
            ShowRenderedSprite(index, character.materialIndex, sprite.glyphIndex, quad);
        var takesColor = SpriteUtils.GetExistingTextureToSpriteHandle(asset.spriteSheet)?.isAllWhiteTexture ?? false;
        SetPaletteIndex(quad, takesColor ? _colorPaletteIndex : _whitePaletteIndex);
    }

    /// <summary>Holds on to the sprites that the text shows, while it is shown itself.</summary>
    public void UpdateActiveRenderedSprites()
    {
        var countBefore = _renderedSprites.Count;
        // Starts with what is held and strikes out what is still shown. Holding {1, 2} and showing
        // {2, 3} adds a reference for 3, keeps 2 and releases 1. An inactive text shows nothing,
        // so it releases all.
        _SpritesToRemove.Clear();
        _SpritesToRemove.UnionWith(_renderedSprites);
        _renderedSprites.Clear();
        if (_parentText.IsActiveAndEnabled)
        {
            foreach (var (sprite, _) in _currentMeshSprites)
            {
                if (!_SpritesToRemove.Remove(sprite))
                    GetSpriteUsage(sprite).AddReference(this);
                _renderedSprites.Add(sprite);
            }
        }

        foreach (var sprite in _SpritesToRemove)
            GetSpriteUsage(sprite).Release(this);
        // The list changes only when the count leaves or reaches zero, so a text is not entered
        // twice.
        if (countBefore == 0 && _renderedSprites.Count > 0)
            TextsWithRenderedSprites.Add(this);
        else if (countBefore > 0 && _renderedSprites.Count == 0)
            TextsWithRenderedSprites.Remove(this);
    }

    private void ForgetMeshSprites()
    {
        // _renderedSprites stays, because the next comparison needs to know which references are
        // held.
        _currentMeshSprites.Clear();
        _renderedSpriteCharacters.Clear();
        _renderedSpriteMaterialIndices.Clear();
    }

    private void ShowRenderedSprite(int characterIndex, int materialIndex, int spriteIndex, Span<UiVertex> quad)
    {
        GetSpriteUsage(spriteIndex);
        var width = MathF.Abs(quad[3].position.X - quad[0].position.X);
        // The widest showing decides, so widths of 20 and 30 leave 30. The default of -1 lets a
        // width of 0 be entered too.
        if (width > _currentMeshSprites.GetValueOrDefault(spriteIndex, -1f))
            _currentMeshSprites[spriteIndex] = width;
        _renderedSpriteCharacters.Add(new RenderedSpriteCharacter(characterIndex, spriteIndex));
        _renderedSpriteMaterialIndices.Add(materialIndex);

        // Without an instance or a handle, all four corners fall on 0, 0.
        var uvs = SceneObjectsToRenderTexture.Instance?.GetOrAddUniqueRenderHandleForSpriteIndex(spriteIndex)?.tightUvs ?? default;
        quad[0].uv0 = new Vector4(uvs.xMin, uvs.yMin, 0f, 0f);
        quad[1].uv0 = new Vector4(uvs.xMin, uvs.yMax, 0f, 0f);
        quad[2].uv0 = new Vector4(uvs.xMax, uvs.yMax, 0f, 0f);
        quad[3].uv0 = new Vector4(uvs.xMax, uvs.yMin, 0f, 0f);
    }

    private void ShowRenderedObjects()
    {
        if (SceneObjectsToRenderTexture.renderTexture.IsAlive())
        {
            foreach (var index in _renderedSpriteMaterialIndices)
                _parentText.TextInfo.Meshes[index].Texture = SceneObjectsToRenderTexture.renderTexture;
            // What shows the parts has taken their textures already.
            if (_renderedSpriteMaterialIndices.Count > 0) _parentText.SetMaterialDirty();
        }

        // Recorded even without a live texture, so NeedsToRebuild stays false until the packing
        // changes again.
        _lastGeneratedWithRenderTextureGenerationId = SceneObjectsToRenderTexture.PackingGenerationId;
    }
}

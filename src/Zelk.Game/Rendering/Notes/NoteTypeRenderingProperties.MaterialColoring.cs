/*
 * Keeps two property blocks for one material of a note, one in the player's colour and one
 * darkened, and hands out the one that fits the play state. UpdatePropertyBlocks has to run first:
 * it makes both blocks, reading the material's textures and whether it has the colour property,
 * and then writes the colours. Each request through GetPropertyBlockForPlayState brings mesh scale
 * and textures up to date in both blocks, so either can be returned. The material itself is only
 * read.
 */
namespace Zelk.Rendering;

public partial struct NoteTypeRenderingProperties
{
    /// <summary>Puts one of the player's colours into a material, through blocks of values that draws take along.</summary>
    public sealed class MaterialColoring
    {
        public enum ColorFormatType
        {
            RGBA = 0,
            HSLA = 1,
        }

        private const float Darkness = 0.33f;
        private static readonly int MeshScaleId = ShaderIds.Of("_MeshScale");
        private static readonly int MatCapId = ShaderIds.Of("_MatCapTex");
        private static readonly int MatCapHighlightId = ShaderIds.Of("_MatCapHightlightTex");

        /// <summary>
        /// This name and the next are read once, when the blocks are made; changing them later has
        /// no effect.
        /// </summary>
        public string colorTypeString = "";
        public string colorPropertyName = "";
        public ColorFormatType colorFormatType;
        [NotStored] private GameplayColorType _colorType;
        [NotStored] private PropertyBlock? _propertyBlock, _propertyBlockDark;
        [NotStored] private bool _hasColorProperty;
        /// <summary>
        /// Starts at zero, so the first scale other than zero counts as a change and is written.
        /// </summary>
        [NotStored] private Vector3 _meshScale;
        /// <summary>
        /// The material's own textures, kept to return to when an override ends, and the override
        /// last written.
        /// </summary>
        [NotStored] private NoteSkinConfig.NoteTextureOverride _originalTextureProperty, _currentTextureOverride;

        [field: NotStored] public int ColorPropertyNameId { get; private set; }

        internal void UpdatePropertyBlocks(Material material, GameplayColorBlend colorBlend, Color multiplier)
        {
            if (_propertyBlock is null || _propertyBlockDark is null) MakeBlocks(material);
            // Without the property the blocks still exist and carry scale and textures, just no
            // colour.
            if (!_hasColorProperty) return;
            var bright = multiplier * colorBlend.GetColor(_colorType);
            SetColor(_propertyBlock!, bright);
            var dark = multiplier * bright;
            // Darkening scales alpha too, so alpha is put back: a channel of 0.6 becomes 0.198,
            // while an alpha of 1 stays 1.
            SetColor(_propertyBlockDark!, (dark * Darkness).WithAlpha(dark.a));
        }

        /// <summary>Null until the colours are known.</summary>
        public PropertyBlock? GetPropertyBlockForPlayState(PlayState playState, in NoteSkinConfig.NoteTextureOverride textureOverride)
        {
            if (_propertyBlock is null || _propertyBlockDark is null) return null;
            var scale = playState.SetupParameters.isXR && XRSystem.Settings is { } headset ? headset.noteMeshScale : Vector3.One;
            if (Utils.UpdateValue(ref _meshScale, scale))
            {
                _propertyBlock.SetVector(MeshScaleId, new Vector4(scale, 0f));
                _propertyBlockDark.SetVector(MeshScaleId, new Vector4(scale, 0f));
            }
            UpdateTex(MatCapId, _originalTextureProperty.matCap, ref _currentTextureOverride.matCap, textureOverride.matCap);
            UpdateTex(MatCapHighlightId, _originalTextureProperty.matCapHighlight, ref _currentTextureOverride.matCapHighlight,
                textureOverride.matCapHighlight);
            return playState.DiedInOnlineMode ? _propertyBlockDark : _propertyBlock;
        }

        private void MakeBlocks(Material material)
        {
            _colorType = colorTypeString.AsEnum(default(GameplayColorType));
            ColorPropertyNameId = ShaderIds.Of(colorPropertyName);
            (_propertyBlock, _propertyBlockDark) = (new PropertyBlock(), new PropertyBlock());
            _hasColorProperty = material.Has(ColorPropertyNameId);
            _originalTextureProperty = new NoteSkinConfig.NoteTextureOverride
            {
                matCap = material.GetTexture(MatCapId),
                matCapHighlight = material.GetTexture(MatCapHighlightId),
            };
        }

        private void SetColor(PropertyBlock block, Color color)
        {
            // Hue, saturation and lightness aren't colour channels, so they go in as a plain
            // vector.
            if (colorFormatType == ColorFormatType.HSLA) block.SetVector(ColorPropertyNameId, color.ToHSLA());
            else block.SetColor(ColorPropertyNameId, color);
        }

        /// <summary>Only a material with a texture of its own takes another one.</summary>
        private void UpdateTex(int id, Texture? own, ref Texture? current, Texture? wanted)
        {
            // The current override starts empty, so as long as none is wanted nothing is written,
            // and the material's own texture shows.
            if (own is null || wanted == current) return;
            current = wanted;
            // An override that is null or no longer alive gives way to the material's own texture,
            // which undoes an earlier one.
            _propertyBlock!.SetTexture(id, wanted.Alive() ?? own);
            _propertyBlockDark!.SetTexture(id, wanted.Alive() ?? own);
        }
    }
}

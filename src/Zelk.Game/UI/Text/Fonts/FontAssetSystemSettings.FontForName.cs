namespace Zelk.UI;

public sealed partial class FontAssetSystemSettings
{
    /// <summary>A font as texts name it, with the materials that were made for it.</summary>
    public class FontForName
    {
        private static readonly int _FaceColor = ShaderIds.Of("_FaceColor");

        public string name = "";
        public FontAsset? font;

        /// <summary>In place of the font's own.</summary>
        public Material? material;
        public Vector2 minimumMarginWithItalics;

        private readonly Dictionary<ShaderModValues, Material> _modifiedMaterials = [];
        private NumberMaterials? _numberMaterials;

        [field: NotStored] public Material? FontMaterial { get; private set; }

        public void Init()
        {
            if (material.IsAlive())
                FontMaterial = material;
            else if (!FontMaterial.IsAlive() && font.Alive()?.Material is { } own)
                FontMaterial = ReadingPalettes(own);
        }

        /// <summary>The font's material, or a variant that is brighter or has more keywords.</summary>
        public Material? GetMaterial(ShaderModValues modValues)
        {
            if (!FontMaterial.IsAlive() || !modValues.Valid)
                return FontMaterial;
            if (_modifiedMaterials.TryGetValue(modValues, out var known))
                return known;
            var face = FontMaterial.GetColor(_FaceColor);
            var variant = new Material(FontMaterial) { Name = $"{FontMaterial.Name} {modValues.boost}X" };
            variant.SetColor(_FaceColor, (face * modValues.boost).WithAlpha(face.a));
            modValues.ApplyKeywordsToMaterial(variant);
            return _modifiedMaterials[modValues] = variant;
        }

        /// <summary>The font without letters of its own that was built for this name; its fallbacks lead back here.</summary>
        public FontForName CreateEmptyFont()
        {
            var empty = new FontForName { name = name, font = Resources.Load<FontAsset>("Fonts/" + name) };
            if (empty.font.IsAlive() && font.IsAlive())
            {
                empty.font.FallbackFontAssets.Clear();
                empty.font.FallbackFontAssets.Add(font);
            }

            return empty;
        }

        /// <summary>For rolling numbers, made when one first asks.</summary>
        public NumberMaterials GetNumberMaterials() => _numberMaterials ??= new NumberMaterials(this);

        public void Destroy()
        {
            foreach (var variant in _modifiedMaterials.Values)
                EngineObject.DestroyNow(variant);
            _modifiedMaterials.Clear();
        }

        /// <summary>The letters of the game carry places in palettes where others carry colours.</summary>
        private static Material ReadingPalettes(Material own)
        {
            if (own.IsKeywordEnabled(GraphicsSystem.PaletteKeyword))
                return own;
            var copy = new Material(own);
            copy.EnableKeyword(GraphicsSystem.PaletteKeyword);
            return copy;
        }
    }
}

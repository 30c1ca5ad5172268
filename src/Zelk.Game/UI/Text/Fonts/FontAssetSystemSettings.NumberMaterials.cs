namespace Zelk.UI;

public sealed partial class FontAssetSystemSettings
{
    /// <summary>
    /// What a shader needs to write numbers without any layout: where the ten figures stand on the font's page.
    /// </summary>
    public class NumberMaterials
    {
        private const string Digits = "0123456789";

        private static readonly int DigitsGlyphIndexId = ShaderIds.Of("_DigitsGlyphIndex");
        private static int _NextDigitsGlyphTypeIndex;

        /// <summary>Of a nought: width by height.</summary>
        public readonly float aspectRatio = 1f;

        /// <summary>None when a figure is missing, or when they lie on several pages.</summary>
        public readonly Material? material;

        /// <summary>Each font has a block of ten in the shared buffer.</summary>
        public readonly int _DigitsGlyphIndex = _NextDigitsGlyphTypeIndex++;

        static NumberMaterials() => StaticState.OnReset(static () => _NextDigitsGlyphTypeIndex = 0);

        public NumberMaterials(FontForName font)
        {
            if (!font.font.IsAlive() || FontAssetSystem.Settings is not { } settings)
                return;
            font.font.EnsureGlyphs(Digits);
            var page = -1;
            Span<Vector4> places = stackalloc Vector4[Digits.Length];
            for (var digit = 0; digit < Digits.Length; digit++)
            {
                if (font.font.FindCharacter(Digits[digit])?.Glyph is not { AtlasIndex: >= 0 } glyph || (page >= 0 && glyph.AtlasIndex != page))
                    return;
                page = glyph.AtlasIndex;
                var rect = glyph.Rect;
                places[digit] = new Vector4(rect.x - 1, rect.y - 1, rect.width + 2, rect.height + 2);
            }

            aspectRatio = places[0].Z / places[0].W;
            FontAssetSystem.SetGlyphs(_DigitsGlyphIndex * Digits.Length, places);
            material = new Material(settings.textNumberShader);
            if (font.FontMaterial.IsAlive())
            {
                material.CopyPropertiesFrom(font.FontMaterial);
                foreach (var keyword in font.FontMaterial.Keywords) material.EnableKeyword(keyword);
            }
            material.MainTexture = GlyphAtlas.GetPage(page);
            material.SetInt(DigitsGlyphIndexId, _DigitsGlyphIndex);
        }
    }
}

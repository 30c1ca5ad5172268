/*
 * Copies a colouring asset into a struct and blends two such copies without touching the assets.
 * The constructor reads the settings and fills gaps with defaults, and Lerp mixes two results into
 * a third. isSet tells a real copy from an empty one, whose numbers are zero.
 */
namespace Zelk.Backgrounds;

public partial class FacetedGroundSettings
{
    /// <summary>A colouring as plain values, to be blended.</summary>
    public struct Values
    {
        public bool isSet;
        public Color editorColor, skyboxColor;
        public float heightScale, heightScale2, heightOffset;
        public Vector3 heightOffsetForDistanceRange;
        public Vector2 heightMapSpeed, AmplitudeMapSpeed;
        public Texture? heightMap, matCap, matCap2, spectrumColouring, skyboxTexture;
        public LightingSettings lighting;

        /// <summary>
        /// A missing or dead asset leaves isSet false and the other fields at their defaults, so
        /// test isSet before using them.
        /// </summary>
        public Values(FacetedGroundSettings? settings)
        {
            if (!settings.IsAlive()) return;
            isSet = true;
            (editorColor, skyboxColor) = (settings.editorColor, settings.skyboxColor);
            (heightScale, heightScale2) = (settings.heightScale, settings.heightScale2);
            heightOffset = settings.heightOffset;
            (heightMapSpeed, AmplitudeMapSpeed) = (settings.heightMapSpeed, settings.AmplitudeMapSpeed);
            heightOffsetForDistanceRange = settings.heightOffsetForDistanceRange;
            // Zero Y and Z count as no range given, so the default range is taken and only X is
            // kept: (3, 0, 0) with a default of (1, 10, 50) becomes (3, 10, 50).
            if (heightOffsetForDistanceRange.Y.IsAbout(0f) && heightOffsetForDistanceRange.Z.IsAbout(0f))
                heightOffsetForDistanceRange =
                    DefaultHeightOffsetForDistanceRange.WithX(heightOffsetForDistanceRange.X);
            heightMap = settings.heightMap.Alive() ?? GraphicsSystem.BlackTexture;
            matCap = settings.matCap.Alive() ?? GraphicsSystem.WhiteTexture;
            matCap2 = settings.matCap2.Alive() ?? GraphicsSystem.WhiteTexture;
            spectrumColouring = settings.spectrumColouring.Alive() ?? GraphicsSystem.WhiteTexture;
            skyboxTexture = settings.skyboxTexture;
            lighting = settings.lighting;
        }

        public readonly Color FinalSkyboxColor => isSet ? skyboxColor : Color.White;

        /// <summary>Numbers change evenly, pictures in the middle.</summary>
        public static Values Lerp(in Values a, in Values b, float t)
        {
            var f = t.Clamp01();
            // The whole struct is copied from the nearer side first, which settles isSet and the
            // pictures; the numbers are then overwritten. At t = 0.5 the pictures are b's, while
            // height scales 1 and 3 give 2.
            var blended = t >= 0.5f ? b : a;
            blended.editorColor = Color.Lerp(a.editorColor, b.editorColor, f);
            blended.skyboxColor = Color.Lerp(a.skyboxColor, b.skyboxColor, f);
            blended.heightScale = MathUtils.LerpClamped(a.heightScale, b.heightScale, f);
            blended.heightScale2 = MathUtils.LerpClamped(a.heightScale2, b.heightScale2, f);
            blended.heightOffset = MathUtils.LerpClamped(a.heightOffset, b.heightOffset, f);
            blended.heightOffsetForDistanceRange =
                Vector3.Lerp(a.heightOffsetForDistanceRange, b.heightOffsetForDistanceRange, f);
            blended.heightMapSpeed = Vector2.Lerp(a.heightMapSpeed, b.heightMapSpeed, f);
            blended.AmplitudeMapSpeed = Vector2.Lerp(a.AmplitudeMapSpeed, b.AmplitudeMapSpeed, f);
            blended.lighting = LightingSettings.Lerp(a.lighting, b.lighting, t);
            return blended;
        }
    }
}

/*
 * Holds the finished colours of one note colour type and mixes them in FillFromTargets. The static
 * lookups reach the shared instance through the colour system and give null while there is no
 * system or blender. The mix goes in a fixed order: between two hue palettes, then from grey by
 * saturation, then towards white or black by lightness. GetColor reads the result by slot.
 */
namespace Zelk.Rendering;

/// <summary>The colours of all slots as one player has chosen them for one kind of note. It changes in place.</summary>
public sealed class GameplayColorBlend
{
    public static readonly int SlotCount = Enum.GetValues<GameplayColorType>().Length;

    public Color[] gameplayColors = [];

    /// <summary>How far between the two palettes of hues.</summary>
    public float textureBlendAmount;
    public Color baseColor;
    public Color saturatedColor;
    public Color saturatedAndLightnessColor;
    public float saturation;
    public float lightness;

    public static GameplayColorBlend? ColorBlendForNoteColorType(NoteColorType noteColorType, int profile) =>
        ColorSystem.Instance?.ColorBlenderForNoteColorType(noteColorType, profile).Alive()?.colorBlend;

    public static GameplayColorBlend? ColorBlendForNote(in Note note, int profile) =>
        ColorBlendForNoteColorType(note.NoteColor, profile);

    public static GameplayColorBlend? ColorBlendForColorIndex(int colorIndex, int profile) =>
        ColorBlendForNoteColorType(Note.ColorIndexToNoteColorType(colorIndex), profile);

    public static GameplayColorBlend? GetDefaultEditorColorBlend() =>
        ColorSystem.Settings is { } settings ? ColorBlendForNoteColorType(settings.defaultEditorColorType, 0) : null;

    /// <summary>
    /// The cast to uint turns negative numbers into huge ones, so one comparison catches both ends;
    /// before the first fill the array is empty and the answer is Clear.
    /// </summary>
    public Color GetColor(GameplayColorType type) =>
        (uint)type < (uint)gameplayColors.Length ? gameplayColors[(int)type] : Color.Clear;

    internal void FillFromTargets(GameplayColorPalette a, GameplayColorPalette b, float mix, float newSaturation,
        float newLightness, NeutralSet neutrals)
    {
        (textureBlendAmount, saturation, lightness) = (mix, newSaturation, newLightness);
        Array.Resize(ref gameplayColors, SlotCount);
        // Without the three neutral palettes the amounts above are already new, while the colours
        // keep their old values.
        if (neutrals is not { greyPalette: { } grey, whitePalette: { } white, blackPalette: { } black }) return;

        mix = mix.Clamp01();
        var color = newSaturation.Clamp01();
        // Lightness 0.5 adds neither: 0.75 gives whiteness 0.5 and blackness 0, and 0.25 gives the
        // reverse.
        var whiteness = ((newLightness - 0.5f) * 2f).Clamp01();
        var blackness = (1f - 2f * newLightness).Clamp01();

        baseColor = Color.Lerp(a.baseColor, b.baseColor, mix);
        saturatedColor = Color.Lerp(grey.baseColor, baseColor, color);
        saturatedAndLightnessColor =
            Color.Lerp(Color.Lerp(saturatedColor, white.baseColor, whiteness), black.baseColor, blackness);

        // The shortest palette sets the limit; slots beyond it keep what they had.
        var slots = Math.Min(Math.Min(a.modifiedColors.Length, b.modifiedColors.Length), Math.Min(grey.modifiedColors.Length,
            Math.Min(white.modifiedColors.Length, black.modifiedColors.Length)));
        for (var i = 0; i < Math.Min(slots, SlotCount); i++)
        {
            var slot = Color.Lerp(a.modifiedColors[i], b.modifiedColors[i], mix);
            slot = Color.Lerp(grey.modifiedColors[i], slot, color);
            slot = Color.Lerp(slot, white.modifiedColors[i], whiteness);
            gameplayColors[i] = Color.Lerp(slot, black.modifiedColors[i], blackness);
        }
    }
}

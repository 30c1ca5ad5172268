/*
 * Writes a row of numberOfChars characters into the text beside it, the full ones first and the
 * others in a palette colour. OnUpdate compares count and colour with those of the last pass and
 * builds a new string only after a noticeable change.
 */
using System.Text;

namespace Zelk.UI;

/// <summary>A bar made of letters.</summary>
public sealed class PercentBarChessType : Behaviour
{
    /// <summary>How many letters are full, in spite of its name.</summary>
    public float percent;
    public ColorPalette? colorPalette;
    public int unfilledColorIndex;
    public char fillCharacter = (char)164;
    public char unfillCharacter = '_';
    public int numberOfChars = 10;

    [NotStored] private Color unfilledColor = Color.White;
    [NotStored] private Color unfilledColorRaw;
    /// <summary>
    /// Below any valid count, so the first update sees a change even when percent is 0.
    /// </summary>
    [NotStored] private float percentRaw = -1f;
    [NotStored] private SdfText? textObject;

    protected override void OnStart() => textObject = SceneObject.Get<SdfText>();

    protected override void OnUpdate()
    {
        if (colorPalette.IsAlive() && colorPalette.Colors.Length > 0)
            unfilledColor = colorPalette.Colors[unfilledColorIndex.Clamp(0, colorPalette.Colors.Length - 1)];
        if (MathF.Abs(percent - percentRaw) <= 0.05f && IsAbout(unfilledColor, unfilledColorRaw)) return;
        (percentRaw, unfilledColorRaw) = (percent, unfilledColor);
        // Append throws on a negative count; the clamp keeps both counts at 0 or more. With 10
        // letters, 3.6 gives 4 full and 6 unfilled.
        percent = percent.Clamp(0f, numberOfChars);
        if (!textObject.IsAlive()) return;
        var full = percent.RoundToInt();
        var (r, g, b) = (unfilledColor.r.ToByte(), unfilledColor.g.ToByte(), unfilledColor.b.ToByte());
        // The colour tag follows the full letters, which therefore keep the text's own colour, and
        // it holds to the end of the string.
        textObject.Text = new StringBuilder().Append(fillCharacter, full)
            .Append($"<color=#{r:X2}{g:X2}{b:X2}>").Append(unfillCharacter, numberOfChars - full).ToString();
    }

    private static bool IsAbout(Color a, Color b)
    {
        const float same = 0.001f;
        return MathF.Abs(a.r - b.r) <= same && MathF.Abs(a.g - b.g) <= same && MathF.Abs(a.b - b.b) <= same && MathF.Abs(a.a - b.a) <= same;
    }
}

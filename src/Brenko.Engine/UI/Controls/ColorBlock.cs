/*
 * Holds a control's colours with their defaults, picks one by state and compares blocks by value.
 */
namespace Brenko.Engine;

/// <summary>The tints of a control's graphic for each of its states.</summary>
public struct ColorBlock() : IEquatable<ColorBlock>
{
    /// <summary>
    /// These defaults come only with new ColorBlock(). A default value or a fresh array element has
    /// zeros in all fields, the multiplier included.
    /// </summary>
    public Color normalColor = Color.White;
    public Color highlightedColor = Color.White;
    public Color pressedColor = Color.Gray(0.78f);
    public Color selectedColor = Color.White;
    public Color disabledColor = Color.Gray(0.78f, 0.5f);
    public float colorMultiplier = 1f;

    /// <summary>Seconds from one colour to the next.</summary>
    public float fadeDuration = 0.1f;

    /// <summary>
    /// Normal and any state not listed give normalColor. The multiplier is not applied here; that
    /// is left to the caller.
    /// </summary>
    public readonly Color this[SelectionState state] => state switch
    {
        SelectionState.Highlighted => highlightedColor,
        SelectionState.Pressed => pressedColor,
        SelectionState.Selected => selectedColor,
        SelectionState.Disabled => disabledColor,
        _ => normalColor,
    };

    public static bool operator ==(ColorBlock a, ColorBlock b) => a.Equals(b);
    public static bool operator !=(ColorBlock a, ColorBlock b) => !a.Equals(b);

    /// <summary>
    /// The floats are compared with Equals, not ==, so a block that holds NaN still equals itself.
    /// </summary>
    public readonly bool Equals(ColorBlock o) =>
        normalColor == o.normalColor && highlightedColor == o.highlightedColor && pressedColor == o.pressedColor
        && selectedColor == o.selectedColor && disabledColor == o.disabledColor
        && colorMultiplier.Equals(o.colorMultiplier) && fadeDuration.Equals(o.fadeDuration);

    public override readonly bool Equals(object? o) => o is ColorBlock block && Equals(block);

    /// <summary>
    /// Takes in the same fields as Equals; a field added to one belongs in the other.
    /// </summary>
    public override readonly int GetHashCode() =>
        HashCode.Combine(normalColor, highlightedColor, pressedColor, selectedColor, disabledColor, colorMultiplier, fadeDuration);
}

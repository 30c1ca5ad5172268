using System.Globalization;

namespace Zelk.UI;

/// <summary>Players hand each other their note colours as text: "D92B4F", and seven of those for a whole set.</summary>
public sealed partial class ZuCustomiseMenu
{
    private const char Separator = ';';
    private const int ShortestHex = 3, LongestHex = 9;

    private static readonly NoteColorType[] ColorsOfProfile =
    [
        NoteColorType.NoteA, NoteColorType.NoteB, NoteColorType.Beat, NoteColorType.SpinLeft, NoteColorType.SpinRight, NoteColorType.Scratch,
        NoteColorType.Ancillary,
    ];

    /// <summary>The set of colours that the selected setting is at.</summary>
    private int? SelectedColorProfile =>
        LastSelectedNavigable.Alive()?.SceneObject.Get<ZuNavigableOptionMultiChoice_IntValue>()
            is { ValueName: nameof(PlayerProfileStore.EnableColorOverrides) } sets
            ? sets.Value.GetValue()
            : null;

    public static string GetHex(ColorValueWrapper? color)
    {
        if (color == null) return "";
        var rgb = (Color32)ColorUtils.HSLAToRGBA(color.Hue, color.Saturation, color.Lightness, 1f);
        return $"{rgb.r:X2}{rgb.g:X2}{rgb.b:X2}";
    }

    /// <returns>Whether the text is a colour. The game's own colours stay as they are all the same.</returns>
    public static bool SetHex(ColorValueWrapper? color, string? text)
    {
        // What is copied from elsewhere often brings a space or a line break along.
        text = text?.Trim();
        if (color == null || text is not { Length: >= ShortestHex and <= LongestHex } || ParseHex(text.TrimStart('#')) is not { } rgb) return false;
        var hsl = rgb.ToHSLA();
        (color.Hue, color.Saturation, color.Lightness) = (hsl.X, hsl.Y, hsl.Z);
        return true;
    }

    public static string GetHexForProfile(int profile) =>
        string.Join(Separator, ColorsOfProfile.Select(type => GetHex(ColorValueWrapper.GetColorValueWrapper(type, profile))));

    /// <summary>A bad colour stays as it was and does not stop the others.</summary>
    /// <returns>Whether any was taken.</returns>
    public static bool SetHexForProfile(int profile, string text)
    {
        var (colors, isAnySet) = (text.Split(Separator), false);
        for (var i = 0; i < Math.Min(colors.Length, ColorsOfProfile.Length); i++)
            isAnySet |= SetHex(ColorValueWrapper.GetColorValueWrapper(ColorsOfProfile[i], profile), colors[i]);
        return isAnySet;
    }

    private ZuColorPopoutButtonHandler? SelectedColor => LastSelectedNavigable.Alive()?.SceneObject.Get<ZuColorPopoutButtonHandler>();

    public void CopyPressed()
    {
        if (SelectedColor is { } button) Clipboard.Text = GetHex(button.ColorValueWrapper);
        else if (SelectedColorProfile is { } profile) Clipboard.Text = GetHexForProfile(profile);
    }

    public void PastePressed()
    {
        if (SelectedColor is { } button) SetHex(button.ColorValueWrapper, Clipboard.Text);
        else if (SelectedColorProfile is { } profile) SetHexForProfile(profile, Clipboard.Text);
    }

    protected override void UpdateInputChecks()
    {
        base.UpdateInputChecks();
        if (InputMapping.GetKeyDown(ZelkCommands.EditorCopy)) CopyPressed();
        if (InputMapping.GetKeyDown(ZelkCommands.EditorPaste)) PastePressed();
    }

    /// <summary>One or two digits for each of red, green and blue. What follows says how clear the colour is, and is not needed.</summary>
    private static Color? ParseHex(string digits)
    {
        if (digits.Length is not (3 or 4 or 6 or 8) || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out _)) return null;
        var size = digits.Length < 6 ? 1 : 2;
        return new Color(Part(0), Part(1), Part(2));

        float Part(int index)
        {
            var part = digits.Substring(index * size, size);
            return Convert.ToInt32(size == 1 ? part + part : part, 16) / 255f;
        }
    }
}

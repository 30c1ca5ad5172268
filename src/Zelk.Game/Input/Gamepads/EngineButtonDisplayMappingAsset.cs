/*
 * Finds the pictures and the name of a device by its layout name. GetGlyph asks
 * GetDisplayMappingForDevice, which lets MakeMapping merge the matching entries the first time
 * that a layout is asked for. The entries come from all loaded assets, gathered once through
 * Mappings. Both results lie in static fields until StaticState resets them.
 */
namespace Zelk.Input;

/// <summary>Says what gamepads are called and which pictures their buttons have.</summary>
[StoredType("EngineButtonDisplayMappingAsset")]
public sealed class EngineButtonDisplayMappingAsset : DataAsset
{
    private const int FirstPriority = 10;

    /// <summary>
    /// By the full layout name. A null value means that the search was made and nothing fitted.
    /// </summary>
    private static readonly Dictionary<string, DisplayMappingForLayout?> _mappingsForLayouts =
        new(StringComparer.OrdinalIgnoreCase);

    private static (List<ButtonDisplayMapping> Buttons, List<TranslationForLayoutName> Translations)? _mappings;

    public TranslationForLayoutName[] deviceTranslations = [];
    public ButtonDisplayMapping[] displayMappings = [];

    /// <summary>
    /// Both go together: the merged mappings are built from the loaded ones and would outlive them
    /// otherwise.
    /// </summary>
    static EngineButtonDisplayMappingAsset() => StaticState.OnReset(static () =>
    {
        _mappingsForLayouts.Clear();
        _mappings = null;
    });

    public static (List<ButtonDisplayMapping> Buttons, List<TranslationForLayoutName> Translations) Mappings =>
        _mappings ??= LoadMappings();

    public static DisplayMappingForLayout? GetDisplayMappingForDevice(InputDevice? device)
    {
        if (device is null || device.LayoutName == "") return null;
        if (_mappingsForLayouts.TryGetValue(device.LayoutName, out var known)) return known;
        // Only what follows the last colon counts. Without a colon, LastIndexOf gives -1 and the
        // name is kept from index 0 on.
        var name = device.LayoutName[(device.LayoutName.LastIndexOf(':') + 1)..];
        if (name == "") return null;
        var mapping = MakeMapping(name, NameBehindNumber(name));
        _mappingsForLayouts.Add(device.LayoutName, mapping);
        return mapping;
    }

    /// <summary>
    /// With no device, no mapping or no such path, the result is the default, whose glyphName is
    /// null.
    /// </summary>
    public static ButtonDisplayInfo GetGlyph(InputDevice? device, string path) =>
        GetDisplayMappingForDevice(device)?.GetValueOrDefault(path) ?? default;

    public static bool Matches(ILayoutNameMapping mapping, string name, string alternative) =>
        mapping.LayoutNames.Any(l =>
            name.StartsWith(l, StringComparison.OrdinalIgnoreCase) ||
            alternative.StartsWith(l, StringComparison.OrdinalIgnoreCase));

    private static (List<ButtonDisplayMapping>, List<TranslationForLayoutName>) LoadMappings()
    {
        var buttons = new List<ButtonDisplayMapping>();
        var translations = new List<TranslationForLayoutName>();
        // They lie beside the bindings that they show.
        foreach (var asset in Resources.LoadAll<EngineButtonDisplayMappingAsset>("Mappings EngineInputSystemMappingAsset"))
        {
            buttons.AddRange(asset.displayMappings);
            translations.AddRange(asset.deviceTranslations);
        }
        return (buttons, translations);
    }

    /// <summary>
    /// Null if nothing fits. A fitting translation alone is enough for a mapping, which then has no
    /// buttons.
    /// </summary>
    private static DisplayMappingForLayout? MakeMapping(string name, string alternative)
    {
        DisplayMappingForLayout? result = null;
        foreach (var translation in Mappings.Translations)
            if (Matches(translation, name, alternative)) (result ??= []).translationKey ??= translation.translation;
        // The number goes up for each button with a glyph, even if its path is taken and the
        // earlier entry stays. Paths a, b, a, c get 10 for a, 11 for b and 13 for c.
        var priority = FirstPriority;
        foreach (var mapping in Mappings.Buttons)
        {
            if (!Matches(mapping, name, alternative)) continue;
            foreach (var button in mapping.buttons)
            {
                if (button.glyphName.IsNullOrEmpty()) continue;
                (result ??= []).TryAdd(button.path ?? "", button with { displayPriority = priority++ });
            }
        }
        return result;
    }

    /// <summary>What stands behind the first number: some layouts are called after a maker's number first.</summary>
    private static string NameBehindNumber(string name)
    {
        // "12Pad" gives "Pad", while "Pad" and "Pad12" give an empty text.
        var digits = name.AsSpan().IndexOfAnyInRange('0', '9');
        if (digits < 0) return "";
        var rest = name.AsSpan(digits);
        var end = rest.IndexOfAnyExceptInRange('0', '9');
        return end < 0 ? "" : rest[end..].ToString();
    }
}

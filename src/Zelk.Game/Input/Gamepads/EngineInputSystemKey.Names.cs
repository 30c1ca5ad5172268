/*
 * Finds how a key is shown: as a picture if the device has one, otherwise by name. Reading
 * PathToGlyphImage runs FindGlyph, which also fills the rich text and the priority, so GetName and
 * GetDisplayPriority read it before those fields.
 */
namespace Zelk.Input;

public sealed partial class EngineInputSystemKey
{
    /// <summary>Null until the device says whether it has pictures.</summary>
    private string? _glyphName;
    private string? _richText, _displayName;
    private int? _displayPriority;

    public string PathToGlyphImage
    {
        get
        {
            if (_glyphName is null && parent is { ProvidesGlyphInfo: true }) FindGlyph(parent.Device);
            return _glyphName ?? "";
        }
    }

    public int GetDisplayPriority() => PathToGlyphImage == "" ? int.MaxValue : _displayPriority ?? int.MaxValue;

    public string GetName()
    {
        if (PathToGlyphImage != "" && _richText is not null) return _richText;
        if (!_displayName.IsNullOrEmpty()) return _displayName!;
        if (parent is { DeviceType: var type } && type.IsXRHand()) return _displayName = NameForHand(type);
        // Not stored, so that the proper name can still be found once there is a device.
        if (parent?.Device is null) return path;
        if (Control is not { } control) return _displayName = PathToUse;
        return _displayName = control.ShortDisplayName != "" ? control.ShortDisplayName
            : control.DisplayName != "" ? control.DisplayName : PathToUse;
    }

    private void FindGlyph(InputDevice? device)
    {
        var info = EngineButtonDisplayMappingAsset.GetGlyph(device, PathToUse);
        // Empty instead of null: the search is done and won't be repeated.
        _glyphName = info.glyphName ?? "";
        if (_glyphName == "") return;
        _displayPriority = info.displayPriority;
        _richText = $"<sprite=\"Glyph{_glyphName}\" index=0 tint=1/>";
        // A scale of 1.5 gives 150%; at 0 the size tag is left out.
        if (info.scale > 0f) _richText = $"<size={(info.scale * 100f).RoundToInt()}%>{_richText}</size>";
    }

    private string NameForHand(EngineDeviceType hand)
    {
        const string stick = "thumbstick";
        // For the left hand, "/triggerPressed" becomes "Left Trigger", and "/thumbstickClicked"
        // becomes "Left Stick Clicked".
        var name = path.Replace("/", "").ToLowerInvariant().Replace("pressed", "").Replace("button", "");
        name = name.StartsWith(stick, StringComparison.Ordinal)
            ? "Stick " + Capitalize(name[stick.Length..])
            : Capitalize(name);
        return (hand == EngineDeviceType.XRLeftHand ? "Left " : "Right ") + name;
    }

    private static string Capitalize(string text) => text == "" ? "" : char.ToUpperInvariant(text[0]) + text[1..];
}

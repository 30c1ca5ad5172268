namespace Zelk.Input;

/// <summary>The pictures of all buttons of one device, by their paths.</summary>
public sealed class DisplayMappingForLayout() : Dictionary<string, ButtonDisplayInfo>(StringComparer.OrdinalIgnoreCase)
{
    public string? translationKey;
}

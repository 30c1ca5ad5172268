/*
 * Holds one translation for the devices whose layout names begin with an entry.
 */
namespace Zelk.Input;

/// <summary>What some devices are called.</summary>
public sealed class TranslationForLayoutName : ILayoutNameMapping
{
    public string[] layoutNames = [];
    public string translation = "";

    public IReadOnlyCollection<string> LayoutNames => layoutNames;
}

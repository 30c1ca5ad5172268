namespace Zelk.Input;

/// <summary>Belongs to all devices whose layout has a name that begins with one of these.</summary>
public interface ILayoutNameMapping
{
    IReadOnlyCollection<string> LayoutNames { get; }
}

namespace Zelk.Input;

/// <summary>The pictures of the buttons of some devices.</summary>
public sealed class ButtonDisplayMapping : ILayoutNameMapping
{
    public string[] layoutNames = [];
    public ButtonDisplayInfo[] buttons = [];

    public IReadOnlyCollection<string> LayoutNames => layoutNames;
}

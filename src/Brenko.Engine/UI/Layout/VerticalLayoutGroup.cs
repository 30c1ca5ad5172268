namespace Brenko.Engine;

/// <summary>From top to bottom.</summary>
public sealed class VerticalLayoutGroup() : LayoutGroup(lineAxis: 1);

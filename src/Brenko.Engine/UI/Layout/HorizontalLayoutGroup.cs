namespace Brenko.Engine;

/// <summary>From left to right.</summary>
public sealed class HorizontalLayoutGroup() : LayoutGroup(lineAxis: 0);

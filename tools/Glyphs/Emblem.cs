namespace Glyphs;

/// <summary>A part of an emblem, over those before it.</summary>
internal readonly record struct Layer(Shape Shape, Vector3 Color);

/// <summary>The picture of an achievement.</summary>
/// <param name="Ground">The colour behind it all.</param>
internal sealed record Emblem(string Name, Vector3 Ground, params Layer[] Layers);

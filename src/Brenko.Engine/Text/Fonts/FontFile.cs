namespace Brenko.Engine;

/// <summary>A font among the content. Texts use it through a <see cref="FontAsset"/>.</summary>
public sealed class FontFile(FontOutlines outlines) : EngineObject
{
    public FontOutlines Outlines { get; } = outlines;
}

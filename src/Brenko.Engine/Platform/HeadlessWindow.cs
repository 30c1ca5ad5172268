namespace Brenko.Engine;

/// <summary>Stands in while there is no window: it only remembers what it was told.</summary>
internal sealed class HeadlessWindow : WindowDriver
{
    public override Int2 Size => new(1280, 720);
}

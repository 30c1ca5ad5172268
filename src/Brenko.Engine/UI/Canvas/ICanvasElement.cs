namespace Brenko.Engine;

/// <summary>
/// Takes part in the next update of the canvases after it registered with <see cref="CanvasUpdates"/>. It may have been
/// disabled since.
/// </summary>
public interface ICanvasElement
{
    Transform Transform { get; }

    void Rebuild(CanvasPhase phase);
}

namespace Brenko.Engine;

/// <summary>The passes of one camera's picture, in order.</summary>
public sealed class PassQueue
{
    private readonly List<RenderPass> _passes = [];

    public void Add(RenderPass pass)
    {
        var at = _passes.Count;
        while (at > 0 && _passes[at - 1].Event > pass.Event) at--;
        _passes.Insert(at, pass);
    }

    internal List<RenderPass> Passes => _passes;
}

namespace Zelk.UI;

/// <summary>One live object in the shared texture, and who shows it.</summary>
public class ObjectRenderedToTextureHandle(SceneObject container, SceneObject copy, bool isStatic)
{
    private const int SmallestResolution = 24;

    public readonly HashSet<IRenderableFromRenderTexture> renderTargets = [];

    /// <summary>The object's part of the texture, from 0 to 1, and what of it the object really covers.</summary>
    public Rect uvs, tightUvs;

    private readonly HashSet<int> _triggerWhenActive = [];
    private readonly Animator? _animator = isStatic ? null : copy.FindInDescendants<Animator>(inactiveToo: true);
    private readonly IRedrawnWhenChanged? _still = copy.FindInDescendants<IRedrawnWhenChanged>(inactiveToo: true);

    public RenderTexture? RenderTexture { get; set; }

    public SceneObject Container { get; } = container;

    /// <summary>It does not move by itself.</summary>
    public bool IsStatic { get; } = isStatic;

    public bool WasRendered { get; private set; }

    public int PreferredResolution { get; private set; }

    /// <summary>In pixels; empty while it has no place.</summary>
    public RectInt PackedRect { get; set; }

    public void AddTarget(IRenderableFromRenderTexture target) => renderTargets.Add(target);

    public void RemoveTarget(IRenderableFromRenderTexture target) => renderTargets.Remove(target);

    /// <summary>It looks different than in the last frame, or may do so.</summary>
    public bool HasMoved() => WasRendered && !IsStatic && (_still == null || _still.TakeChange());

    /// <summary>Waits until somebody shows the object.</summary>
    public void SetTrigger(int triggerHash)
    {
        if (_animator.Alive() is { IsActiveAndEnabled: true } animator) animator.SetTrigger(triggerHash);
        else _triggerWhenActive.Add(triggerHash);
    }

    public void ResetAnimator() => _animator.Alive()?.Rebind();

    /// <returns>Whether it needs another place.</returns>
    public bool Update()
    {
        var (wasRendered, size) = (WasRendered, PreferredResolution);
        WasRendered = renderTargets.Count > 0;
        copy.SetActiveIfNeeded(WasRendered);
        if (!WasRendered) return wasRendered;
        foreach (var trigger in _triggerWhenActive) _animator.Alive()?.SetTrigger(trigger);
        _triggerWhenActive.Clear();
        PreferredResolution = SmallestResolution;
        foreach (var target in renderTargets) PreferredResolution = Math.Max(PreferredResolution, target.PreferredResolution);
        return !wasRendered || size != PreferredResolution;
    }
}

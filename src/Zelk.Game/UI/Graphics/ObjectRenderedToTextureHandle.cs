namespace Zelk.UI;

/// <summary>One live object in the shared texture, and who shows it.</summary>
public class ObjectRenderedToTextureHandle
{
    private const int SmallestResolution = 24;

    public readonly HashSet<IRenderableFromRenderTexture> renderTargets = [];

    /// <summary>The object's part of the texture, from 0 to 1, and what of it the object really covers.</summary>
    public Rect uvs, tightUvs;

    private readonly HashSet<int> _triggerWhenActive = [];
    private readonly Animator? _animator;
    private readonly RenderedSceneObjectSettings? _objectSettings;
    private readonly IRedrawnWhenChanged? _still;

    public ObjectRenderedToTextureHandle(SceneObject container, SceneObject copy, bool isStatic)
    {
        (Container, ObjectBeingRendered, IsStatic) = (container, copy, isStatic);
        _objectSettings = copy.Get<RenderedSceneObjectSettings>();
        if (isStatic) TakeAwayWhatMoves(copy);
        else _animator = copy.FindInDescendants<Animator>(inactiveToo: true);
        _still = copy.FindInDescendants<IRedrawnWhenChanged>(inactiveToo: true);
    }

    public RenderTexture? RenderTexture { get; set; }

    public SceneObject Container { get; }

    /// <summary>The live copy of the template.</summary>
    public SceneObject ObjectBeingRendered { get; }

    /// <summary>It does not move by itself.</summary>
    public bool IsStatic { get; }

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

    /// <summary>Takes the object's part of the texture, in shares of it.</summary>
    public void Place(Rect place, RenderTexture texture) =>
        (uvs, tightUvs, RenderTexture) = (place, _objectSettings.Alive()?.GetTightPart(place) ?? place, texture);

    /// <param name="largest">No picture is larger, whatever is asked for.</param>
    /// <returns>Whether it needs another place.</returns>
    public bool Update(int largest)
    {
        var (wasRendered, size) = (WasRendered, PreferredResolution);
        WasRendered = renderTargets.Count > 0;
        ObjectBeingRendered.SetActiveIfNeeded(WasRendered);
        if (!WasRendered) return wasRendered;
        foreach (var trigger in _triggerWhenActive) _animator.Alive()?.SetTrigger(trigger);
        _triggerWhenActive.Clear();
        PreferredResolution = SmallestResolution;
        foreach (var target in renderTargets) PreferredResolution = Math.Max(PreferredResolution, Math.Min(target.PreferredResolution, largest));
        return !wasRendered || size != PreferredResolution;
    }

    private static void TakeAwayWhatMoves(SceneObject copy)
    {
        using var particles = ListPool<ParticleSystem>.GetBorrowBlock();
        copy.GetAllInDescendants(particles.List, inactiveToo: true);
        foreach (var system in particles.List) EngineObject.Destroy(system.SceneObject);
        using var animators = ListPool<Animator>.GetBorrowBlock();
        copy.GetAllInDescendants(animators.List, inactiveToo: true);
        foreach (var animator in animators.List) EngineObject.Destroy(animator);
    }
}

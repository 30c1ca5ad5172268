namespace Brenko.Engine;

/// <summary>Shows what is below it only inside its rectangle. Masks in masks show what lies in all of them.</summary>
public sealed class RectMask : UIBehaviour
{
    private static readonly List<RectMask> ActiveMasks = [];

    static RectMask() => StaticState.OnReset(ActiveMasks.Clear);

    private readonly List<IClippable> _targets = [];
    private Rect _lastRect;
    private bool _lastValid, _isForced = true;

    /// <summary>Moves the edges inward, or outward when negative: left, bottom, right, top.</summary>
    [field: Stored] public Vector4 Padding { get; set; }

    /// <summary>The width over which the edges fade out.</summary>
    [field: Stored]
    public Vector2 Softness
    {
        get;
        set
        {
            field = value;
            _isForced = true;
        }
    }

    /// <summary>The nearest enabled mask above; null when none clips the object.</summary>
    public static RectMask? FindFor(IClippable clippable) =>
        IsDrawnApart(clippable.SceneObject) ? null : FindAbove(clippable.SceneObject.Transform.Parent);

    private static RectMask? FindAbove(Transform? at)
    {
        for (; at is not null; at = at.Parent)
        {
            if (at.SceneObject.Get<RectMask>() is { IsActiveAndEnabled: true } mask) return mask;
            if (IsDrawnApart(at.SceneObject)) return null;
        }
        return null;
    }

    /// <summary>What a canvas draws over all others is cut off by none of their masks.</summary>
    private static bool IsDrawnApart(SceneObject o) => o.Get<Canvas>() is { IsActiveAndEnabled: true, OverrideSorting: true };

    public void Register(IClippable clippable)
    {
        if (!_targets.Contains(clippable)) _targets.Add(clippable);
        _isForced = true;
    }

    public void Unregister(IClippable clippable)
    {
        clippable.SetClipRect(default, false);
        _targets.Remove(clippable);
    }

    /// <summary>Whether a point of the screen lies inside this mask and all above it.</summary>
    public bool ShowsThrough(Vector2 screenPoint, Camera? camera) =>
        ScreenSpace.ToLocalPoint(RectTransform, screenPoint, camera, out var local) && OwnRect.Contains(local)
        && (FindOuter()?.ShowsThrough(screenPoint, camera) ?? true);

    internal static void ClipAll()
    {
        for (var i = 0; i < ActiveMasks.Count; i++) ActiveMasks[i].Clip();
    }

    protected internal override void OnEnable()
    {
        ActiveMasks.Add(this);
        TellBelow(Transform);
    }

    protected internal override void OnDisable()
    {
        ActiveMasks.Remove(this);
        TellBelow(Transform);
        _targets.Clear();
    }

    private Rect OwnRect
    {
        get
        {
            var rect = RectTransform.Rect;
            return Rect.MinMax(rect.xMin + Padding.X, rect.yMin + Padding.Y, rect.xMax - Padding.Z, rect.yMax - Padding.W);
        }
    }

    private static void TellBelow(Transform at)
    {
        var components = at.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is IClippable clippable) clippable.RecalculateClipping();
        for (var i = 0; i < at.ChildCount; i++) TellBelow(at.GetChild(i));
    }

    private void Clip()
    {
        if (_targets.Count == 0 || FindCanvas() is not { } canvas) return;
        var rect = FindRect(canvas.Root.Transform.WorldToLocal);
        var valid = rect is { width: > 0f, height: > 0f };
        var changed = _isForced || rect != _lastRect || valid != _lastValid;
        (_lastRect, _lastValid, _isForced) = (rect, valid, false);
        for (var i = _targets.Count - 1; i >= 0; i--)
        {
            var target = _targets[i];
            if (!EngineObject.IsLive(target))
            {
                _targets.RemoveAt(i);
                continue;
            }
            if (changed)
            {
                target.SetClipRect(rect, valid);
                target.SetClipSoftness(Softness);
            }
            target.Cull(rect, valid);
        }
    }

    /// <summary>What this mask and all above it leave over, in the space of the root canvas.</summary>
    private Rect FindRect(in Mat4 toCanvas)
    {
        var own = Bound(OwnRect, toCanvas * Transform.LocalToWorld);
        return FindOuter() is { } outer ? own.Intersect(outer.FindRect(toCanvas)) : own;
    }

    private RectMask? FindOuter() => FindAbove(Transform.Parent);

    /// <summary>The smallest rectangle along the axes that holds this one after the transformation.</summary>
    internal static Rect Bound(Rect rect, in Mat4 m)
    {
        if (rect.width < 0f || rect.height < 0f) return default;
        var bounds = new Bounds(new Vector3(rect.Center, 0f), new Vector3(rect.Size, 0f)).Transformed(m);
        return new Rect(bounds.Min.X, bounds.Min.Y, bounds.Size.X, bounds.Size.Y);
    }
}

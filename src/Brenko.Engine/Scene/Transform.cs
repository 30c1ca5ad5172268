namespace Brenko.Engine;

/// <summary>Place, turn and size of an object, relative to its parent.</summary>
public class Transform : Component
{
    private readonly List<Transform> _children = [];

    [Stored] private protected Vector3 _localPosition;
    [Stored] private Quaternion _localRotation = Quaternion.Identity;
    [Stored] private Vector3 _localScale = Vector3.One;

    private Mat4 _localToWorld;
    private bool _moved = true;

    public Transform? Parent { get; private set; }

    public int ChildCount => _children.Count;

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            MarkMoved();
        }
    }

    /// <summary>In degrees; z is applied first, then x, then y.</summary>
    public Vector3 LocalEuler
    {
        get => Engine.Rotation.ToEuler(_localRotation);
        set => LocalRotation = Engine.Rotation.Euler(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Position;
        set => LocalPosition = Parent is null ? value : Parent.WorldToLocal.MultiplyPoint(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? _localRotation : Parent.Rotation * _localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The product of all scales up to the root.</summary>
    public Vector3 WorldScale => Parent is null ? _localScale : Parent.WorldScale * _localScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Mat4 LocalToWorld
    {
        get
        {
            if (!_moved) return _localToWorld;
            var local = Mat4.TRS(LocalPosition, _localRotation, _localScale);
            _localToWorld = Parent is null ? local : Parent.LocalToWorld * local;
            _moved = false;
            return _localToWorld;
        }
    }

    public Mat4 WorldToLocal => LocalToWorld.Inverse;

    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null) return;
            Parent._children.Remove(this);
            Parent._children.Insert(Numbers.Clamp(value, 0, Parent._children.Count), this);
            OnTreeChanged();
            Parent.SceneObject.CallComponents(static c => c.OnChildrenChanged());
        }
    }

    public Transform GetChild(int index) => _children[index];

    /// <summary>The first direct child of that name, or null.</summary>
    public Transform? FindChild(string name)
    {
        foreach (var child in _children)
            if (child.Name == name) return child;
        return null;
    }

    /// <summary>The descendant at that path ("Wheel/Rim"), itself for an empty one, or null.</summary>
    public Transform? FindPath(string path)
    {
        Transform? at = this;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries)) at = at?.FindChild(name);
        return at;
    }

    /// <summary>True for itself too.</summary>
    public bool IsChildOf(Transform ancestor)
    {
        for (var at = this; at is not null; at = at.Parent)
            if (at == ancestor) return true;
        return false;
    }

    /// <summary>With scale and translation.</summary>
    public Vector3 PointToWorld(Vector3 local) => LocalToWorld.MultiplyPoint(local);

    public Vector3 PointToLocal(Vector3 world) => WorldToLocal.MultiplyPoint(world);

    /// <summary>Turned only: the length stays.</summary>
    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 DirectionToLocal(Vector3 world) => Vector3.Transform(world, Quaternion.Inverse(Rotation));

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public void SetLocalPose(Vector3 position, Quaternion rotation)
    {
        LocalPosition = position;
        LocalRotation = rotation;
    }

    /// <summary>Becomes the last child. The local placement stays as it is, unless the place in the world shall.</summary>
    public void SetParent(Transform? parent, bool keepWorld = false)
    {
        // What is dying takes no new place: nobody would remove it from there.
        if (parent == Parent || SceneObject.IsDying) return;
        if (parent is not null && parent.IsChildOf(this))
            throw new InvalidOperationException($"{parent} lies below {this} and can't become its parent.");
        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        AttachTo(parent);
        if (keepWorld)
        {
            SetPose(position, rotation);
            var outer = parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(Ratio(scale.X, outer.X), Ratio(scale.Y, outer.Y), Ratio(scale.Z, outer.Z));
        }
        SceneObject.RefreshActive();
        SceneObject.CallComponents(static c => c.OnParentChanged());

        static float Ratio(float a, float b) => b == 0f ? 0f : a / b;
    }

    /// <summary>Takes its place in the tree without running hooks of its own.</summary>
    internal void AttachTo(Transform? parent)
    {
        if (parent is not null && parent.SceneObject.IsTemplate != SceneObject.IsTemplate)
            throw new InvalidOperationException($"{this} and {parent}: a template and a living object can't be joined.");
        var former = Leave();
        Parent = parent;
        if (parent is not null) parent._children.Add(this);
        else if (!SceneObject.IsTemplate) Scene.Add(this);
        MarkMoved();
        OnTreeChanged();
        OnParentRectChanged();
        // Last, for these hooks may destroy either parent.
        former?.SceneObject.CallComponents(static c => c.OnChildrenChanged());
        parent?.SceneObject.CallComponents(static c => c.OnChildrenChanged());
    }

    internal void Detach()
    {
        var former = Leave();
        OnTreeChanged();
        former?.SceneObject.CallComponents(static c => c.OnChildrenChanged());
    }

    /// <returns>The parent until now.</returns>
    private Transform? Leave()
    {
        var former = Parent;
        if (former is null) Scene.Remove(this);
        else former._children.Remove(this);
        Parent = null;
        return former;
    }

    internal virtual void OnFieldsCopied() => MarkMoved();

    /// <summary>It has another parent or another place among its siblings.</summary>
    private protected virtual void OnTreeChanged() { }

    /// <summary>The parent is another one, or its rectangle is.</summary>
    private protected virtual void OnParentRectChanged() { }

    private protected void TellChildrenOfRect()
    {
        foreach (var child in _children) child.OnParentRectChanged();
    }

    /// <summary>Below a transform whose matrix is out of date all others are too, so the walk ends there.</summary>
    private protected void MarkMoved()
    {
        if (_moved) return;
        _moved = true;
        foreach (var child in _children) child.MarkMoved();
    }
}

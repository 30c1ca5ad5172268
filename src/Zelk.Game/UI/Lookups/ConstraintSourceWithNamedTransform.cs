/*
 * Feeds the transform that currently holds TransformName into one source slot of a constraint,
 * from the moment it is enabled until it is disabled.
 */
namespace Zelk.UI;

/// <summary>Lets a constraint follow whatever goes by a name.</summary>
public sealed class ConstraintSourceWithNamedTransform : Behaviour
{
    public TransformConstraint? Constraint;
    public int ConstraintIndex;
    public float Weight = 1f;
    public string? TransformName;

    [NotStored] private NamedTransformLookup.Lookup? _lookup;

    public void UpdateConstraints(Transform? source) =>
        Constraint.Alive()?.SetSource(ConstraintIndex, new TransformConstraint.Source(source, Weight));

    protected override void OnEnable()
    {
        _lookup = NamedTransformLookup.GetLookup(TransformName);
        if (_lookup == null) return;
        _lookup.OnTransformChanged += UpdateConstraints;
        // The event tells only of later changes, so the present holder is set here, or null when
        // there is none.
        UpdateConstraints(_lookup.transform);
    }

    protected override void OnDisable()
    {
        if (_lookup != null) _lookup.OnTransformChanged -= UpdateConstraints;
        _lookup = null;
    }
}

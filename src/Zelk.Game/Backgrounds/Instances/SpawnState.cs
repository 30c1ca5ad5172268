/*
 * Describes one placement completely. The constructor derives the world point from the parent
 * transform, the unwrapped point from the world point, the track time from the unwrapped point,
 * and the depths from the chain of parents. It refuses nothing: CanCreate has to be asked before
 * the state is used to place something.
 */
namespace Zelk.Backgrounds;

/// <summary>
/// Which template was placed, by whom, and where: under its parent, along the flat track, and in the world.
/// </summary>
public struct SpawnState
{
    /// <summary>For objects whose time on the track follows from their place.</summary>
    public const float UnknownTime = -50000f;
    /// <summary>
    /// Lies halfway between 0 and UnknownTime, so no exact comparison of floats is needed: -3 is
    /// kept as a real time, -50000 is worked out from the place.
    /// </summary>
    private const float UnknownTimeBuffer = -25000f;

    private const int MaxCreationDepth = 20;
    private const int MaxRecursionDepth = 3;

    public bool everSet;
    public SceneObject? template;
    public BackgroundMaterialReplacements? BackgroundMaterialReplacements;

    /// <summary>The pose lies on the sphere already.</summary>
    public bool isWrapped;

    /// <summary>How many instances it is inside of, and how many of those come from the same template.</summary>
    public int creationDepth, recursionDepth;
    public int localIndex;
    public BackgroundActiveLayer? activeLayer;
    public BackgroundAssetInstance? parent;
    public BackgroundBehaviour? createdInBehaviour;
    public Transform? parentTransform;
    public OrientedScaledPoint localPoint, worldPoint, unwrappedPoint;

    /// <summary>In seconds.</summary>
    public float trackTime;

    public SpawnState(
        BackgroundActiveLayer? layer, SceneObjectAssetReference? template, BackgroundBehaviour? createdInBehaviour,
        BackgroundAssetInstance? parent, Transform? parentTransform, int localIndex, bool isWrapped, float trackTime,
        in OrientedScaledPoint localPoint)
    {
        everSet = true;
        this.template = template.GetLoadedAsset();
        activeLayer = layer;
        BackgroundMaterialReplacements = layer.Alive()?.GetReplacements();
        // Without a given behaviour, the nearest one at or above the parent transform is searched
        // for.
        this.createdInBehaviour = createdInBehaviour ??
            parentTransform?.SceneObject.FindInAncestors<BackgroundBehaviour>();
        (this.parent, this.parentTransform) = (parent, parentTransform);
        (this.localIndex, this.isWrapped, this.localPoint) = (localIndex, isWrapped, localPoint);

        // The order matters from here: the unwrapped point needs the world point, and the time
        // needs the unwrapped point.
        worldPoint = parentTransform.GetWorldOrientedPoint().TransformPoint(localPoint);
        // The parameter decides here, not the field, which may still become true below for a point
        // that was given flat.
        unwrappedPoint = isWrapped ? worldPoint.UnwrappedAroundSphere(layer.GetSphereSizeSettings()) : worldPoint;
        this.trackTime = trackTime >= UnknownTimeBuffer
            ? trackTime : (float)(layer.Alive()?.SplineData).GetTimeForUnwrappedDistance(unwrappedPoint.Position.Z);
        // Something placed outside any instance has depth 1, and what is placed inside that has 2.
        // Depth 21 is refused by CanCreate.
        creationDepth = (parent.Alive()?.SpawnState.creationDepth ?? 0) + 1;
        recursionDepth = GetRecursionDepth(this.template, parent);
        if (!isWrapped && parentTransform?.SceneObject.FindInAncestors<WrapChildrenAroundSphere>() != null)
            this.isWrapped = true;
    }

    /// <summary>
    /// Besides the depths, this refuses a scale of about zero and stops once 10000 instances are
    /// alive.
    /// </summary>
    public readonly bool CanCreate =>
        creationDepth <= MaxCreationDepth && recursionDepth <= MaxRecursionDepth &&
            !localPoint.scale.IsAbout(Vector3.Zero) &&
        BackgroundAssetInstance.CurrentCreationCount < BackgroundAssetInstance.MaxInstanceCount;

    /// <summary>
    /// Counts from -1 for the first use of a template. Nested in itself it gets 0, 1, 2, 3, so five
    /// levels pass CanCreate and the sixth, with 4, doesn't. A null template stays at -1.
    /// </summary>
    private static int GetRecursionDepth(SceneObject? template, BackgroundAssetInstance? parent)
    {
        // The nearest ancestor from the same template ends the walk, as its own depth already
        // counts those further up.
        for (var at = parent.Alive(); at != null; at = at.SpawnState.parent.Alive())
            if (template != null && ReferenceEquals(at.ReadOnlyValues.template, template))
                return at.SpawnState.recursionDepth + 1;
        return -1;
    }
}

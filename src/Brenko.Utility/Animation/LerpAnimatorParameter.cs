/*
 * Each update reads the source as a number, moves the driven value part of the way towards it and
 * writes the result only if it differs. How far it moves depends on the length of the frame, so
 * that the easing looks much the same at different frame rates. The names are resolved at the
 * first update and the outcome is kept, also when it is invalid, so later changes to the names
 * have no effect on this instance.
 */
namespace Brenko.Utility;

/// <summary>
/// While its state runs, eases a float parameter or the weight of a layer towards the value of another parameter.
/// </summary>
public sealed class LerpAnimatorParameter : AnimatorBehaviour
{
    public enum FrictionConstants { None, Selectable }

    private const float SelectableFriction = 0.7f;
    private const float LongestFrame = 0.1f;
    private const float LongestStep = 1f / 30f;
    private const float CloseEnough = 0.001f;

    public string sourceParameter = "";

    /// <summary>The float parameter that is driven, or the layer.</summary>
    public string driveParameter = "";
    public bool driveLayerWeight;

    /// <summary>The layout around the animator depends on what is driven.</summary>
    public bool rebuildLayoutOnChange;
    public FrictionConstants frictionConstant;

    /// <summary>The share of the distance that is left after a sixtieth of a second.</summary>
    public float friction = 0.9f;

    private Cache? _cache;

    /// <summary>
    /// Drive holds a layer index when a layer weight is driven, otherwise the hash of a parameter.
    /// </summary>
    private readonly record struct Cache(bool Valid, AnimatorParameter.Kind SourceType, int SourceHash, int Drive);

    protected override void OnStateUpdate(Animator animator, AnimatorStateInfo state, int layer)
    {
        var cache = _cache ??= FindParameters(animator);
        if (!cache.Valid)
            return;
        var source = AnimatorUtils.GetParameterAsFloat(animator, cache.SourceHash, cache.SourceType);
        var current = driveLayerWeight ? animator.GetLayerWeight(cache.Drive) : animator.GetFloat(cache.Drive);
        var next = source + (current - source) * GetShareKept();
        // Easing alone only creeps nearer. The snap lets the value arrive, after which next equals
        // current and neither the write nor the layout rebuild is repeated.
        if (MathF.Abs(next - source) <= CloseEnough)
            next = source;
        if (next == current)
            return;

        if (driveLayerWeight)
            animator.SetLayerWeight(cache.Drive, next);
        else
            animator.SetFloat(cache.Drive, next);
        if (rebuildLayoutOnChange && animator.SceneObject.RectTransform is { } rect)
            LayoutRebuilder.MarkForRebuild(rect);
    }

    private float GetShareKept()
    {
        // A frame longer than 0.1 s counts as 0, which keeps the whole distance, so a hitch causes
        // no jump; others count as 1/30 s at most.
        var delta = Clock.UnscaledDelta > LongestFrame ? 0f : MathF.Min(Clock.UnscaledDelta, LongestStep);
        var kept = frictionConstant == FrictionConstants.Selectable ? SelectableFriction : friction;
        // With 0.9, a frame of 1/60 s keeps 0.9 of the distance and one of 1/30 s keeps 0.81: from
        // 0 towards 1, the value reaches 0.1 or 0.19.
        return MathF.Pow(kept, delta * 60f).Clamp01();
    }

    private Cache FindParameters(Animator animator)
    {
        var sourceHash = Animator.Hash(sourceParameter);
        var sourceType = TypeOf(animator, sourceHash);
        var driveHash = Animator.Hash(driveParameter);
        var drive = driveLayerWeight ? animator.GetLayerIndex(driveParameter) : driveHash;
        var canDrive = driveLayerWeight
            ? drive >= 0
            : TypeOf(animator, driveHash) == AnimatorParameter.Kind.Float && driveHash != sourceHash;
        // An undeclared source has the kind None and passes: it reads as 0, so the driven value
        // eases to 0.
        return new Cache(canDrive && sourceType != AnimatorParameter.Kind.Trigger, sourceType, sourceHash, drive);
    }

    private static AnimatorParameter.Kind TypeOf(Animator animator, int hash) =>
        AnimatorUtils.GetParameterIndex(animator, hash) is var index and >= 0
            ? animator.Parameters[index].Type
            : AnimatorParameter.Kind.None;
}

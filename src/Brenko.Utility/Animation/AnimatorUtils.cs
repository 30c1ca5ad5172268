using System.Collections;

namespace Brenko.Utility;

/// <summary>Writes parameters only where the controller declares them, and only when they change.</summary>
public static class AnimatorUtils
{
    private const float SmallestChange = 0.001f;

    /// <param name="alsoSetFloat">Gives the parameter's "Amount" twin 1 or 0, also when the switch was set already.</param>
    public static void SetBoolIfNeeded(this AnimatorCache cache, int hash, bool value, bool alsoSetFloat = false)
    {
        if (!Declares(cache, hash, AnimatorParameter.Kind.Bool))
            return;
        if (cache.animator!.GetBool(hash) != value)
            cache.animator.SetBool(hash, value);
        if (alsoSetFloat)
            SetAmount(cache, hash, value ? 1f : 0f);
    }

    /// <returns>Whether the parameter changed.</returns>
    public static bool SetIntegerIfNeeded(this AnimatorCache cache, int hash, int value, bool alsoSetFloat = false)
    {
        if (!Declares(cache, hash, AnimatorParameter.Kind.Int) || cache.animator!.GetInt(hash) == value)
            return false;
        cache.animator.SetInt(hash, value);
        if (alsoSetFloat)
            SetAmount(cache, hash, value);
        return true;
    }

    /// <inheritdoc cref="SetIntegerIfNeeded"/>
    public static bool SetFloatIfNeeded(this AnimatorCache cache, int hash, float value)
    {
        if (!Declares(cache, hash, AnimatorParameter.Kind.Float) ||
            MathF.Abs(cache.animator!.GetFloat(hash) - value) <= SmallestChange)
            return false;
        cache.animator.SetFloat(hash, value);
        return true;
    }

    public static void SetTriggerIfPossible(this AnimatorCache cache, int hash)
    {
        if (Declares(cache, hash, AnimatorParameter.Kind.Trigger))
            cache.animator!.SetTrigger(hash);
    }

    public static float GetFloat(this AnimatorCache cache, int hash) =>
        Declares(cache, hash, AnimatorParameter.Kind.Float) ? cache.animator!.GetFloat(hash) : 0f;

    /// <summary>Gives every parameter the value that it starts with.</summary>
    public static void ResetParameters(this AnimatorCache cache)
    {
        if (!cache.animator.IsAlive())
            return;
        var parameters = cache.animator.Parameters;
        for (var i = 0; i < parameters.Count; i++)
            cache.animator.SetFloat(parameters[i].Hash, parameters[i].DefaultValue);
    }

    /// <summary>All zero for an animator that is missing.</summary>
    public static AnimatorStateInfo GetStateInfo(Animator? animator, int layer = 0) =>
        animator.Alive()?.GetCurrentStateInfo(layer) ?? default;

    public static bool IsState(Animator? animator, int stateNameHash, int layer = 0) =>
        GetStateInfo(animator, layer).NameHash == stateNameHash;

    public static float GetStartTime(this Curve? curve) => curve?.FirstKeyTime ?? 0f;

    public static float GetEndTime(this Curve? curve) => curve?.LastKeyTime ?? 0f;

    public static bool IsValid(this Curve? curve) => curve.GetEndTime() > 0f;

    /// <summary>-1 for one that the controller does not declare.</summary>
    public static int GetParameterIndex(Animator animator, int hash) => animator.Controller?.IndexOf(hash) ?? -1;

    /// <summary>A switch counts as 1 or 0, a trigger as 0.</summary>
    public static float GetParameterAsFloat(Animator animator, int hash, AnimatorParameter.Kind type) =>
        type is AnimatorParameter.Kind.Float or AnimatorParameter.Kind.Int or AnimatorParameter.Kind.Bool
            ? animator.GetFloat(hash)
            : 0f;

    /// <summary>
    /// A routine that plays a clip on real time and calls back one frame after its end. On scaled time the player is
    /// left to itself, and nobody is called.
    /// </summary>
    public static IEnumerator Play(ClipPlayer player, string clipName, bool useTimeScale, Action? onComplete = null)
    {
        player.UnscaledTime = !useTimeScale;
        player.Play(clipName);
        if (useTimeScale)
            yield break;
        while (player.IsPlaying)
            yield return null;
        yield return null;
        onComplete?.Invoke();
    }

    private static bool Declares(in AnimatorCache cache, int hash, AnimatorParameter.Kind type) =>
        cache.animator.IsAlive() && cache.animator.Has(hash, type);

    private static void SetAmount(AnimatorCache cache, int hash, float value)
    {
        if (cache.Cache is { } known && known.MatchingAmountFloats.TryGetValue(hash, out var amount))
            cache.SetFloatIfNeeded(amount, value);
    }
}

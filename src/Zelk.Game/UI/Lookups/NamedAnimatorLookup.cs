/*
 * Keeps its animator in the PlayableLookup for lookupName while it is enabled, taken from a static
 * table that is emptied on a reset of static state.
 */
namespace Zelk.UI;

/// <summary>Lets timelines of other trees of objects move this one's animator, by name.</summary>
public sealed class NamedAnimatorLookup : Behaviour
{
    private static readonly Dictionary<string, PlayableLookup> s_Lookups = [];

    public string? lookupName;
    public Animator? animator;

    [NotStored] private PlayableLookup? _lookup;

    static NamedAnimatorLookup() => StaticState.OnReset(s_Lookups.Clear);

    public static PlayableLookup? GetLookup(string? lookupName) => PlayableLookup.Find(s_Lookups, lookupName);

    protected override void OnEnable()
    {
        _lookup = animator is null ? null : GetLookup(lookupName);
        _lookup?.Add(animator!);
    }

    protected override void OnDisable()
    {
        // Goes to the entry kept since OnEnable, so a lookupName changed in the meantime does not
        // matter.
        _lookup?.Remove(animator!);
        _lookup = null;
    }
}

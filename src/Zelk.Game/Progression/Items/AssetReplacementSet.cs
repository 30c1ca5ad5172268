namespace Zelk.Progression;

/// <summary>Lies in the template of an item: which assets it brings, and under which condition.</summary>
public sealed class AssetReplacementSet : Component
{
    private static readonly Comparer<AssetReplacement> CompareKeys = Comparer<AssetReplacement>.Create(
        static (a, b) => string.CompareOrdinal(a?.key, b?.key));

    public List<AssetReplacement> replacements = [];

    /// <summary>Used only for players who have chosen this variant; always when empty.</summary>
    public string constraint = "";

    /// <summary>
    /// Collects the assets of an item. What was collected first stays, unless the player has chosen a variant that
    /// brings the same.
    /// </summary>
    /// <param name="replacements">Sorted by key.</param>
    public static void AddAssetReplacements(
        SceneObjectAssetReference? reference, List<AssetReplacement> replacements, string? allowConstraint)
    {
        if (!reference.TryGetLoadedAsset(out SceneObject? item)) return;
        Add(item, replacements, allowConstraint);
        foreach (var below in item.Transform.AllChildrenTransformsRecursive())
            Add(below!.SceneObject, replacements, allowConstraint);
    }

    private static void Add(SceneObject item, List<AssetReplacement> into, string? allowConstraint)
    {
        foreach (var component in item.Components)
            if (component is AssetReplacementSet set && (set.constraint == "" || set.constraint == allowConstraint))
                foreach (var replacement in set.replacements) Add(replacement, into, set.constraint != "");
    }

    /// <param name="isChosen">The player has asked for it, so it goes before what is there.</param>
    public static void Add(AssetReplacement replacement, List<AssetReplacement> into, bool isChosen)
    {
        var at = into.BinarySearch(replacement, CompareKeys);
        if (at < 0) into.Insert(~at, replacement);
        else if (isChosen) into[at] = replacement;
    }
}

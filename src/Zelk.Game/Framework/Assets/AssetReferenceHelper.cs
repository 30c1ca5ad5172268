/*
 * Answers questions about an asset reference without making the caller test for null first. Most
 * of them read the state the reference already has; the TryGet methods also turn it into a typed
 * result, and true then promises a non-null value. TryGetEmptyOrLoadedAsset is the exception. The
 * list methods compare by AssetReference.Equals.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zelk.Framework;

/// <summary>Questions about references that may be missing.</summary>
public static class AssetReferenceHelper
{
    public static bool HasAsset([NotNullWhen(true)] this AssetReference? reference) =>
        reference != null && (reference.AssetName.IsNotNullOrEmpty() || reference.Guid != "");

    public static bool HasError(this AssetReference? reference) => reference is { HasError: true };

    /// <summary>
    /// A missing reference counts as done, so nobody waits for it.
    /// </summary>
    public static bool IsDoneLoading(this AssetReference? reference) => reference?.IsDoneLoading ?? true;

    public static T? GetLoadedAsset<T>(this AssetReference<T>? reference) where T : EngineObject => reference?.Asset;

    public static bool TryGetLoadedAsset<T>(this AssetReference<T>? reference, [NotNullWhen(true)] out T? asset)
        where T : EngineObject
    {
        asset = reference?.Asset.Alive();
        return asset != null;
    }

    public static bool TryGetLoadedAsset<T>(this AssetReference? reference, [NotNullWhen(true)] out T? asset)
        where T : EngineObject
    {
        // A loaded object of another type than T gives false, just like one that is not loaded.
        asset = reference?.LoadedObject.Alive() as T;
        return asset != null;
    }

    /// <summary>True with no asset for a reference that names none.</summary>
    public static bool TryGetEmptyOrLoadedAsset<T>(this AssetReference<T>? reference, out T? asset)
        where T : EngineObject
    {
        // Set first because a reference without an asset ends the test early. The result is then
        // true with a null asset, so callers must still check it.
        asset = null;
        return !reference.HasAsset() || reference.TryGetLoadedAsset(out asset);
    }

    public static bool TryGetHandle<THandle>(this AssetReference? reference, [NotNullWhen(true)] out THandle? handle)
        where THandle : class, IAssetHandle
    {
        handle = reference?.GetAssetHandle() as THandle;
        return handle != null;
    }

    /// <returns>False when the list names this asset already.</returns>
    public static bool AddUniqueAssetReference<T>(this List<T> references, T reference) where T : AssetReference
    {
        // Looks through the whole list, so adding many references one by one takes quadratic time.
        if (references.ContainsAssetReference(reference)) return false;
        references.Add(reference);
        return true;
    }

    public static bool ContainsAssetReference<T>(this IReadOnlyList<T> references, AssetReference? reference)
        where T : AssetReference
    {
        for (var i = 0; i < references.Count; i++)
            if (AssetReference.Equals(references[i], reference)) return true;
        return false;
    }
}

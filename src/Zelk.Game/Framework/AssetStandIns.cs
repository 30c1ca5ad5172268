/*
 * Defines asset references and the handles that depend on them. A reference loads nothing itself:
 * it reports what has been put into LoadedObject or HasError, and the helper extensions let
 * callers ask the same of a null reference. LoadingHandle is a state machine for data built from
 * such assets: LoadIfNeeded starts it, UpdateHandle repeats Loading until a subclass sets State to
 * Loaded, and DestroyIfNeeded ends it. While loading, it notes in usedAssetReferences which assets
 * it draws on.
 */
namespace Zelk.Framework;

/// <summary>Names a piece of content: by its GUID, or by a place inside a player's own file.</summary>
public class AssetReference
{
    public string bundle = "";
    public string assetName = "";
    public string m_guid = "";

    [NotStored] public IMultiAssetSaveFile? customFile;

    public string Guid => m_guid;

    public string AssetName => assetName;

    public string Bundle => bundle;

    public bool IsCustomFile => customFile != null;

    public EngineObject? LoadedObject { get; set; }

    public bool HasError { get; set; }

    /// <summary>
    /// Depends on the object still being alive: once a loaded object is destroyed, this turns false
    /// again unless HasError is set.
    /// </summary>
    public bool IsDoneLoading => HasError || LoadedObject.IsAlive();

    /// <summary>
    /// The runtime type is part of the key, so a texture reference and an audio reference with the
    /// same GUID get different keys, although Equals calls them equal. File id 0 means no custom
    /// file.
    /// </summary>
    public AssetReferenceKey GetReferenceKey() => new(Guid, Bundle, AssetName, GetType(), customFile?.FileId ?? 0);

    public static bool Equals(AssetReference? a, AssetReference? b)
    {
        if (ReferenceEquals(a, b)) return true;
        if (a == null || b == null) return false;
        // One GUID is enough to decide by GUID alone: "a1" against an empty one is unequal, even
        // if bundle and name match.
        if (a.Guid != "" || b.Guid != "") return a.Guid == b.Guid;
        return a.assetName == b.assetName && a.bundle == b.bundle && ReferenceEquals(a.customFile, b.customFile);
    }
}

public class AssetReference<T> : AssetReference where T : EngineObject
{
    /// <summary>
    /// Null while nothing is loaded, after the object was destroyed, and also when the loaded
    /// object is not a T.
    /// </summary>
    public T? Asset => LoadedObject.Alive() as T;
}

public readonly record struct AssetReferenceKey(
    string? Guid, string? Bundle, string? AssetName, Type? Type, int CustomFileId);

public static class AssetReferenceHelper
{
    public static bool HasAsset(this AssetReference? reference) =>
        reference != null && (reference.AssetName != "" || reference.Guid != "");

    public static bool HasError(this AssetReference? reference) => reference is { HasError: true };

    /// <summary>
    /// A null reference counts as done, so waiting for an optional asset does not wait forever.
    /// </summary>
    public static bool IsDoneLoading(this AssetReference? reference) => reference?.IsDoneLoading ?? true;

    public static T? GetLoadedAsset<T>(this AssetReference<T>? reference) where T : EngineObject => reference?.Asset;

    public static bool TryGetLoadedAsset<T>(
        this AssetReference<T>? reference, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? asset)
        where T : EngineObject
    {
        asset = reference?.Asset;
        return asset != null;
    }
}

public class SceneObjectAssetReference : AssetReference<SceneObject>;

public class Texture2DAssetReference : AssetReference;

public class AudioClipAssetReference : AssetReference;

public class AssetScope
{
    public bool ChangeReference(AssetReference? reference) => true;
}

public class AssetScopeGroup
{
    public event Action? OnShouldClearCache
    {
        add { }
        remove { }
    }

    public void ChangeReferences<T>(IReadOnlyList<T>? references) where T : AssetReference
    {
    }

    public void ChangeReferences()
    {
    }
}

public interface ISaveDataFile
{
    bool IsDirty { get; }

    int FileHash { get; }

    string FileNameNoExtension { get; }

    void MarkDirty();

    bool WriteToDiskIfDirty(bool force);
}

public interface IMultiAssetSaveFile : ISaveDataFile
{
    int FileId { get; }

    bool Rename(string newNameWithoutExtension);
}

/// <summary>An asset that is loaded through a reference and says when it changed.</summary>
public interface IAssetFromReference
{
    bool HasHandleLoaded { get; set; }

    /// <summary>The player's file that the asset came from; none for built-in content.</summary>
    IMultiAssetSaveFile? CustomFile { get; set; }

    void OnHandleLoaded();

    void OnHandleUnloaded();
}

public static class AssetHandleHelper
{
    public static event Action<IAssetFromReference>? OnAssetChanged;

    public static void SignalAssetChange(IAssetFromReference asset) => OnAssetChanged?.Invoke(asset);
}

public abstract class LoadingHandleDataAsset : DataAsset
{
    public virtual void SignalChange()
    {
    }

    /// <summary>
    /// Goes through SignalChange, so a subclass that overrides that one method reacts to both
    /// calls.
    /// </summary>
    public virtual void SetDirty() => SignalChange();
}

public interface IUsesAssetReferences
{
    /// <summary>
    /// AssetLoadingSystem calls this on all affected objects before it asks the first of them to
    /// reload, so drop stale data here and read nothing from other users yet.
    /// </summary>
    void ClearCachesBecauseAssetReferenceChanged();

    void ReloadDataBecauseAssetReferenceChanged();
}

public enum HandleState
{
    Unloaded = 0,
    Loading = 1,
    Loaded = 2,
    Destroyed = 3,
}

public abstract class LoadingHandle : IUsesAssetReferences
{
    private static int _nextGlobalHandleId = 1;

    public readonly List<UsedAssetReference> usedAssetReferences = [];
    private HandleState _state;

    public int RefCount { get; private set; }

    /// <summary>
    /// Counts up from 1 across all kinds of handle, because the counter belongs to the non-generic
    /// base class.
    /// </summary>
    public int HandleId { get; } = _nextGlobalHandleId++;

    public HandleState State
    {
        get => _state;
        protected set
        {
            // A loaded handle ignores Loading and Loaded. To load again it has to pass through
            // Unloaded first.
            if (_state == HandleState.Loaded && value is HandleState.Loading or HandleState.Loaded) return;
            // Loaded can be entered only from Loading: setting it on an Unloaded or Destroyed
            // handle does nothing.
            if (value == _state || (value == HandleState.Loaded && _state != HandleState.Loading)) return;
            _state = value;
            // The field is already set here, so overrides of EnterState see the new state and may
            // set State again themselves.
            EnterState(value);
            // Reads the field, not value, as EnterState may have moved on. The first Loading call
            // happens at once, so a handle whose assets are ready can go from Unloaded to Loaded
            // within one LoadIfNeeded.
            if (_state == HandleState.Loading) Loading();
        }
    }

    public virtual void ClearCachesBecauseAssetReferenceChanged()
    {
    }

    public abstract void ReloadDataBecauseAssetReferenceChanged();

    /// <summary>
    /// Borrow and Return only count here; reaching zero does not destroy the handle.
    /// </summary>
    public virtual void Borrow() => RefCount++;

    public virtual void Return() => RefCount--;

    public void LoadIfNeeded()
    {
        if (State == HandleState.Unloaded) State = HandleState.Loading;
    }

    public void DestroyIfNeeded()
    {
        if (State != HandleState.Destroyed) State = HandleState.Destroyed;
    }

    public bool IsDestroyingOrDestroyed() => State == HandleState.Destroyed;

    /// <summary>
    /// To be called repeatedly: each call gives a handle that is still loading another try, and
    /// does nothing in other states.
    /// </summary>
    public void UpdateHandle()
    {
        if (State == HandleState.Loading) Loading();
    }

    public void ReloadIfPossible()
    {
        if (State is not (HandleState.Loading or HandleState.Loaded)) return;
        // The old references go first, so that Reload does not mix them with those it uses now.
        ClearUsedAssetReferencesWhenReloading();
        Reload();
    }

    public void AddUsedAssetReference(AssetReference? reference, bool loadNow)
    {
        // References are taken only while loading; calls in another state, or with a reference
        // that names nothing, are ignored.
        if (State != HandleState.Loading || !reference.HasAsset()) return;
        // Compares by named asset, not by instance, so two reference objects with the same GUID
        // leave one entry.
        foreach (var used in usedAssetReferences)
            if (AssetReference.Equals(used.AssetReference, reference)) return;
        usedAssetReferences.Add(new UsedAssetReference(reference!));
    }

    public void SetAssetReferenceNeedsToBeLoaded(AssetReference? reference, bool needsToBeLoaded)
    {
    }

    public void ClearAllUsedAssetReferences() => usedAssetReferences.Clear();

    /// <summary>
    /// Answers false for every object until a subclass overrides DidUseObject.
    /// </summary>
    public virtual bool UsedObjectChanged(EngineObject o) => DidUseObject(o);

    protected virtual bool DidUseObject(EngineObject o) => false;

    protected abstract void ClearUsedAssetReferencesWhenReloading();

    protected virtual void FirstLoadedAssetReference(AssetReference reference)
    {
    }

    protected abstract HandleIssue GetIssueTypeForAssetReference(AssetReference reference);

    protected virtual void EnterState(HandleState state)
    {
        switch (state)
        {
            case HandleState.Destroyed:
                // Cleared before Destroying, which therefore can no longer look up the used
                // references in the list.
                ClearAllUsedAssetReferences();
                Destroying();
                break;
            case HandleState.Loaded:
                // Runs before the event, so listeners find the finished result.
                EnterLoaded();
                InvokeLoadedEvent();
                break;
            case HandleState.Loading:
                EnterLoading();
                break;
        }
    }

    protected abstract void EnterLoaded();

    protected virtual void EnterLoading()
    {
    }

    protected abstract void Loading();

    protected abstract void Destroying();

    protected abstract void Reload();

    protected virtual void InvokeLoadedEvent()
    {
    }

    public sealed class UsedAssetReference(AssetReference reference)
    {
        public AssetReference AssetReference { get; } = reference;

        public bool isDoneLoading;
    }
}

public static class LoadingHandleHelpers
{
    /// <summary>
    /// False for null too, so a true answer lets the caller use the handle without a null check.
    /// </summary>
    public static bool IsLoaded([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this LoadingHandle? handle) =>
        handle is { State: HandleState.Loaded };
}

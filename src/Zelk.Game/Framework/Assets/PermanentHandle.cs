namespace Zelk.Framework;

public sealed class PermanentHandle<T> : IPermanentHandle where T : EngineObject
{
    private readonly string _guid;
    private ContentLoad? _load;

    /// <summary>Begins to load at once.</summary>
    public PermanentHandle(PermanentReference reference)
    {
        _guid = reference.guid ?? "";
        _load = ContentStore.Find(_guid)?.Bundle.LoadAsync(_guid, typeof(T));
        HasError = _load == null;
        UpdateHandle();
    }

    public bool IsLoaded => Asset.IsAlive();

    public bool HasError { get; private set; }

    public T? Asset { get; private set; }

    EngineObject? IPermanentHandle.Asset => Asset;

    public bool UpdateHandle()
    {
        if (_load is not { IsDone: true }) return IsLoaded;
        Asset = _load.Main as T;
        HasError = Asset == null;
        _load = null;
        return IsLoaded;
    }

    public override string ToString() => $"{typeof(T).Name} {_guid}";
}

/*
 * Keeps the store constructed last as the one Instance of its type, until StaticState resets it.
 */
namespace Zelk.Framework;

/// <summary>A store that everybody reaches.</summary>
public abstract class DataStore<T> : DataStore where T : DataStore<T>
{
    static DataStore() => StaticState.OnReset(static () => Instance = null);

    protected DataStore() => Instance = (T)this;

    public static T? Instance { get; private set; }
}

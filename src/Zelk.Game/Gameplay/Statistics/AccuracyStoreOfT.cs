/*
 * Gives each kind of store its own Instance, as generic statics are separate per T.
 */
namespace Zelk.Gameplay;

public abstract class AccuracyStore<T> : AccuracyStore where T : AccuracyStore<T>
{
    static AccuracyStore() => StaticState.OnReset(static () => Instance = null);

    protected AccuracyStore() => Instance = (T)this;

    public static T? Instance { get; private set; }
}

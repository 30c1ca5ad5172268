/*
 * Keeps hooked components in one list per update group and one for late updates.
 * Component.RefreshHooks registers a component just before its enable hook, and Unhook takes it
 * out just before its disable hook. A pass first starts the waiting components, then sweeps gaps
 * and walks the entries present at that moment. An exception from a hook is logged, and the walk
 * goes on.
 */
namespace Brenko.Engine;

/// <summary>The components whose per-frame hooks run, in order.</summary>
internal static class ComponentHooks
{
    /// <summary>
    /// Indexed by group number, so no group may be numbered above Others.
    /// </summary>
    private static readonly HookList[] Updates = new HookList[(int)UpdateGroup.Others + 1];
    private static readonly HookList LateUpdates = new();
    private static readonly List<Component> ToStart = [];

    static ComponentHooks()
    {
        for (var i = 0; i < Updates.Length; i++) Updates[i] = new HookList();
        StaticState.OnReset(() =>
        {
            foreach (var list in Updates) list.Clear();
            LateUpdates.Clear();
            ToStart.Clear();
        });
    }

    public static void Register(Component c)
    {
        var type = c.Type;
        if (type.HasStart && !c.IsStarted) ToStart.Add(c);
        if (type.HasUpdate) c.UpdateEntry = Updates[(int)type.Group].Add(c);
        if (type.HasLateUpdate) c.LateUpdateEntry = LateUpdates.Add(c);
    }

    public static void Unregister(Component c)
    {
        // Removing only empties the entry, so a pass under way keeps its indexes and skips it.
        c.UpdateEntry?.Remove();
        c.LateUpdateEntry?.Remove();
        c.UpdateEntry = c.LateUpdateEntry = null;
    }

    public static void RunUpdates()
    {
        foreach (var list in Updates)
        {
            // Repeated before each group: a component enabled by an earlier group's update is
            // started before its own group runs.
            StartNew();
            list.Sweep();
            var entries = list.Entries;
            // What an update adds gets its first turn in the next frame.
            for (int i = 0, count = entries.Count; i < count; i++)
            {
                if (entries[i].Component is not { } c) continue;
                try
                {
                    c.OnUpdate();
                }
                catch (Exception e)
                {
                    Log.Exception(e, $"update of {c}");
                }
            }
        }
    }

    public static void RunLateUpdates()
    {
        StartNew();
        LateUpdates.Sweep();
        var entries = LateUpdates.Entries;
        for (int i = 0, count = entries.Count; i < count; i++)
        {
            if (entries[i].Component is not { } c) continue;
            try
            {
                c.OnLateUpdate();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"late update of {c}");
            }
        }
    }

    private static void StartNew()
    {
        // Starting one may activate others, which then start too.
        for (var i = 0; i < ToStart.Count; i++)
        {
            var c = ToStart[i];
            // Switched off and on again while waiting, a component is listed twice, but IsStarted
            // lets only the first entry through. One that is unhooked now is dropped, and Register
            // lists it again later.
            if (c.IsStarted || !c.IsHooked) continue;
            c.IsStarted = true;
            try
            {
                c.OnStart();
            }
            catch (Exception e)
            {
                Log.Exception(e, $"start of {c}");
            }
        }
        ToStart.Clear();
    }
}

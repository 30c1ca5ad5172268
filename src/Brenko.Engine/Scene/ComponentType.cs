/*
 * Reflects once over a component class and caches which hooks it overrides and its update group,
 * so that ComponentHooks registers components only for hooks they override.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Brenko.Engine;

/// <summary>What the loop needs to know of a component class, found out once.</summary>
internal sealed class ComponentType
{
    private static readonly ConcurrentDictionary<Type, ComponentType> Known = new();

    public readonly bool HasStart, HasUpdate, HasLateUpdate, HasAnimated;
    public readonly UpdateGroup Group;

    private ComponentType(Type type)
    {
        HasStart = Overrides(type, nameof(Component.OnStart));
        HasUpdate = Overrides(type, nameof(Component.OnUpdate));
        HasLateUpdate = Overrides(type, nameof(Component.OnLateUpdate));
        HasAnimated = Overrides(type, nameof(Component.OnAnimated));
        // An attribute on a base class counts too; without any, the group is Others.
        Group = type.GetCustomAttribute<UpdateInAttribute>(inherit: true)?.Group ?? UpdateGroup.Others;
    }

    public static ComponentType Of(Type type) => Known.GetOrAdd(type, static t => new ComponentType(t));

    /// <summary>
    /// The lookup yields the most derived version, so Component is the declaring type only while no
    /// subclass overrides the hook.
    /// </summary>
    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)!
            .DeclaringType != typeof(Component);
}

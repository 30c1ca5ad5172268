/*
 * Inspects a newly built template in debug builds by holding each component against a fresh
 * instance of its type. Run gathers the components and makes the fresh ones, and Compare walks
 * their fields. A value that differs in a field neither stored nor marked NotStored only logs a
 * warning, while a listener that hangs on a closure throws.
 */
using System.Collections;
using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Brenko.Engine;

/// <summary>
/// Finds what a template would lose in its copies: values in fields that nobody marked as stored, and listeners that
/// cannot be bound to the copy.
/// </summary>
internal static class TemplateCheck
{
    /// <summary>Tests build the same ones again for each game that they start.</summary>
    private static readonly HashSet<(MethodInfo, string)> Checked = [];

    [Conditional("DEBUG")]
    public static void Run(SceneObject template, Delegate builder)
    {
        // The pair is noted before the check, so a template that throws is not checked again under
        // the same builder and name.
        if (!Checked.Add((builder.Method, template.Name))) return;
        var all = new List<Component>();
        template.GetAllInDescendants(all, inactiveToo: true);
        var fresh = new Dictionary<Type, Component>();
        foreach (var component in all)
        {
            if (component is Transform) continue;
            // One fresh instance serves all components of its type. The type needs a constructor
            // without parameters, public or not, else this throws.
            if (!fresh.TryGetValue(component.GetType(), out var other))
                fresh[component.GetType()] = other = (Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!;
            Compare(component, other, template);
        }
    }

    private static void Compare(Component component, Component fresh, SceneObject template)
    {
        // Private fields of a base type are not listed for the derived type, so each level is
        // asked for its own, up to the engine's base classes.
        for (var type = component.GetType(); type.Assembly != typeof(Component).Assembly || !IsBase(type); type = type.BaseType!)
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var value = field.GetValue(component);
                // This comes before the question of storage, so stored fields are held to it too.
                if (value is Delegate listener) RefuseClosures(listener, component, field, template);
                if (!StoredField.IsStored(field) && !field.IsDefined(typeof(NotStoredAttribute)) && Differ(value, field.GetValue(fresh)))
                    Log.Warning($"{component} in template '{template.Name}': {field.Name} is not stored, so copies lose its value.");
            }
    }

    private static bool IsBase(Type type) =>
        type == typeof(Component) || type == typeof(Behaviour) || type == typeof(EngineObject);

    /// <summary>
    /// Collections are compared by count alone: two lists of 3 different items pass, 0 against 3
    /// does not. Other objects differ only when one side is null.
    /// </summary>
    private static bool Differ(object? a, object? b) =>
        a is null || b is null ? a != b
        : a is string || a.GetType().IsValueType ? !a.Equals(b)
        : a is ICollection some && b is ICollection others && some.Count != others.Count;

    /// <summary>
    /// A lambda that uses only its component's members is called on the component itself and
    /// passes. One that captures a local is called on a generated object with fields, and is
    /// refused.
    /// </summary>
    private static void RefuseClosures(Delegate listeners, Component component, FieldInfo field, SceneObject template)
    {
        foreach (var call in listeners.GetInvocationList())
            if (call.Target is { } target && target.GetType().IsDefined(typeof(CompilerGeneratedAttribute)) && !IsStaticLambda(target))
                throw new InvalidOperationException(
                    $"{component} in template '{template.Name}': {field.Name} listens through a closure, which copies would " +
                    "share. Give a method of a component instead.");
    }

    // A lambda that captures nothing is called on one shared object without fields.
    private static bool IsStaticLambda(object target) =>
        target.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).Length == 0;
}

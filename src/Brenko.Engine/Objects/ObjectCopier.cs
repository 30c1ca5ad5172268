using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Brenko.Engine;

/// <summary>
/// Copies stored fields deeply. References to engine objects inside the copied tree are redirected to their copies,
/// those outside are shared, and listeners are bound to the copied target.
/// </summary>
public sealed class ObjectCopier
{
    private static readonly ConcurrentDictionary<Type, bool> Plain = new();
    private static readonly ConcurrentDictionary<Type, ConstructorInfo?> Constructors = new();

    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);

    /// <summary>Says that every reference to the first object becomes one to the second.</summary>
    public void Redirect(object original, object copy) => _copies[original] = copy;

    public void CopyFields(object from, object to) => FieldCopier.Of(from.GetType()).Copy(from, to, this);

    public object? Copy(object? value)
    {
        if (value is null or string or Type) return value;
        if (value is ValueType) return CopyStruct(value);
        if (_copies.TryGetValue(value, out var known)) return known;
        return value switch
        {
            EngineObject => value,
            Delegate listener => Rebind(listener),
            Array array => CopyArray(array),
            IList list when value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>) =>
                CopyList(list),
            _ => CopyClass(value),
        };
    }

    /// <summary>Holds no reference anywhere, so that its bits are the copy.</summary>
    internal static bool IsPlain(Type type) => type.IsValueType && Plain.GetOrAdd(type, static t =>
        t.IsPrimitive || t.IsEnum || Array.TrueForAll(t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic),
            static f => f.FieldType.IsPointer || IsPlain(f.FieldType)));

    private object Rebind(Delegate listener)
    {
        var calls = listener.GetInvocationList();
        for (var i = 0; i < calls.Length; i++)
            if (calls[i].Target is { } target && _copies.TryGetValue(target, out var copy))
                calls[i] = Delegate.CreateDelegate(calls[i].GetType(), copy, calls[i].Method);
        return Delegate.Combine(calls)!;
    }

    private Array CopyArray(Array array)
    {
        var copy = (Array)array.Clone();
        if (array.Rank != 1 || IsPlain(array.GetType().GetElementType()!)) return copy;
        for (var i = 0; i < array.Length; i++) copy.SetValue(Copy(array.GetValue(i)), i);
        return copy;
    }

    private object CopyList(IList list)
    {
        // The constructor copies the items as they are, which is all that plain ones need.
        if (IsPlain(list.GetType().GenericTypeArguments[0])) return Activator.CreateInstance(list.GetType(), list)!;
        var copy = (IList)Activator.CreateInstance(list.GetType(), list.Count)!;
        foreach (var item in list) copy.Add(Copy(item));
        return copy;
    }

    private object CopyStruct(object value)
    {
        if (IsPlain(value.GetType())) return value;
        var copy = RuntimeHelpers.GetObjectValue(value);
        CopyFields(value, copy);
        return copy;
    }

    private object CopyClass(object value)
    {
        // Without a constructor of its own to call, the object is nobody's data: a service, a type, a closure.
        var constructor = Constructors.GetOrAdd(value.GetType(), static t =>
            t.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes));
        if (constructor is null) return value;
        var copy = constructor.Invoke(null);
        _copies[value] = copy;
        CopyFields(value, copy);
        return copy;
    }
}

using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Brenko.Engine;

/// <summary>
/// Copies stored fields deeply. References to engine objects inside the copied tree are redirected to their copies,
/// those outside are shared, and listeners are bound to the copied target.
/// </summary>
public sealed class ObjectCopier
{
    private readonly Dictionary<object, object> _copies = new(ReferenceEqualityComparer.Instance);

    /// <summary>Says that every reference to the first object becomes one to the second.</summary>
    public void Redirect(object original, object copy) => _copies[original] = copy;

    public void CopyFields(object from, object to)
    {
        foreach (var field in StoredField.Of(from.GetType()))
            field.Field.SetValue(to, Copy(field.Field.GetValue(from)));
    }

    public object? Copy(object? value)
    {
        if (value is null || value is string or Type || value.GetType().IsPrimitive || value.GetType().IsEnum) return value;
        if (_copies.TryGetValue(value, out var known)) return known;
        return value switch
        {
            EngineObject => value,
            Delegate listener => Rebind(listener),
            Array array => CopyArray(array),
            IList list when value.GetType().IsGenericType => CopyList(list),
            ValueType => CopyStruct(value),
            _ => CopyClass(value),
        };
    }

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
        var copy = (IList)Activator.CreateInstance(list.GetType())!;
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
        var constructor = value.GetType().GetConstructor(
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes);
        if (constructor is null) return value;
        var copy = constructor.Invoke(null);
        _copies[value] = copy;
        CopyFields(value, copy);
        return copy;
    }

    /// <summary>Holds no reference anywhere, so that its bits are the copy.</summary>
    private static bool IsPlain(Type type) =>
        type.IsValueType && (bool)typeof(RuntimeHelpers)
            .GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!
            .MakeGenericMethod(type).Invoke(null, null)! == false;
}

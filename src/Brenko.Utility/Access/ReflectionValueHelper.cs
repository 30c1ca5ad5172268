/*
 * Lets callers use a handle without checking it first: as extension methods these accept null and
 * answer it with a default, null or false. Otherwise the handle supplies the object, and reads,
 * writes and calls go to that.
 */
using System.Reflection;

namespace Brenko.Utility;

/// <summary>Handles may have found no member, and are null then.</summary>
public static class ReflectionValueHelper
{
    /// <exception cref="InvalidCastException">The member is of another type.</exception>
    public static T? GetValue<T>(this InternalAccess.ReflectionValue<T>? handle)
    {
        if (handle == null) return default;
        handle.TryGetValue(out var value);
        // A read that failed and a member that holds null both arrive here as null, which a T such
        // as int cannot hold, so that case throws. The cast unboxes exactly: an int member read as
        // long throws too.
        return value == null && default(T) is not null ? throw new InvalidCastException($"There is no {typeof(T).Name}.") : (T?)value;
    }

    public static bool SetValue<T>(this InternalAccess.ReflectionValue<T>? handle, T value) => handle?.TrySetValue(value) == true;

    public static TAccess? GetAccess<TAccess>(this InternalAccess.ReflectionAccessedValue<TAccess>? handle) where TAccess : InternalAccess.AccessType, new() =>
        handle?.Access;

    public static bool TryInvokeMethod(this InternalAccess.ReflectionMethod? method, out object? returnValue, params object?[] parameters)
    {
        returnValue = null;
        if (method == null || !method.TryGetObject(out var obj) || method.MemberInfo is not MethodInfo found) return false;
        returnValue = found.Invoke(obj, parameters);
        return true;
    }

    /// <summary>
    /// The default also stands for a result that is null or not a T, although the method has run by
    /// then.
    /// </summary>
    public static T? InvokeMethodOrReturnDefault<T>(this InternalAccess.ReflectionMethod? method, params object?[] parameters) =>
        method.TryInvokeMethod(out var result, parameters) && result is T value ? value : default;

    public static object? Invoke(this InternalAccess.ReflectionMethod? method, params object?[] parameters)
    {
        method.TryInvokeMethod(out var result, parameters);
        return result;
    }
}

using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>Tests that hand out what they have tested. A destroyed engine object counts as missing.</summary>
public static class ConstructorUtils
{
    public static bool IsNotNull<T>([NotNullWhen(true)] this T? value, [NotNullWhen(true)] out T? outValue)
        where T : class =>
        (outValue = value.Alive()) != null;

    public static bool IsNull<T>([NotNullWhen(false)] this T? value, [NotNullWhen(false)] out T? outValue)
        where T : class =>
        !value.IsNotNull(out outValue);

    public static bool IsNotNullCast<T, T2>([NotNullWhen(true)] this T? value, [NotNullWhen(true)] out T2? outValue)
        where T : class where T2 : class =>
        (outValue = value.Alive() as T2) != null;

    /// <summary>Destroyed or not: only asks whether there is a reference.</summary>
    public static bool IsNotNullClass<T>([NotNullWhen(true)] this T? value, [NotNullWhen(true)] out T? outValue)
        where T : class =>
        (outValue = value) != null;

    /// <inheritdoc cref="IsNotNullClass{T}"/>
    public static bool IsNullClass<T>([NotNullWhen(false)] this T? value, [NotNullWhen(false)] out T? outValue)
        where T : class =>
        (outValue = value) == null;

    public static void DefaultNew<T>(out T setToValue) where T : new() => setToValue = new T();
}

using System.Diagnostics.CodeAnalysis;

namespace Brenko.Utility;

/// <summary>
/// Reads a value of any plain type from a text: whole numbers, fractions, dates, identifiers, versions, enumerations,
/// and all of these but the last two as values that may be missing. A text that does not parse gives false and the
/// type's default, never an error, and so does a type that no text can be read as.
/// </summary>
public static class TryParseExtension
{
    private static readonly Dictionary<Type, Delegate> _parsers = [];

    static TryParseExtension()
    {
        Register<bool>(bool.TryParse);
        Register<char>(char.TryParse);
        Register<sbyte>(sbyte.TryParse);
        Register<byte>(byte.TryParse);
        Register<short>(short.TryParse);
        Register<ushort>(ushort.TryParse);
        Register<int>(int.TryParse);
        Register<uint>(uint.TryParse);
        Register<long>(long.TryParse);
        Register<ulong>(ulong.TryParse);
        Register<float>(float.TryParse);
        Register<double>(double.TryParse);
        Register<decimal>(decimal.TryParse);
        Register<DateTime>(DateTime.TryParse);
        Register<TimeSpan>(TimeSpan.TryParse);
        Register<Guid>(Guid.TryParse);
        _parsers.Add(typeof(Version), new TryParseDelegate<Version>(Version.TryParse));
    }

    public delegate bool TryParseDelegate<T>(string? value, [MaybeNullWhen(false)] out T result);

    /// <summary>Reads the text without the blanks around it. Enumerations go by the exact name or by number.</summary>
    public static bool TryParse<T>(this string? value, [MaybeNullWhen(false)] out T result)
    {
        if (TryParser<T>.parser is { } parser)
            return parser(value.SafeTrim(), out result);
        result = default;
        return false;
    }

    public static string SafeTrim(this string? str) => str?.Trim() ?? "";

    private static void Register<T>(TryParseDelegate<T> parser) where T : struct
    {
        _parsers.Add(typeof(T), parser);
        _parsers.Add(typeof(T?), new TryParseDelegate<T?>((string? value, out T? result) =>
        {
            var parsed = parser(value, out T plain);
            result = parsed ? plain : null;
            return parsed;
        }));
    }

    private static bool TryParseEnum<T>(string? value, [MaybeNullWhen(false)] out T result)
    {
        var parsed = Enum.TryParse(typeof(T), value, out object? member);
        result = parsed ? (T)member! : default;
        return parsed;
    }

    /// <summary>The parser of one type, chosen when the type is first asked for.</summary>
    private static class TryParser<T>
    {
        internal static readonly TryParseDelegate<T>? parser = typeof(T).IsEnum
            ? TryParseEnum
            : _parsers.GetValueOrDefault(typeof(T)) as TryParseDelegate<T>;
    }
}

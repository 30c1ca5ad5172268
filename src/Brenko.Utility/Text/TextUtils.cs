using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Brenko.Utility;

/// <summary>Forms of texts that the text renderer understands.</summary>
public static class TextUtils
{
    public static T SetFlag<T>(this T flags, T flag, bool value) where T : struct, Enum
    {
        int bits = Unsafe.BitCast<T, int>(flags), mask = Unsafe.BitCast<T, int>(flag);
        return Unsafe.BitCast<int, T>(value ? bits | mask : bits & ~mask);
    }

    /// <summary>Gives all characters the same width, so that running numbers stand still.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static string? UniSpacing(this string? text, float amount) =>
        text == null ? null : string.Create(CultureInfo.InvariantCulture, $"<mspace={amount}em>{text}</mspace>");
}

namespace Brenko.Utility;

public static class EnumUtils
{
    /// <summary>Null for a value that no member has.</summary>
    public static string? GetNameForEnumValue<T>(T value) where T : struct, Enum => Enum.GetName(value);

    /// <summary>Reads a member's exact name, several of them separated by commas, or a number.</summary>
    public static T AsEnum<T>(this string? name, T defaultValue) where T : struct, Enum =>
        GetEnumValueForName(name, out var value, defaultValue) ? value : defaultValue;

    /// <inheritdoc cref="AsEnum{T}"/>
    public static bool GetEnumValueForName<T>(string? name, out T val, T defaultValue = default) where T : struct, Enum
    {
        if (Enum.TryParse(name, out val))
            return true;
        val = defaultValue;
        return false;
    }

    public static int GetMaxValue<T>() where T : struct, Enum => GetMaxValue(typeof(T));

    /// <summary>The lowest int for an enumeration without members.</summary>
    public static int GetMaxValue(Type enumType)
    {
        var max = int.MinValue;
        foreach (var value in Enum.GetValues(enumType))
            max = max.Max(Convert.ToInt32(value));
        return max;
    }
}

/*
 * Lets callers use a stored value without checking whether they got one: on null, reads fall back
 * to a default and writes do nothing. The helpers that compute a new number all end in the
 * SetValue for int, which holds the null check.
 */
namespace Zelk.Services;

/// <summary>Reads and writes stored values that may not be there.</summary>
public static class PlayerValueHelper
{
    public static int GetValue(this IIntValue? value, int defaultValue = 0) => value?.Value ?? defaultValue;

    public static string? GetValue(this IPlayerStringValue? value) => value?.Value;

    /// <summary>
    /// Any number but 0 is true, -1 as well; the default serves only for a missing object.
    /// </summary>
    public static bool GetBoolValue(this IIntValue? value, bool defaultValue = false) =>
        value == null ? defaultValue : value.Value != 0;

    /// <summary>1 for a stored 100.</summary>
    public static float GetPercentValue(this IIntValue? value) => value.GetValue() / 100f;

    public static void SetValue(this IIntValue? value, int newValue)
    {
        if (value != null) value.Value = newValue;
    }

    public static void SetValue(this IIntValue? value, bool newValue) => value.SetValue(newValue ? 1 : 0);

    public static void SetValue(this IPlayerStringValue? value, string? newValue)
    {
        if (value != null) value.Value = newValue;
    }

    /// <summary>
    /// Keeps the higher number: with 7 stored, 5 leaves 7, which is still written back.
    /// </summary>
    public static void SetMaxValue(this IIntValue? value, int newValue) =>
        value.SetValue(Math.Max(value.GetValue(), newValue));

    public static void AddValue(this IIntValue? value, int added) => value.SetValue(value.GetValue() + added);

    /// <summary>Where the limits contradict each other the lower one wins.</summary>
    public static void AddValue(this IIntValue? value, int added, int min, int max) =>
        value.SetValue(Math.Max(Math.Min(value.GetValue() + added, max), min));
}

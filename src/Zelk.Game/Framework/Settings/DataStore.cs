using System.Reflection;

namespace Zelk.Framework;

/// <summary>
/// A group of stored values. Each public field holds the value whose key is the prefix and the field's name; these keys
/// stand in players' files. Read through the fields every time: another player's data puts other values there.
/// </summary>
public abstract class DataStore
{
    /// <summary>The numbers, by their fields' names.</summary>
    public Dictionary<string, IIntValue> IntValueForBaseName { get; } = [];

    public virtual string KeyPrefix => "";

    /// <summary>
    /// By the fields' names, without prefix. What has no <see cref="DefaultAttribute"/> is 0, or no text.
    /// </summary>
    public virtual void RegisterDefaultValues(
        Dictionary<string, int> defaultInts, Dictionary<string, string> defaultStrings)
    {
        foreach (var field in GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            if (field.GetCustomAttribute<DefaultAttribute>() is not { } mark) continue;
            var value = GetDefault(mark);
            if (value is int number) defaultInts[field.Name] = number;
            else defaultStrings[field.Name] = (string)value;
        }
    }

    protected virtual object GetDefault(DefaultAttribute mark) => mark.Value;
}

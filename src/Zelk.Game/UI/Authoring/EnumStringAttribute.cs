namespace Zelk.UI;

/// <summary>A text that holds the name of an enumeration's value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumStringAttribute : Attribute
{
    public Type? enumType;
    public string[]? names;

    public EnumStringAttribute(Type enumType)
    {
        if (!enumType.IsEnum)
            return;
        this.enumType = enumType;
        names = Enum.GetNames(enumType);
    }

    /// <summary>The name that takes the fewest changes to get to; empty when there are none.</summary>
    public string GetClosestMatch(string input)
    {
        var (closest, distance) = ("", int.MaxValue);
        foreach (var name in names ?? [])
        {
            var changes = StringUtils.LevenshteinDistance(input, name);
            if (changes < distance)
                (closest, distance) = (name, changes);
        }

        return closest;
    }
}

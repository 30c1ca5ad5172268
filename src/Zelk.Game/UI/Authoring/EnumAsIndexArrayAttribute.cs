namespace Zelk.UI;

/// <summary>An array with an element for each value of an enumeration, whose values count up from 0.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumAsIndexArrayAttribute : Attribute
{
    public string[]? names;

    public EnumAsIndexArrayAttribute(Type enumType)
    {
        if (!enumType.IsEnum)
            return;
        var values = Enum.GetValuesAsUnderlyingType(enumType);
        for (var i = 0; i < values.Length; i++)
        {
            if (Convert.ToInt64(values.GetValue(i)) == i)
                continue;
            names = [];
            return;
        }

        names = Enum.GetNames(enumType);
    }
}

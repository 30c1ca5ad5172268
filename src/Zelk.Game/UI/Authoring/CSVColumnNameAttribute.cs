namespace Zelk.UI;

/// <summary>The column of a table from which a field is imported.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CSVColumnNameAttribute(string columnName) : Attribute
{
    public string columnName = columnName;
}

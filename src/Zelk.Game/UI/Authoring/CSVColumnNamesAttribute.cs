namespace Zelk.UI;

/// <summary>Several columns of a table for one field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CSVColumnNamesAttribute(params string[] columnNames) : Attribute
{
    public string[] columnNames = columnNames;
}

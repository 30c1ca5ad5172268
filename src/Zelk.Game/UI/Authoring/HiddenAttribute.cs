namespace Zelk.UI;

/// <summary>Authoring tools leave the field out.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class HiddenAttribute : Attribute;

namespace Brenko.Engine;

/// <summary>Keeps a public field out of copies and files: it belongs to run time.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotStoredAttribute : Attribute;

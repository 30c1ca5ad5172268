namespace Brenko.Engine;

/// <summary>
/// Gives a type the name under which files speak of it. Only types that carry one are ever made from a file. The name
/// stays as it is when the class is renamed.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class StoredTypeAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

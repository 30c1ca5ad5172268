namespace Brenko.Engine;

/// <summary>Moves a component class out of the large last group of updates.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class UpdateInAttribute(UpdateGroup group) : Attribute
{
    public UpdateGroup Group { get; } = group;
}

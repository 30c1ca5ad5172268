namespace Brenko.Engine;

public interface ILayoutIgnorer
{
    /// <summary>The group above leaves the object alone.</summary>
    bool IgnoreLayout { get; }
}

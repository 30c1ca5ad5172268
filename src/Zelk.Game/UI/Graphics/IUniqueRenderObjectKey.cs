namespace Zelk.UI;

/// <summary>Tells copies of the same template apart that are to look different.</summary>
public interface IUniqueRenderObjectKey
{
    string Name { get; }
}

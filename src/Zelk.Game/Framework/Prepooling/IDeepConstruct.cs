namespace Zelk.Framework;

/// <summary>Does work that takes a while when its object is made for a pool, not when it is first needed.</summary>
public interface IDeepConstruct
{
    void DeepConstruct();
}

namespace Zelk.Services;

/// <summary>Knows whether the platform covers the game with something of its own.</summary>
public interface ISystemOverlayService : IService
{
    bool IsOverlayOpen { get; }
}

namespace Zelk.Input;

/// <summary>A tracked hand.</summary>
public interface IXRGameController
{
    /// <summary>What the hand currently stands for.</summary>
    GameControllerType GetCurrentXRControllerType();
}

namespace Zelk.Input;

public interface IGameControllerWithScrollDelta
{
    /// <summary>One notch of a wheel is 1.</summary>
    Vector2 GetScrollDelta();
}

namespace Zelk.States;

/// <summary>The menus, outside of any play.</summary>
public sealed class WorldMenuGameState : GameState
{
    protected override void OnBecameActive() => MainCamera.Instance.Alive()?.DontKeepCameraPositionWithNextOverrideChange();
}

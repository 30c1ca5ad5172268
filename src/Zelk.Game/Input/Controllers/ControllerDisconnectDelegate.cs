/*
 * Tells whoever registered with an IInputService which controller has gone.
 */
namespace Zelk.Input;

public delegate void ControllerDisconnectDelegate(IGameController disconnected);

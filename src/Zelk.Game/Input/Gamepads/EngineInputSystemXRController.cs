/*
 * Stands for a tracked hand whose controller type can be set from outside;
 * InputMapping.LastControllerType asks GetCurrentXRControllerType for it instead of
 * GetControllerType, and only the commands listed in xrBindableCommands are offered for binding.
 */
namespace Zelk.Input;

/// <summary>A tracked hand.</summary>
public sealed class EngineInputSystemXRController : EngineInputSystemController, IXRGameController
{
    private static readonly ZelkCommands[] xrBindableCommands =
    [
        ZelkCommands.TapWheelButton, ZelkCommands.MotionGrabWheel, ZelkCommands.MotionReleaseWheel,
        ZelkCommands.TapDrumButton, ZelkCommands.XRGrabTrack, ZelkCommands.MotionReleaseWheel,
    ];

    public GameControllerType CurrentXRControllerType { get; set; } = GameControllerType.Controller;

    public override IReadOnlyList<ZelkCommands> BindableCommands => xrBindableCommands;

    public GameControllerType GetCurrentXRControllerType() => CurrentXRControllerType;
}

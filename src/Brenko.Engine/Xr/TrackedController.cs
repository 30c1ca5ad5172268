namespace Brenko.Engine;

/// <summary>Holds its object where a hand is, below the middle of the tracked room.</summary>
[UpdateIn(UpdateGroup.Root)]
public sealed class TrackedController : Behaviour
{
    public HandSide side;

    /// <summary>What is seen of the hand hangs below it, and goes when the hand is lost.</summary>
    public Transform? modelParent;

    /// <summary>None while the headset does not know where the hand is.</summary>
    public HandController? Device => Xr.Runtime is { State: XrState.Running } runtime &&
        (side == HandSide.Left ? runtime.LeftHand : runtime.RightHand) is { IsTracked.IsPressed: true } hand ? hand : null;

    protected internal override void OnUpdate()
    {
        modelParent.Alive()?.SceneObject.SetActive(Device is not null);
        if (Device is { } hand) Transform.SetLocalPose(hand.Position.Value, hand.Rotation.Value);
    }
}

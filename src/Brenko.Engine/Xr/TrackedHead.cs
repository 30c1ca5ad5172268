namespace Brenko.Engine;

/// <summary>Holds its object where the headset is, below the middle of the tracked room.</summary>
[UpdateIn(UpdateGroup.Root)]
public sealed class TrackedHead : Behaviour
{
    protected internal override void OnUpdate()
    {
        if (Xr.Runtime is { State: XrState.Running, Headset: { IsTracked.IsPressed: true } head })
            Transform.SetLocalPose(head.Position.Value, head.Rotation.Value);
    }
}

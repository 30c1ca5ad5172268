/*
 * Gives every hand the mode for menus while there is no play state, and none otherwise.
 */
namespace Zelk.XR;

/// <summary>What each hand is for.</summary>
public sealed partial class XRPlayerRig
{
    public XRHandMode GetExpectedHandMode(int handIndex, PlayState? playState) => playState is null ? XRHandMode.UI : XRHandMode.None;

    private void UpdateAutomaticMode(XRHand hand, int index, PlayState playState)
    {
    }
}

namespace Zelk.XR;

/// <summary>What is seen of a hand at the wheel.</summary>
public sealed class XRHandExternalVisuals : Behaviour
{
    public void SetHandIndex(int handIndex)
    {
    }
}

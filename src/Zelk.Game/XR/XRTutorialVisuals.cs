namespace Zelk.XR;

/// <summary>Shows what to do with the hands.</summary>
public sealed class XRTutorialVisuals : Behaviour
{
    public void UpdateTutorial(PlayState? playState)
    {
    }
}

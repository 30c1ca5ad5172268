using Zelk.XR;

namespace Zelk.Scenes;

/// <summary>Says what the button for the headset will do, and shows what is of use only in it.</summary>
internal sealed class HeadsetButton : Behaviour
{
    public SceneObject[] onlyInHeadset = [];

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        foreach (var part in onlyInHeadset) part.SetActiveIfNeeded(XRSystem.Connected);
        if (Transform.FindChild("Text")?.Get<TranslatedText>() is not { } text) return;
        text.Translation = Xr.Runtime switch
        {
            { State: XrState.Running or XrState.Resting } => "Headset_Stop",
            { State: XrState.Starting } => "Headset_Starting",
            _ => "Headset_Start",
        };
    }
}

using Zelk.XR;

namespace Zelk.Scenes;

/// <summary>Says what the button for the headset will do.</summary>
internal sealed class HeadsetButton : Behaviour
{
    protected override void OnUpdate()
    {
        if (Transform.FindChild("Text")?.Get<TranslatedText>() is not { } text) return;
        text.Translation = Xr.Runtime switch
        {
            { State: XrState.Running } => "Headset_Stop",
            { State: XrState.Starting } => "Headset_Starting",
            _ => "Headset_Start",
        };
    }
}

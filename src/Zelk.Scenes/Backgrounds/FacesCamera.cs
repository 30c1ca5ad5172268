namespace Zelk.Scenes;

/// <summary>Can be read wherever the track turns.</summary>
internal sealed class FacesCamera : Behaviour
{
    protected override void OnLateUpdate()
    {
        if (MainCamera.MainCameraObject is { } camera) Transform.Rotation = camera.Transform.Rotation;
    }
}

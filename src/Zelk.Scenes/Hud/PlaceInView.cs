using Zelk.Backgrounds;
using Zelk.Rendering;
using Zelk.XR;

namespace Zelk.Scenes;

/// <summary>
/// Keeps sung words in a strip of the window that nothing else uses, above the wings of the display and below what
/// stands at the top. Phrases take turns on two lines: one may still be sung when the next appears.
/// </summary>
internal sealed class PlaceInView : Behaviour
{
    /// <summary>Near enough that no world hides them. In a headset they stand as far away as notes and score: nearer, they were seen double.</summary>
    private const float InWindow = 1.2f, InHeadset = 4f;

    /// <summary>As parts of half the window's height. In an upright window the title stands above them.</summary>
    private const float UpperLine = 0.655f, UprightUpperLine = 0.585f, LineHeight = 0.072f;

    /// <summary>As parts of the window.</summary>
    private const float LetterHeight = 0.036f, MostWidth = 0.94f;

    public CustomText? words;
    public BackgroundLyricLineDisplay? line;

    [NotStored] private int? _layer;

    protected override void OnLateUpdate()
    {
        if (MainCamera.MainCameraObject is not { } camera || !words.IsAlive() || !line.IsAlive()) return;
        var distance = XRSystem.Connected ? InHeadset : InWindow;
        // Over all that stands nearer there.
        _layer ??= SceneObject.Layer;
        SceneObject.Layer = XRSystem.Connected ? Layers.UI : _layer.Value;
        // A lens that the player has brought nearer looks up or down, too.
        var lens = camera.Projection;
        var height = 2f * distance / lens.m11;
        var size = height * LetterHeight / words.FontSize;
        var room = height * camera.Aspect * MostWidth;
        if (words.RenderedWidth * size > room) size = room / words.RenderedWidth;
        var up = (camera.Aspect < 1f ? UprightUpperLine : UpperLine) - (line.LocalIndex & 1) * LineHeight + lens.m12;
        var (eye, facing) = (camera.Transform, camera.Transform.Rotation);
        Transform.SetPose(eye.Position + eye.Forward * distance + eye.Up * (up * 0.5f * height), facing);
        // The editor's panels stand here, and its timeline shows the words.
        Transform.LocalScale = new Vector3(Track.IsEditing ? 0f : size);
    }
}

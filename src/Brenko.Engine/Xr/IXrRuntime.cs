namespace Brenko.Engine;

/// <summary>
/// What stands between the game and a headset. A headset may be taken away at any moment: no member throws then, the
/// state says what is left.
/// </summary>
public interface IXrRuntime
{
    /// <summary>As its maker calls it.</summary>
    string Name { get; }

    XrState State { get; }

    /// <summary>
    /// What the hands do goes to this program. It does not while the headset shows a menu of its own, or while nobody
    /// wears it.
    /// </summary>
    bool HasFocus { get; }

    /// <summary>The last start came to nothing because this computer can't draw for the headset.</summary>
    bool LacksGraphics { get; }

    /// <summary>What heights are measured from now.</summary>
    XrOrigin Origin { get; }

    /// <summary>The wish counts from the next frame on, as far as the headset knows its floor.</summary>
    XrOrigin WantedOrigin { get; set; }

    /// <summary>Pixels along each edge of the pictures, as a share of what the headset asks for.</summary>
    float PictureScale { get; set; }

    Headset Headset { get; }

    HandController LeftHand { get; }

    HandController RightHand { get; }

    /// <summary>The player has asked the headset itself for a new middle of the room.</summary>
    event Action? ViewReset;

    /// <summary>Returns at once. From then on the state is that of starting, until it runs or is off again.</summary>
    void Start();

    void Stop();

    /// <summary>
    /// Once a frame, before its time is read, unless it is off. While it runs it waits until the headset wants the next
    /// picture, and reports where the player looks and what the hands do.
    /// </summary>
    void BeginFrame();

    /// <returns>False when this frame is not to be drawn.</returns>
    bool TryGetEyes(out XrEye left, out XrEye right);

    /// <summary>Shows the player both pictures.</summary>
    void Show(RenderTexture left, RenderTexture right);
}

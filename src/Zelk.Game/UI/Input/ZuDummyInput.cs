/*
 * Answers with fixed idle values: no mouse, no touches, no buttons, axes at 0. ZuInputModule sets
 * it as the input of ZuDummyInputModule, so whatever that module asks here finds nothing pressed
 * or moved.
 */
namespace Zelk.UI;

/// <summary>Devices that nobody touches.</summary>
public sealed class ZuDummyInput : BaseInput
{
    public override bool MousePresent => false;

    public override Vector2 MousePosition => Vector2.Zero;

    public override Vector2 MouseScrollDelta => Vector2.Zero;

    public override bool TouchSupported => false;

    public override int TouchCount => 0;

    public override bool GetMouseButtonDown(int button) => false;

    public override bool GetMouseButtonUp(int button) => false;

    public override bool GetMouseButton(int button) => false;

    public override Touch GetTouch(int index) => default;

    public override float GetAxisRaw(string axisName) => 0f;

    public override bool GetButtonDown(string buttonName) => false;
}

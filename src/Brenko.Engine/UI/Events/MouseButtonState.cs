namespace Brenko.Engine;

/// <summary>What a mouse button did in this frame, and its pointer.</summary>
public readonly record struct MouseButtonState(PointerEventData Data, bool PressedThisFrame, bool ReleasedThisFrame);

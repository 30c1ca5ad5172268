namespace Brenko.Engine;

/// <summary>A key or a character on its way into a text field. One of both is empty.</summary>
public readonly record struct TextKeyEvent(KeyCode Key, char Character = '\0', bool Shift = false, bool Control = false);

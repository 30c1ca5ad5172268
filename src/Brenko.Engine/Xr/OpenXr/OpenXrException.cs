namespace Brenko.Engine;

/// <summary>The headset did not do what it was asked. It stays within the binding, which then lets go of the headset.</summary>
internal sealed class OpenXrException(string what, bool isAboutGraphics = false) : Exception(what)
{
    /// <summary>There is a headset, but this computer can't draw for it.</summary>
    public bool IsAboutGraphics { get; } = isAboutGraphics;
}

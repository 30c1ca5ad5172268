namespace Brenko.Engine;

/// <summary>The headset did not do what it was asked. It stays within the binding, which then lets go of the headset.</summary>
internal sealed class OpenXrException(string what) : Exception(what);

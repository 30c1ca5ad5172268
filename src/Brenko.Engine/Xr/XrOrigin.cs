namespace Brenko.Engine;

/// <summary>Where the middle of the tracked room lies.</summary>
public enum XrOrigin
{
    /// <summary>At the head, as it was held at the start.</summary>
    Device,

    /// <summary>On the floor.</summary>
    Floor,
}

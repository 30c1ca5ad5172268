namespace Brenko.Utility;

/// <summary>The parts of a rectangle's placement that somebody else than its author sets. Components store the numbers.</summary>
[Flags]
public enum DrivenTransformProperties
{
    None = 0,
    AnchoredPositionX = 2,
    AnchoredPositionY = 4,
    AnchoredPositionZ = 8,
    Rotation = 16,
    ScaleX = 32,
    ScaleY = 64,
    ScaleZ = 128,
    AnchorMinX = 256,
    AnchorMinY = 512,
    AnchorMaxX = 1024,
    AnchorMaxY = 2048,
    SizeDeltaX = 4096,
    SizeDeltaY = 8192,
    PivotX = 16384,
    PivotY = 32768,

    AllX = AnchoredPositionX | ScaleX | AnchorMinX | AnchorMaxX | SizeDeltaX | PivotX,
    AllY = AnchoredPositionY | ScaleY | AnchorMinY | AnchorMaxY | SizeDeltaY | PivotY,
    AllZ = AnchoredPositionZ | ScaleZ,
}

namespace Zelk.XR;

/// <summary>Follows another object without its tremble.</summary>
public sealed class XRTransformStabilizer : Behaviour;

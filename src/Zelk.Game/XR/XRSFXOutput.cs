namespace Zelk.XR;

/// <summary>The sound of a hand that cuts through the air.</summary>
public sealed class XRSFXOutput : Behaviour;

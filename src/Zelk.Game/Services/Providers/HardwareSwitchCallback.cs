namespace Zelk.Services;

/// <summary>Screen and sound are others now, as when a small computer is put into its dock.</summary>
public delegate void HardwareSwitchCallback(IProvider provider);

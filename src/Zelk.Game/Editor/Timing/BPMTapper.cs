namespace Zelk.Editor;

/// <summary>Finds the tempo that somebody taps.</summary>
public sealed class BPMTapper;

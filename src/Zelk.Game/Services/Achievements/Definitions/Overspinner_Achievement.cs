namespace Zelk.Services;

/// <summary>Nothing wins it yet.</summary>
[StoredType("Overspinner_Achievement")]
public sealed class Overspinner_Achievement : Achievement;

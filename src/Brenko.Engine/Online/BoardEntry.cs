namespace Brenko.Engine;

/// <summary>A row of a common table.</summary>
/// <param name="Rank">From 1 on.</param>
public sealed record BoardEntry(string PlayerId, string PlayerName, int Rank, double Score, string? Metadata);

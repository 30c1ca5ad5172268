namespace Brenko.Engine;

/// <summary>A save as it lies at a platform.</summary>
/// <param name="ModifiedAt">In world time.</param>
/// <param name="Description">For the player, where the platform lists saves.</param>
public sealed record SavedSlot(string Name, byte[] Data, DateTime ModifiedAt, TimeSpan PlayedTime, string Description);

namespace Zelk.Gameplay;

/// <summary>The rules by which notes are hit, held and missed.</summary>
public static partial class TrackGameplayLogic;

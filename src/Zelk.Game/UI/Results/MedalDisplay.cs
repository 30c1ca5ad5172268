namespace Zelk.UI;

/// <summary>Shows a medal: its shape tells the difficulty, its metal the rank.</summary>
public partial class MedalDisplay
{
    private static readonly float[] PolygonSides = [3.5f, 4.5f, 5f, 5.5f, 6.5f, 6f, 7f];

    /// <summary>Between two numbers of sides a polygon has rounder corners.</summary>
    public static float GetPolygonSidesForDifficulty(TrackData.DifficultyType difficulty) =>
        PolygonSides.GetClampedElementOrDefault(TrackData.GetIndexForDifficultyType(difficulty));
}

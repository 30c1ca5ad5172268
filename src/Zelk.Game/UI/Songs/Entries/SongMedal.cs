namespace Zelk.UI;

/// <summary>The medal of a song as a flat sign: the rank's letter on a polygon whose sides tell the difficulty.</summary>
public sealed class SongMedal : ZuSelectionListItemHandler_TrackDifficultyBase
{
    /// <summary>Places in the palette, from the lowest rank to the highest, two ranks each.</summary>
    private static readonly float[] Colors = [7f, 1f, 3f, 4f, 5f];

    /// <summary>Those of the letters: the lowest medals are dark.</summary>
    private static readonly float[] LetterColors = [2f, 0f];

    public RoundedPolygon? shape;
    public TranslatedText? rank;

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        var medal = ParentDisplayItem.item is IPlayStateItem play
            ? new MedalValue(play.PlayState, 1.0)
            : track.GetMedalForDifficulty(difficultyType);
        var isThere = medal.Rank >= 0;
        if (shape.IsAlive())
        {
            shape.SceneObject.SetActiveIfNeeded(isThere);
            shape.Sides = MedalDisplay.GetPolygonSidesForDifficulty(medal.difficulty);
            shape.ColorIndex = Colors.GetClampedElementOrDefault(medal.Rank / 2);
            shape.Color = shape.Color.WithAlpha(medal.failed ? MedalDisplay.FailedAlpha : 1f);
        }
        rank.Alive()?.SceneObject.SetActiveIfNeeded(isThere);
        rank.SetStringParam(medal.RankStr);
        if (rank.Alive()?.SceneObject.Get<HdrMeshEffect>() is { } letters) letters.ColorIndex = LetterColors.GetClampedElementOrDefault(medal.Rank / 2);
    }
}

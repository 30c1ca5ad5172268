/*
 * Keeps two sets of values, the desired and the shown, and moves the second towards the first in
 * each late update. OnTrackOrDifficultyChanged reads rating and difficulty and hands them to
 * SetDesired, which works out the remaining two values; nothing is drawn there. OnLateUpdate takes
 * one step and writes to texts, polygon and shader only if the step changed something. Enabling
 * forgets the shown values, so that the badge starts at its goal.
 */
namespace Zelk.UI;

/// <summary>The badge of a difficulty: its letter, and its rating as a number and as a filled polygon. All of it glides.</summary>
public sealed class ZuDifficultyDisplay : ZuSelectionListItemHandler_TrackDifficultyBase
{
    public TranslatedText? abbreviation, numberText;

    /// <summary>Tells the shader rating, sides and how often the shape goes round.</summary>
    public UIAssignCustomUVs? pieChartUVs;

    /// <summary>Grows a side with each difficulty.</summary>
    public RoundedPolygon? polygon;
    public float friction = 0.8f;

    [NotStored] private Values _desiredValues;
    /// <summary>
    /// Null until the first late update after enabling.
    /// </summary>
    [NotStored] private Values? _currentValues;

    public readonly record struct Values(
        float number, float numberTens, TrackData.DifficultyType difficulyType, float polygonSides);

    public static string GetAbbreviation(TrackData.DifficultyType difficultyType) => difficultyType switch
    {
        TrackData.DifficultyType.Easy => "E",
        TrackData.DifficultyType.Normal => "N",
        TrackData.DifficultyType.Hard => "H",
        TrackData.DifficultyType.Expert => "EX",
        TrackData.DifficultyType.Zu => "Zu",
        TrackData.DifficultyType.ZiriZu => "R",
        _ => "",
    };

    /// <summary>Takes rating and difficulty; the rest follows from them.</summary>
    public void SetDesired(Values desired) => _desiredValues = desired with
    {
        numberTens = MathF.Max(MathF.Ceiling(desired.number / 10f), 1f),
        polygonSides = GetSides(desired.difficulyType),
    };

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        // Reports a song that has no chart metadata at all; no song is no error. Either way the
        // badge goes on with rating 0.
        if (track is { TrackDataMetadata: null }) Log.Error($"{track.Title} TrackDataMetadata is Null");
        var metadata = track?.TrackDataMetadata?.GetMetadataForDifficulty(difficultyType);
        // The two zeros do not count, as SetDesired replaces them. Rating 34 on Expert gives
        // numberTens 4 and 5 sides; without metadata it is rating 0, numberTens 1 and 2 sides.
        SetDesired(new Values(metadata?.DifficultyRating ?? 0, 0f, metadata?.DifficultyType ?? TrackData.DifficultyType.Unused0, 0f));
    }

    /// <summary>Shows the next value without a way there.</summary>
    protected override void OnEnable()
    {
        _currentValues = null;
        base.OnEnable();
    }

    protected override void OnLateUpdate()
    {
        var rest = MathUtils.GetChangeAmountFromFriction(friction, Clock.UnscaledDelta);
        // Without shown values start and goal are the same, so the step lands on the goal at once.
        var (from, to) = (_currentValues ?? _desiredValues, _desiredValues);
        // The difficulty is taken over at once, as there is nothing between two letters, while the
        // three numbers are still on their way.
        var values = new Values(
            MathUtils.LerpUntilClose(from.number, to.number, rest), MathUtils.LerpUntilClose(from.numberTens, to.numberTens, rest),
            to.difficulyType, MathUtils.LerpUntilClose(from.polygonSides, to.polygonSides, rest));
        if (values == _currentValues) return;
        _currentValues = values;
        // The order is fixed by what reads it: rating, sides, numberTens, and an empty last place.
        if (pieChartUVs.IsAlive()) pieChartUVs.Value = new Vector4(values.number, values.polygonSides, values.numberTens, 0f);
        if (polygon.IsAlive()) polygon.Sides = values.polygonSides;
        numberText.SetIntParam(values.number.RoundToInt());
        abbreviation.SetStringParam(GetAbbreviation(values.difficulyType));
    }

    /// <summary>
    /// Hard and Expert share five sides, so the shape stays the same between them.
    /// </summary>
    private static float GetSides(TrackData.DifficultyType difficulty) => difficulty switch
    {
        TrackData.DifficultyType.Easy => 3f,
        TrackData.DifficultyType.Normal => 4f,
        TrackData.DifficultyType.Hard or TrackData.DifficultyType.Expert => 5f,
        TrackData.DifficultyType.Zu => 6f,
        TrackData.DifficultyType.ZiriZu => 7f,
        _ => 2f,
    };
}

namespace Zelk.Chart;

public partial class TrackData
{
    private const int BaseCompatibilityVersion = 4;

    /// <summary>Scores of different versions are not compared.</summary>
    public int CompatibilityVersion => compatibilityVersion + BaseCompatibilityVersion;

    public TrackType TrackType => isTutorial ? TrackType.Tutorial : TrackType.Song;

    /// <summary>A player's chart goes by its difficulty, any other by its own name.</summary>
    public override string Name
    {
        get => IsCustom ? Strings.TranslationForDifficulty(difficultyType)?.Translation ?? "" : base.Name;
        set => base.Name = value;
    }

    /// <summary>The path of the track, whether it is an asset of its own or part of the chart.</summary>
    public ISplinePathData? SplineData
    {
        get => splinePathData.IsAlive() ? splinePathData : splinePath;
        set
        {
            var asset = value as SplinePathData;
            var embedded = value as SplinePathDataEmbeded;
            var changed = !ReferenceEquals(splinePathData, asset) || !ReferenceEquals(splinePath, embedded);
            splinePathData = asset;
            splinePath = embedded;
            if (changed) SetDirty();
        }
    }

    public BackgroundAssetReference? BackgroundAssetReference =>
        BackgroundSystem.Instance?.GetBackground(backgroundId) is { } known && known.HasAsset() ? known : background;
}

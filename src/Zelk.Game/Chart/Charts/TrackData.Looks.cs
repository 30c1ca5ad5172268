namespace Zelk.Chart;

public partial class TrackData
{
    private const int BaseCompatibilityVersion = 4;

    /// <summary>Scores of different versions are not compared.</summary>
    public int CompatibilityVersion => compatibilityVersion + BaseCompatibilityVersion;

    public TrackType TrackType => isTutorial ? TrackType.Tutorial : TrackType.Song;

    /// <summary>The path of the track, whether it is an asset of its own or part of the chart.</summary>
    public ISplinePathData? SplineData
    {
        get => splinePathData.IsAlive() ? splinePathData : splinePath;
        set
        {
            var changed = !ReferenceEquals(splinePathData, value as SplinePathData) ||
                !ReferenceEquals(splinePath, value as SplinePathDataEmbeded);
            splinePathData = value as SplinePathData;
            splinePath = value as SplinePathDataEmbeded;
            if (changed) SetDirty();
        }
    }

    public BackgroundAssetReference? BackgroundAssetReference => background;

    public void SetSerializationFormat(NoteSerializationFormat format) => noteSerializationFormat = format;

    public void SetDirty() => SignalChange();
}

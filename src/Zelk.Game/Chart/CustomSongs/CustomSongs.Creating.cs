using static Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Chart;

public static partial class CustomSongs
{
    // Each name stands for one asset in the file, whatever its kind.
    private const string InfoName = "Info", ClipName = "Clip";

    /// <summary>What sounds in a new song until the player picks something: 120 beats a minute, and so many bars.</summary>
    public const double DefaultBeatLength = 0.5;
    private const int DefaultBars = 65;

    private static readonly TrackData.DifficultyType[] Difficulties = [Easy, Normal, Hard, Expert, Zu];

    /// <summary>A new song in the list, with an empty chart for each difficulty. None when it can't be saved: that is told.</summary>
    public static TrackInfoAssetReference? Create()
    {
        var title = Strings.Own_NewTitle.TranslationOrKey;
        var path = FileUtils.GetNextAvailableFileName(Path.Combine(Folder, FileUtils.GetSafeFileName(title) + FileEnding));
        var file = new MultiAssetSaveFile(path, create: true);
        var song = DataAsset.Create<TrackInfo>(InfoName);
        song.title = title;
        song.difficulties = [.. Difficulties.Select(difficulty => ReferToChart(file, difficulty))];
        file.SetAsset(InfoName, song);
        foreach (var difficulty in Difficulties) file.SetAsset(difficulty.ToString(), MakeChart(file, difficulty));
        file.SetAsset(ClipName, MakeClip());
        if (!file.WriteToDiskIfDirty(force: true))
        {
            Tell(SongNotice.NotSaved);
            return null;
        }
        // What is played is what was saved.
        file.ReadFromDisk();
        return AddToList(file, InfoName);
    }

    private static TrackDataAssetReference ReferToChart(MultiAssetSaveFile file, TrackData.DifficultyType difficulty)
    {
        var chart = Refer<TrackDataAssetReference>(file, difficulty.ToString());
        chart.Active = difficulty == Normal;
        return chart;
    }

    private static TrackData MakeChart(MultiAssetSaveFile file, TrackData.DifficultyType difficulty)
    {
        var chart = DataAsset.Create<TrackData>(difficulty.ToString());
        chart.difficultyType = difficulty;
        chart.clipInfoAssetReferences = [Refer<ClipInfoAssetReference>(file, ClipName)];
        chart.clipData = [new TrackData.ClipData { endBar = DefaultBars }];
        chart.SetSerializationFormat(TrackData.NoteSerializationFormat.BrotliCompressed);
        return chart;
    }

    private static ClipInfo MakeClip()
    {
        var clip = DataAsset.Create<ClipInfo>(ClipName);
        clip.bpmMarkers = [new ClipInfo.BPMMarker(DefaultBeatLength, 0)];
        clip.timeSignatureMarkers = [new ClipInfo.TimeSignatureMarker(0, 4, 4)];
        clip.clipAssetReference = new AudioClipAssetReference(TrackListSystem.Settings?.defaultCustomAudioClip);
        return clip;
    }
}

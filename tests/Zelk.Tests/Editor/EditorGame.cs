using Zelk.States;
using DifficultyType = Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Editor;

/// <summary>The whole game with the editor open on a song that a player has made.</summary>
internal sealed class EditorGame : IDisposable
{
    private static readonly DifficultyType[] Charts = [DifficultyType.Easy, DifficultyType.Normal, DifficultyType.Hard];

    /// <param name="window">Its size, to have all drawn.</param>
    /// <param name="like">The song of ours that theirs is a copy of.</param>
    public EditorGame(Int2? window = null, string like = "NeonHarbour")
    {
        Game = new WholeGame(window);
        Game.Settle();
        File = new SongFile(Path.Combine(Game.Host.DataFolder, "Mine.song"));
        FillFile(like);
        Assert.True(File.WriteToDiskIfDirty(force: true));
        File.ReadFromDisk();
        Open(DifficultyType.Normal);
    }

    public WholeGame Game { get; }

    public SongFile File { get; }

    public TrackEditorGUI Editor => TrackEditorGUI.Instance!;

    public PlayableTrackData Track => Editor.frameInfo.trackData!;

    public void Open(DifficultyType difficulty)
    {
        var song = TrackLoadingSystem.Instance!.BorrowHandle(File.Refer<TrackInfoAssetReference>("Info"))!;
        song.LoadIfNeeded();
        Game.StepUntil(() => song.IsMetadataReady(MetadataHandle.AlwaysRequired));
        LoadIntoPlayingGameState.LoadTrack(
            new PlayableTrackDataSetup(song, difficulty, new SetupParameters { editMode = true }), fromUserRequest: true);
        TrackLoadingSystem.Instance.ReturnHandle(song);
        Game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        Game.Settle();
    }

    public void Dispose() => Game.Dispose();

    private void FillFile(string like)
    {
        var clip = Copy<ClipInfo>(like, like + "_Clip");
        var info = Copy<TrackInfo>(like, like);
        (info.title, info.trackId) = ("Mine", 0);
        info.difficulties = [.. Charts.Select(chart => File.Refer<TrackDataAssetReference>(chart.ToString()))];
        File.Store("Info", info);
        File.Store("Clip", clip);
        foreach (var difficulty in Charts)
        {
            var chart = Copy<TrackData>(like, $"{like}_{difficulty}");
            chart.clipInfoAssetReferences = [File.Refer<ClipInfoAssetReference>("Clip")];
            File.Store(difficulty.ToString(), chart);
        }
    }

    private static T Copy<T>(string like, string name) where T : DataAsset, new()
    {
        var copy = DataAsset.Create<T>(name);
        ObjectJson.Overwrite(ObjectJson.ToJson(ContentStore.Load<T>("songs", $"{like}/{name}")), copy);
        return copy;
    }
}

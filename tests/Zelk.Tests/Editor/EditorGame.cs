using Zelk.States;
using DifficultyType = Zelk.Chart.TrackData.DifficultyType;

namespace Zelk.Tests.Editor;

/// <summary>The whole game with the editor open on a song that a player has made.</summary>
internal sealed class EditorGame : IDisposable
{
    private static readonly DifficultyType[] Charts = [DifficultyType.Easy, DifficultyType.Normal, DifficultyType.Hard];

    /// <param name="window">Its size, to have all drawn.</param>
    /// <param name="like">The song of ours that theirs is a copy of.</param>
    /// <param name="beatLength">Another tempo than that of the audio, in seconds.</param>
    public EditorGame(Int2? window = null, string like = "NeonHarbour", double? beatLength = null, Action? prepare = null)
    {
        Game = new WholeGame(window, prepare: prepare);
        Game.Settle();
        File = new MultiAssetSaveFile(Path.Combine(Game.Host.DataFolder, CustomSongs.FolderName, "Mine" + CustomSongs.FileEnding), create: true);
        FillFile(like, beatLength);
        Assert.True(File.WriteToDiskIfDirty(force: true));
        File.ReadFromDisk();
        Open(DifficultyType.Normal);
    }

    public WholeGame Game { get; }

    public MultiAssetSaveFile File { get; }

    public TrackEditorGUI Editor => TrackEditorGUI.Instance!;

    public PlayableTrackData Track => Editor.frameInfo.trackData!;

    public void Open(DifficultyType difficulty)
    {
        var song = TrackLoadingSystem.Instance!.BorrowHandle(Refer<TrackInfoAssetReference>("Info"))!;
        song.LoadIfNeeded();
        Game.StepUntil(() => song.IsMetadataReady(MetadataHandle.AlwaysRequired));
        LoadIntoPlayingGameState.LoadTrack(
            new PlayableTrackDataSetup(song, difficulty, new SetupParameters { editMode = true }), fromUserRequest: true);
        TrackLoadingSystem.Instance.ReturnHandle(song);
        Game.StepUntil(static () => GameStates.EditingTrack.IsActive());
        // The chart follows the audio as soon as that is known, which is a change to be saved.
        Game.StepUntil(() => File.GetAsset<ClipInfo>("Clip")!.IsClipAssetReady);
        Game.Settle();
    }

    /// <summary>Presses keys one after the other: <c>"UpArrow Control-Shift-Z"</c>.</summary>
    public void Press(string keys)
    {
        foreach (var key in keys.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = key.Split('-');
            Press(Enum.Parse<KeyCode>(parts[^1]), [.. parts[..^1].Select(static name => Enum.Parse<KeyCode>("Left" + name))]);
        }
    }

    /// <summary>A short press, with modifiers held.</summary>
    public void Press(KeyCode key, params ReadOnlySpan<KeyCode> modifiers)
    {
        var keyboard = Game.Host.Keyboard;
        foreach (var modifier in modifiers) keyboard.Press(modifier);
        keyboard.Press(key);
        Step(2);
        keyboard.Release(key);
        foreach (var modifier in modifiers) keyboard.Release(modifier);
        Step(2);
    }

    /// <summary>Whatever happens, the track is there in every frame: else all that is drawn of it would flicker.</summary>
    public void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            Game.Host.Step();
            Assert.True(PlayState.Active is not { Handle.Data: null }, "A frame without a track.");
        }
    }

    public void Dispose() => Game.Dispose();

    private void FillFile(string like, double? beatLength)
    {
        var clip = Copy<ClipInfo>(like, like + "_Clip");
        if (beatLength is { } length) clip.bpmMarkers = [new ClipInfo.BPMMarker(length, 0)];
        var info = Copy<TrackInfo>(like, like);
        (info.title, info.trackId) = ("Mine", 0);
        info.difficulties = [.. Charts.Select(chart => Refer<TrackDataAssetReference>(chart.ToString()))];
        File.SetAsset("Info", info);
        File.SetAsset("Clip", clip);
        foreach (var difficulty in Charts)
        {
            var chart = Copy<TrackData>(like, $"{like}_{difficulty}");
            chart.clipInfoAssetReferences = [Refer<ClipInfoAssetReference>("Clip")];
            File.SetAsset(difficulty.ToString(), chart);
        }
    }

    private T Refer<T>(string name) where T : AssetReference, new() =>
        new() { bundle = AssetReference.CustomBundleName, assetName = name, customFile = File };

    private static T Copy<T>(string like, string name) where T : DataAsset, new()
    {
        var copy = DataAsset.Create<T>(name);
        ObjectJson.Overwrite(ObjectJson.ToJson(ContentStore.Load<T>("t_songs", $"{like}/{name}")), copy);
        return copy;
    }
}

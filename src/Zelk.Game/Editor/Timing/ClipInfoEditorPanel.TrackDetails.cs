namespace Zelk.Editor;

/// <summary>The texts of the song, its audio and its picture.</summary>
public sealed partial class ClipInfoEditorPanel
{
    [NotStored] private readonly AssetScope _albumArt = new();
    [NotStored] private Texture2DAssetReference? _nextAlbumArt;

    /// <summary>What the music that was just picked is called, and the last song that got its title in this way.</summary>
    [NotStored] private Task<string>? _nameOfMusic;
    [NotStored] private (TrackInfo? Song, string? Title) _titleFromMusic;

    public void ShowTrackDetails() => ShowDetailsPanel(trackDetailsPanel);

    public void ShowDetailsPanel(ClipInfoDetailsPanel? panel)
    {
        if (panel != currentDetailsPanel)
        {
            currentDetailsPanel.SetSceneObjectActiveIfNeeded(false);
            currentDetailsPanel = panel;
            panel.SetSceneObjectActiveIfNeeded(true);
            detailsPanelHeading.SetTranslation(panel.Alive()?.headingTranslation);
        }
        UpdateHighlightedElements();
    }

    /// <summary>
    /// Shows the song anew when it is another one, or when somebody has asked for it. That waits while the player types: no
    /// field would take a text.
    /// </summary>
    public void UpdateTrackInfo(TrackInfo? trackInfo)
    {
        if (trackInfo == CurrentTrackInfo && (!forceTrackInfoUpdate || ZuNavigableInputField.IsAnInputFieldActive)) return;
        CurrentTrackInfo = trackInfo;
        FillOutDifficultyRatings();
        if (trackInfo.IsAlive())
        {
            ShowTexts(trackInfo);
            ShowDifficulties();
        }
        forceTrackInfoUpdate = false;
    }

    private void ShowTexts(TrackInfo trackInfo)
    {
        Show(trackNameField, trackInfo.title);
        Show(subtitleField, trackInfo.subtitle);
        Show(artistField, trackInfo.artistName);
        Show(featuringField, trackInfo.featArtists);
        Show(charterField, trackInfo.charter);
    }

    /// <summary>The song lies in a file of its name. When none can be called so, the old title comes back.</summary>
    private void HandleTrackNameChanged(string oldText, string newText)
    {
        ChangeTrackInfo(newText, static (trackInfo, text) => trackInfo.Rename(text));
        _titleFromMusic = default;
        forceTrackInfoUpdate = true;
    }

    private void HandleSubtitleChanged(string oldText, string newText) =>
        ChangeTrackInfo(newText, static (trackInfo, text) => trackInfo.subtitle = text);

    private void HandleArtistChanged(string oldText, string newText) =>
        ChangeTrackInfo(newText, static (trackInfo, text) => trackInfo.artistName = text);

    private void HandleFeaturingChanged(string oldText, string newText) =>
        ChangeTrackInfo(newText, static (trackInfo, text) => trackInfo.featArtists = text);

    private void HandleCharterChanged(string oldText, string newText) =>
        ChangeTrackInfo(newText, static (trackInfo, text) => trackInfo.charter = text);

    private void ChangeTrackInfo(string text, Action<TrackInfo, string> change)
    {
        if (CurrentTrackInfo.Alive() is not { } trackInfo || !BeginEditingObject(trackInfo)) return;
        change(trackInfo, text);
        trackInfo.SetDirty();
        EndEditing();
    }

    private void ChangeAudioClip(AssetReference? audio)
    {
        if (audio == null || Clip is not { } clip || AssetReference.Equals(audio, clip.clipAssetReference)) return;
        if (!BeginEditingClipInfo()) return;
        clip.clipAssetReference ??= new AudioClipAssetReference();
        clip.clipAssetReference.ChangeAssetSource(audio.Bundle, audio.AssetName, audio.Guid);
        clip.SetDirty();
        EndEditing();
        CurrentTrackInfo.Alive()?.SetDirty();
        Editor?.SetClipInfoTime(0, false);
        Editor?.SetCurrentTrackTime(0, true, false);
        var path = ExternalAudioClipAsset.GetPath(clip.clipAssetReference);
        _nameOfMusic = path == "" ? null : Task.Run(() => AudioTitle.Read(path) ?? FileUtils.GetTypedName(Path.GetFileNameWithoutExtension(path)));
    }

    /// <summary>As long as nobody has thought of a title.</summary>
    private void TakeNameOfMusic(TrackInfo trackInfo)
    {
        if (_nameOfMusic is not { IsCompletedSuccessfully: true, Result: var name } || trackNameField.Alive()?.textField is { IsCurrentlyTakingInput: true }) return;
        _nameOfMusic = null;
        if (trackInfo != CurrentTrackInfo || trackInfo.title != Strings.Own_NewTitle.TranslationOrKey && _titleFromMusic != (trackInfo, trackInfo.title)) return;
        // What nobody could type is in no title.
        ChangeTrackInfo(FileUtils.GetSafeFileName(name), static (trackInfo, text) => trackInfo.Rename(text));
        _titleFromMusic = (trackInfo, trackInfo.title);
        Show(trackNameField, trackInfo.title, force: true);
    }

    private void ChangeAlbumArt(AssetReference? picture)
    {
        if (picture == null || CurrentTrackInfo.Alive() is not { } trackInfo) return;
        _nextAlbumArt = new Texture2DAssetReference(trackInfo.albumArtReference);
        _nextAlbumArt.ChangeAssetSource(picture.Bundle, picture.AssetName, picture.Guid);
        _albumArt.ChangeReference(_nextAlbumArt);
    }

    /// <summary>Some worlds show the cover, and the track would be gone until it is loaded. So the song gets it after that.</summary>
    private void TakeLoadedAlbumArt(TrackInfo trackInfo)
    {
        if (_nextAlbumArt is not { IsDoneLoading: true } next) return;
        _nextAlbumArt = null;
        if (trackInfo != CurrentTrackInfo || AssetReference.Equals(next, trackInfo.albumArtReference)) return;
        trackInfo.albumArtReference ??= new Texture2DAssetReference();
        trackInfo.albumArtReference.ChangeAssetSource(next.Bundle, next.AssetName, next.Guid);
        trackInfo.SetDirty();
    }

    /// <summary>Every difficulty plays all of the audio again.</summary>
    private void MatchLengthToAudioButtonPressed()
    {
        if (!BeginEditingTrackData()) return;
        foreach (var trackData in GetLoadedCharts())
            if (trackData.HasAutomaticClipData(out var wanted)) trackData.SetAutomaticClipData(wanted);
        EndEditing();
    }

    /// <param name="force">Also while the player types. That is so until the field which they leave has told its text.</param>
    private static void Show(ZuInputField? field, string? text, bool force = false) => field.Alive()?.textField?.SetText(text ?? "", force);
}

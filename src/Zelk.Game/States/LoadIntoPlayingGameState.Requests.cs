namespace Zelk.States;

/// <summary>Every play starts here: whoever wants one hands over what is to be played.</summary>
public sealed partial class LoadIntoPlayingGameState
{
    private const int TutorialAttemptsWanted = 1;

    /// <summary>The song that the list should show when the player comes back from the tutorial.</summary>
    public static Action<TrackDataSegment>? ShowInListNext { get; set; }

    /// <summary>Begins to load a play. None when it can't be played, when one is loading, or when a tutorial is offered.</summary>
    /// <param name="fromUserRequest">The player has pressed something, and may be asked.</param>
    public static PlayableTrackDataHandle? LoadTrack(PlayableTrackDataSetup? setupToLoad, bool fromUserRequest)
    {
        if (setupToLoad == null || setupToLoad.TrackDataSegments.GetFirstElementOrDefault() is not { metadata: { } song } first) return null;
        if (!song.IsUnlocked) return null;
        if (GameStates.LoadIntoPlayingGameState is not { } loading) return null;
        var isEditing = setupToLoad.SetupParameters.editMode;
        if (fromUserRequest && CustomSongs.FindMissingMusic(song) is { } music)
        {
            // Another one can be picked in the editor.
            AskForMusic(music);
            if (!isEditing) return null;
        }
        if (fromUserRequest && !isEditing && song.TrackInfoMetadata?.trackType == TrackType.Song && OffersTutorial(setupToLoad, first.difficulty)) return null;
        if (fromUserRequest && loading.ShouldBeActive) return null;

        var setup = new PlayableTrackDataSetup(setupToLoad);
        AssignPlayers(setup);
        var handle = TrackLoadingSystem.Instance!.BorrowHandle(setup);
        loading.Handle = handle;
        SoundEffectAssets.Instance.Alive()?.DecodeWhatEndsSongs();
        var isFromMenu = GameStates.LevelSelect.IsActive() || GameStates.MainMenu.IsActive();
        if (!isEditing && isFromMenu && GameStates.LaunchToGameTransition != null) GameStates.LaunchToGameTransition.BecomeActive();
        else
        {
            if (!isEditing && fromUserRequest) PlayStartSound();
            loading.BecomeActive();
        }
        TrackLoadingSystem.Instance.ReturnHandle(handle);
        return handle;
    }

    internal static void PlayStartSound()
    {
        if (SoundEffectAssets.Instance.Alive() is { } sounds) SoundEffectPlayer.Instance.PlayOneShot(sounds.playSongSound);
    }

    /// <summary>Who has never been taught what this difficulty asks for is invited to the tutorial.</summary>
    private static bool OffersTutorial(PlayableTrackDataSetup wanted, TrackData.DifficultyType difficulty)
    {
        if (TutorialSystem.Instance?.TutorialMetadata is not { Stats: { } stats } tutorial || ModalMessageDialog.Instance == null) return false;
        TrackData.DifficultyType? untaught = null;
        for (var d = TrackData.DifficultyType.Easy; d <= difficulty && untaught == null; d++)
            if (tutorial.TrackDataMetadata?.GetMetadataForDifficulty(d) != null && stats.GetTimesAttemptedDifficulty(d) < TutorialAttemptsWanted) untaught = d;
        if (untaught is not { } lesson) return false;

        var first = wanted.TrackDataSegments[0];
        ModalMessageDialog.Instance.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = Strings.GetTranslationForTutorialPopup(lesson),
            affirmativeText = Strings.Tutorial_Play,
            affirmativeCallback = () =>
            {
                ShowInListNext?.Invoke(first);
                LoadTrack(new PlayableTrackDataSetup(tutorial, lesson, default), fromUserRequest: false);
            },
            altText = Strings.Tutorial_Skip,
            altCallback = () =>
            {
                for (var d = TrackData.DifficultyType.Easy; d <= lesson; d++) stats.AttemptDifficulty(d);
                LoadTrack(wanted, fromUserRequest: false);
            },
            cancelText = Strings.Cancel,
            cancelCallback = ModalMessageDialog.EmptyCallback,
        });
        return true;
    }

    /// <summary>
    /// Players who share the screen each play what they prefer, as near as the song has it. The first one plays what the
    /// setup says, since records and the next play of the song are theirs.
    /// </summary>
    private static void AssignPlayers(PlayableTrackDataSetup setup)
    {
        setup.PlayerOverrides = null;
        var parameters = setup.SetupParameters;
        if (parameters.editMode || parameters.previewState != PreviewState.NotPreview ||
            parameters.playType is not (PlayType.Standard or PlayType.Endless) ||
            LocalMultiplayerSystem.Instance?.ActivePlayers is not { Count: > 1 } players) return;

        var first = setup.TrackDataSegments[0];
        var isShared = first.metadata!.TrackInfoMetadata?.trackType == TrackType.Tutorial || parameters.playType == PlayType.Endless;
        setup.PlayerOverrides = [];
        for (var i = 0; i < players.Count; i++)
        {
            var wanted = i == 0 || isShared ? first.difficulty : players[i].preferredDifficulty ?? first.difficulty;
            var closest = first.metadata.GetClosestDifficulty(wanted, new IntRange(0, int.MaxValue));
            setup.PlayerOverrides.Add(new PlayableTrackDataSetup.PlayerSetup(closest == TrackData.DifficultyType.Unknown ? wanted : closest));
        }
    }
}

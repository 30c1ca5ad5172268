namespace Zelk.UI;

/// <summary>What buttons do, wherever they stand. Some find out from their own place what they speak of.</summary>
public static partial class GlobalUIMethods
{
    public static void PauseGame() => Track.PauseGame();

    public static void UnpauseGame()
    {
        if (!GameStates.PausedTrack.ShouldBeActive()) return;
        if (ZuSelectionListMenu.Instance?.HandleBackPress() != true) GameStates.PlayingTrack.BecomeActive();
    }

    public static void RestartGame() => Track.RestartTrack();

    public static void ReturnToPickTrack() => Track.ReturnToPickTrack();

    /// <summary>The song that is played, or the one that the list shows.</summary>
    public static void PracticeTrack()
    {
        if (!GameStates.LevelSelect.IsActive())
        {
            Track.PracticeTrack(Track.PlayHandle, 0f);
            return;
        }
        if (ZuSelectionListMenu.Instance?.CurrentPreviewTrack is { Track: { } song } shown &&
            song.GetSetupForDifficulty(shown.Difficulty) is { } setup)
            LoadIntoPlayingGameState.LoadTrack(setup.GetCloneForPractice(0f), fromUserRequest: true);
    }

    /// <summary>Leaving a play that is not over may cost a question.</summary>
    public static void ChangeGameState(string? stateName)
    {
        if (GameStates.FindRelativeToDeepestState(stateName) is not { } state)
        {
            if (stateName.IsNotNullOrEmpty()) Log.Error($"A button leads to {stateName}, which is no state.");
            return;
        }
        // Nobody keeps the score of a practice, of a chart that is being tried, or of a lesson.
        var isMidGame = GameStates.PlayingTrackContainer.IsActive() &&
            PlayState.Active is { Completed: false, ShouldCountToStats: true, TrackData.TrackType: not TrackType.Tutorial };
        if (!state.Config.requireConfirmationIfMidGame || !isMidGame)
        {
            state.BecomeActive();
            return;
        }
        ModalMessageDialog.Instance?.AddMessage(new ModalMessageDialog.ModalMessage
        {
            message = Strings.AbandoningRunWarning_Message.Translation,
            headerTranslation = Strings.AbandoningRunWarning_Title,
            affirmativeText = Strings.UI_Yes,
            affirmativeCallback = state.BecomeActive,
            cancelText = Strings.UI_No,
            cancelCallback = ModalMessageDialog.EmptyCallback,
            defaultButton = ModalMessageDialog.ModalMessage.ButtonTypes.Cancel,
        });
    }

    public static void OpenControllerConfig() =>
        PlayerServiceManager.Instance?.GetPreferredServiceProvider<IInputService>()?.OpenControllerConfig();

    public static void TryTutorial(string name) =>
        TutorialMessages.ShowTutorial(TutorialMessages.GetNextUnseenMessagesForConditionName(name));

    public static void CloseActivePopout() => ZuPopoutControlHandler.ActivePopoutHandler?.DisableActivePopout();

    /// <summary>Whoever still holds a direction has to let it go first.</summary>
    public static void DisbaleContinuedMoveEvents() => ZuInputModule.DisableMovesHeldInTheSameDirection();

    /// <summary>Starts the headset or stops it.</summary>
    public static void ToggleVRConnection() => XRSystem.Instance?.ToggleVRConnection();

    public static void RequestVROriginReset() => XRSystem.Instance?.RequestOriginReset();

    /// <summary>For who wants to send the log.</summary>
    public static void ShowLogs()
    {
        if (Path.GetDirectoryName(FileUtils.GetPathToLogFile()) is { Length: > 0 } folder) ShowFolder(folder);
    }

    /// <summary>Shows where a file or a folder of the player's lies. Where no desktop can, the player reads it.</summary>
    public static void ShowFolder(string path)
    {
        if (!FileUtils.ShowInExplorer(path)) NotificationSystemGUI.AddMessage(path, 6f, forceExtraMessageIfDuplicate: false);
    }

    /// <summary>Only among those that can be played.</summary>
    public static void SelectRandomTrack()
    {
        if (ZuSelectionListMenu.Instance is not { } menu) return;
        var candidates = new List<(int Index, MetadataHandle Song)>();
        var items = menu.TrackSelectionList.items;
        for (var i = 0; i < items.Count; i++)
            if (items[i] is ITrackItem { Metadata: { IsUnlocked: true, TrackInfoMetadata: { } info } song } && info.trackType != TrackType.Tutorial)
                candidates.Add((i, song));
        if (candidates.Count == 0) return;
        var (index, chosen) = candidates[Random.Shared.Next(candidates.Count)];
        if (GameStates.LevelSelect.IsActive()) menu.TrackSelectionList.SnapToIndex(index);
        else menu.ScrollToTrack(chosen);
    }

    /// <summary>On the player's difficulty, but not on the hardest one: that has to be earned song by song.</summary>
    public static void PlayEndless()
    {
        var difficulty = PlayerSettingsData.Instance!.SelectedDifficulty;
        if (difficulty > TrackData.DifficultyType.Zu) difficulty = TrackData.DifficultyType.Zu;
        LoadIntoPlayingGameState.LoadTrack(
            EndlessPlayableTrackDataSetup.CreateSetup(TrackListSystem.PrimaryTrackList, difficulty), fromUserRequest: true);
    }
}

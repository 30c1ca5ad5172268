namespace Zelk.Framework;

/// <summary>
/// Charts know no screen. What they have to tell is heard here, and what they ask is answered: from before the first song is read
/// until the game ends, whatever is on the screen, so that no word of a lost save goes nowhere.
/// </summary>
internal static class ChartListeners
{
    private const float NoticeSeconds = 3f;

    public static void Start()
    {
        CustomSongs.OnNotice += Tell;
        PlayerFocus.Ask(static () => GameStates.LevelSelect.IsActive(), static () => GameStates.PlayingTrack.IsActive(), static () => TrackEditorGUI.EditedChart);
        PlayableTrackData.OnNotesChecked += NoteSelectionContext.PrintInvalidNotes;
        PlayableTrackData.OnEditorStateKept += static state =>
            (state.editorMode, state.usedCommand) = ((int)TrackEditorGUI.editorMode, TrackEditorGUI.UsedInputCommand);
        PlayableTrackData.OnEditorStateRestored += static state => TrackEditorGUI.editorMode = (TrackEditorGUI.EditorMode)state.editorMode;
    }

    private static void Tell(SongNotice notice, string about)
    {
        switch (notice)
        {
            case SongNotice.UpToDate:
                Show(Strings.FileUpToDate, NoticeSeconds);
                break;
            case SongNotice.NotPlayable:
                Show(Strings.TrackEditor_NotPlayable, 2f * NoticeSeconds);
                break;
            case SongNotice.NotSaved:
                Show(Strings.TrackEditor_NotSaved, 2f * NoticeSeconds);
                break;
            case SongNotice.NotDeleted:
                ModalMessageDialog.Instance?.AddMessage(
                    $"{Strings.Own_NotDeleted.Translation}\n{about}", null, ModalMessageDialog.EmptyCallback, Strings.Okay);
                break;
            case SongNotice.Unreadable:
                PlayerWarnings.Add(Strings.Own_Unreadable, about);
                break;
            case SongNotice.NotCopied:
                PlayerWarnings.Add(Strings.Own_NotCopied, about);
                break;
            case SongNotice.Copied:
                PlayerWarnings.Forget(Strings.Own_NotCopied);
                break;
        }
    }

    private static void Show(TranslationReference text, float seconds) =>
        NotificationSystemGUI.AddMessage(text.Translation, seconds, forceExtraMessageIfDuplicate: false);
}

namespace Zelk.Framework;

/// <summary>Tells the player once that nothing is saved, as soon as a menu can show it: they may free the disk in time.</summary>
internal static class SaveFailureNotice
{
    private static string? _folder;
    private static bool _isTold;

    static SaveFailureNotice() => StaticState.OnReset(static () => (_folder, _isTold) = (null, false));

    public static void Failed(string path) => _folder ??= Path.GetDirectoryName(path);

    public static void OnNewSecond()
    {
        if (_isTold || _folder == null || !GameStateManager.AllScenesLoadedAndActivated || GameStates.PlayingTrack.IsActive()) return;
        if (ModalMessageDialog.Instance is not { } dialog) return;
        _isTold = true;
        dialog.AddMessage($"{Strings.NothingIsSaved.Translation}\n{_folder}", null, ModalMessageDialog.EmptyCallback, Strings.Okay);
    }
}

namespace Zelk.Editor;

/// <summary>What belongs to no single mode; the panels have buttons for it.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Where the guide can be read; empty while there is none, and then no button leads there.</summary>
    public static string HelpAddress => "";

    /// <summary>When the words on the keys have to be written anew.</summary>
    public static (SupportedLanguage Language, int BindingsChangeCount) CurrentBindingsState => (TranslationSystem.CurrentLanguage, -1);

    public void ChangeDifficulty() => CycleDifficulty(1);

    public void CycleDifficulty(int direction)
    {
    }

    public void ToggleClapNotes() => EnableClapNotes = !EnableClapNotes;

    public void ToggleCursorTimelineSnapping()
    {
        if (PlayerSettingsData.Instance is { } settings) settings.EditorCursorTimelineSnappingValue = !settings.EditorCursorTimelineSnappingValue;
    }

    public void ShowEditorHelp()
    {
        if (HelpAddress != "") PlayerServiceManager.Instance?.OpenURL(HelpAddress, preferExternal: true);
    }

    /// <summary>An object of the background that the song may leave out.</summary>
    public string? ReplacementKey(int index) => null;

    public bool ReplacementIsEnabled(string? key) => false;

    public void ToggleReplacementIsEnabled(string? key)
    {
    }
}

namespace Zelk.Editor;

/// <summary>The words of the song. What is written reaches the song in pauses of the writing, and at its end.</summary>
public sealed partial class TrackEditorInfoPanel
{
    private const double TypingPause = 0.5;

    /// <summary>Holds the field and what belongs to it.</summary>
    public SceneObject? lyricsGroup;
    public ZuNavigableInputField? lyricsInputField;

    [NotStored] private string lastTypedLyricValue = "";

    /// <summary>0 while nothing waits.</summary>
    [NotStored] private double lastTypedLyricValueAtTime;

    public void LyricsValueChanged(string text)
    {
        if (ZuNavigableInputField.IsAnInputFieldActive) (lastTypedLyricValue, lastTypedLyricValueAtTime) = (text, Clock.UnscaledNow);
        if (lyricsInputField.IsAlive()) LayoutRebuilder.MarkForRebuild(lyricsInputField.RectTransform);
    }

    public void LyricsEndEdit(string text)
    {
        ForgetWaitingLyrics();
        SceneObject.FindInAncestors<TrackEditorGUI>()?.ChangeLyricsText(text);
    }

    /// <summary>Shows the words of the song, in the mode that is about them.</summary>
    public void ShowLyrics(bool isShown, string text)
    {
        if (!AllowLayout) return;
        lyricsGroup.SetActiveIfNeeded(isShown);
        if (isShown) lyricsInputField.Alive()?.SetText(text, force: false);
    }

    protected override void OnStart()
    {
        if (lyricsInputField.Alive() is not { } field) return;
        field.ValueChanged.Add(LyricsValueChanged);
        field.EditEnded.Add(LyricsEndEdit);
        field.EditEnded.Add(TextEditingStopped);
    }

    private void ApplyWaitingLyrics()
    {
        if (lastTypedLyricValueAtTime <= 0 || Clock.UnscaledNow - lastTypedLyricValueAtTime <= TypingPause) return;
        var text = lastTypedLyricValue;
        ForgetWaitingLyrics();
        SceneObject.FindInAncestors<TrackEditorGUI>()?.ChangeLyricsText(text);
    }

    private void ForgetWaitingLyrics() => (lastTypedLyricValue, lastTypedLyricValueAtTime) = ("", 0);
}

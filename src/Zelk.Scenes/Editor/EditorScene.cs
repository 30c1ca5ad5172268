namespace Zelk.Scenes;

/// <summary>The chart editor: two timelines above the track, panels beside it, and one that takes the track's place while a song's tempo is set.</summary>
internal static class EditorScene
{
    /// <summary>Of both timelines together, with the gaps around them.</summary>
    public const float TimelinesHeight = 128f;

    /// <summary>They are larger in upright windows, which have the room.</summary>
    public const float UprightTimelinesScale = 1.6f;

    public const float PanelWidth = 190f, Margin = 10f;

    /// <summary>What is added first is drawn first.</summary>
    public static void AddTo(Transform track)
    {
        var canvas = MenuParts.MenuCanvas("Chart editor", track);
        var place = canvas.Fill("Editor");
        var editor = place.SceneObject.Add<TrackEditorGUI>();
        editor.AllowedEditorModes.Insert(2, TrackEditorGUI.EditorMode.ClipSectionEditor);
        (editor.trackEditorExplanation, editor.standingExplanation) = EditorHint.AddTo(canvas);
        editor.nextSteps = EditorHint.AddLine(place, "", 8f, At.Bottom, lines: 2);
        var timelines = place.Fill("Timelines").LargerUpright(UprightTimelinesScale);
        DetailedTimeline.AddTo(timelines);
        FullTimeline.AddTo(timelines);
        EditorInfo.AddTo(place);
        EditorLegend.AddTo(place);
        editor.leaveButton = EditorLegend.AddLeave(place);
        editor.ClipInfoEditorPanel = SongTiming.AddTo(place);
        editor.panelFocus = AddFocus(place);
    }

    /// <summary>Shows which control the keys are for.</summary>
    private static RectTransform AddFocus(RectTransform editor)
    {
        var focus = editor.Box("Focus", 0f, 0f);
        focus.Edge(MenuColor.Accent, 4f, 0f, 2f);
        focus.SceneObject.SetActive(false);
        return focus;
    }
}

namespace Zelk.Scenes;

/// <summary>
/// The audio with its tempo and bars, and all that is to be said of the song. From top to bottom: what can be done, the whole
/// clip, the seconds around the place that is heard, the tempo to tap, and a page about whatever is selected.
/// </summary>
internal static class SongTiming
{
    private const float Margin = 10f, Gap = 6f, UprightScale = 1.5f;
    private const float ButtonHeight = 30f, HeadingHeight = 18f;

    public static ClipInfoEditorPanel AddTo(RectTransform editor)
    {
        var place = editor.Fill("Song timing");
        var ground = place.Shape(MenuColor.Deep, 0f, 0f);
        ground.Color = ground.Color.WithAlpha(0.97f);
        place.SceneObject.SetActive(false);
        var panel = place.SceneObject.Add<ClipInfoEditorPanel>();

        var rows = place.Fill("Scaled").LargerUpright(UprightScale).Fill("Rows", Margin, Margin, Margin, Margin);
        rows.Column(Gap).ControlHeight = true;
        TimingButtons.AddTransport(rows.Row("Transport", ButtonHeight), panel);
        TimingTimelines.AddWholeClip(rows.Row("Whole clip", TimingTimelines.WholeClipHeight), panel);
        TimingTimelines.AddZoomed(rows.Row("Zoomed", TimingTimelines.SmallestZoomedHeight, flexible: true), panel);
        TimingButtons.AddTapping(rows.Row("Tapping", ButtonHeight), panel);

        var heading = rows.Row("Heading", HeadingHeight);
        panel.detailsPanelHeading = heading.Fill("Text").Label("", 15f, TextAlignment.CaplineLeft, MenuColor.Accent);
        AddKeyHint(heading);
        var details = rows.Row("Details", 0f);
        panel.detailsContainerLayoutElement = details.SceneObject.Get<LayoutElement>();
        TimingDetails.AddPages(details, panel);
        return panel;
    }

    /// <summary>For those without a mouse.</summary>
    private static void AddKeyHint(RectTransform heading)
    {
        var text = heading.Part("Without a mouse", 0.5f, 1f);
        text.Label("Timing_Controls", 11f, TextAlignment.CaplineRight, MenuColor.Soft);
        var hint = heading.Hint(ZelkCommands.Submit);
        (hint.beside, hint.besideSpeaksOfKey) = (text, true);
        ((RectTransform)hint.Transform).AnchoredPosition = Vector2.Zero;
    }

    private static RectTransform Row(this RectTransform rows, string name, float height, bool flexible = false)
    {
        var row = rows.Box(name, 0f, height);
        var size = row.SceneObject.Add<LayoutElement>();
        (size.PreferredHeight, size.FlexibleHeight) = (height, flexible ? 1f : 0f);
        return row;
    }
}

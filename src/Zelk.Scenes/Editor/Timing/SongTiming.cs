namespace Zelk.Scenes;

/// <summary>
/// The audio with its tempo and bars, and all that is to be said of the song. From top to bottom: what can be done, the whole
/// clip, the seconds around the place that is heard, the tempo to tap, and a page about whatever is selected.
/// </summary>
internal static class SongTiming
{
    private const float Margin = 10f, Gap = 6f, UprightScale = 1.5f;
    private const float ButtonHeight = 30f, HeadingHeight = 18f;

    /// <summary>Shares of the heading's row.</summary>
    private const float NextStepFrom = 0.14f, NextStepTo = 0.76f;

    /// <summary>Long words take a second line, which the gaps round the row of the heading have room for.</summary>
    private static readonly Area TwoLines = Area.Inside(0f, -Gap, 0f, -Gap);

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
        AddTapping(rows.Row("Tapping", ButtonHeight), panel);

        var heading = rows.Row("Heading", HeadingHeight);
        var words = heading.Part("Text", 0f, NextStepFrom);
        panel.detailsPanelHeading = words.Label("", 15f, TextAlignment.CaplineLeft, MenuColor.Accent);
        words.Shrink(15f);
        panel.nextStep = AddNextStep(heading);
        AddKeyHint(heading);
        var details = rows.Row("Details", 0f);
        panel.detailsContainerLayoutElement = details.SceneObject.Get<LayoutElement>();
        TimingDetails.AddPages(details, panel);
        return panel;
    }

    /// <summary>The tempo, and markers to add; below each other in upright windows.</summary>
    private static void AddTapping(RectTransform row, ClipInfoEditorPanel panel)
    {
        const float markersFrom = 0.68f;
        var height = row.SceneObject.Add<UprightHeight>();
        (height.usual, height.upright) = (ButtonHeight, 2f * ButtonHeight + Gap);
        var tempo = row.Fill("Tempo", Area.Inside(right: Gap / 2f).Across(0f, markersFrom)).Upright(Area.Top(ButtonHeight));
        var markers = row.Fill("Markers", Area.Inside(Gap / 2f).Across(markersFrom, 1f)).Upright(Area.Bottom(ButtonHeight));
        TimingButtons.AddTapping(tempo, panel);
        TimingButtons.AddMarkers(markers, panel);
    }

    private static TranslatedText AddNextStep(RectTransform heading)
    {
        var place = heading.Fill("Next step", TwoLines.Across(NextStepFrom, NextStepTo));
        var text = place.Label("", 13f, TextAlignment.CaplineLeft, MenuColor.Fresh);
        place.Wrap(13f);
        text.ParameterType = TranslatedText.ParamType.String;
        return text;
    }

    /// <summary>For those without a mouse.</summary>
    private static void AddKeyHint(RectTransform heading)
    {
        var text = heading.Fill("Without a mouse", TwoLines.Across(NextStepTo, 1f));
        text.Label("Timing_Controls", 11f, TextAlignment.CaplineRight, MenuColor.Soft);
        text.Wrap(11f);
        var hint = heading.Hint(ZelkCommands.Submit);
        hint.beside = text;
        hint.besideSpeaksOfKey = true;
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

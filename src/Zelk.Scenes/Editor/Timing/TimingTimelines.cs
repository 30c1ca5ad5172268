/*
 * Builds the two views of a clip's sound and hands their parts to a ClipInfoEditorPanel.
 * AddWholeClip lays out the entire wave with a strip of places above it. AddZoomed stacks a ruler,
 * time signatures and tempos above a wave with bar lines. Both write what they make into fields of
 * the panel, which is the only result they leave, and both rely on the same small helpers for drag
 * areas, waves, labels and plain coloured rectangles. Decorations are kept out of raycasts so that
 * the drag areas behind them get the pointer.
 */
namespace Zelk.Scenes;

/// <summary>The clip as it sounds: whole, and the seconds around the place that is heard.</summary>
internal static class TimingTimelines
{
    /// <summary>
    /// The strip of places takes 20 of the 56, which leaves 36 for the wave of the whole clip.
    /// </summary>
    public const float WholeClipHeight = 56f, SmallestZoomedHeight = 110f;

    private const float PlacesHeight = 20f, RulerHeight = 16f, MarkerHeight = 18f;

    private static readonly Color WaveColor = new(0.86f, 0.8f, 1f), LineColor = new(0f, 1f, 1f), GroundColor = new(0.05f, 0.035f, 0.12f);

    /// <summary>
    /// Expects a place of its own, since the mask and the wave are added to it directly and nothing
    /// already there is removed.
    /// </summary>
    public static void AddWholeClip(RectTransform place, ClipInfoEditorPanel panel)
    {
        place.SceneObject.Add<RectMask>();
        var wave = place.Fill("Clip", top: PlacesHeight);
        // The drag area goes in before the wave, so that its ground comes first among the children
        // and the wave after it.
        panel.fullTimelineDragArea = AddDragArea(wave);
        panel.fullSpectrum = AddWave(wave);
        panel.zoomedInAreaPreview = wave.Fill("Seen below");
        AddLight(panel.zoomedInAreaPreview, Color.White.WithAlpha(0.18f));
        panel.playbackPlayhead = wave.Fill("Playhead");
        // The playhead is a rectangle as large as the wave, and what is seen of it is this line, 2
        // wide, inside it.
        AddLight(panel.playbackPlayhead.Box("Line", 2f, 0f).Tall(), LineColor);

        var strip = place.Strip("Places", 0f, PlacesHeight);
        // Something to click, also while no place has a name yet.
        strip.SceneObject.Add<Image>().Color = GroundColor.WithAlpha(0.5f);
        strip.SceneObject.Add<PointerResponsiveRectTransform>();
        // Sits on the same object as the image and the pointer component, so all three deal with
        // one and the same rectangle.
        panel.cuePointAddArea = strip.SceneObject.Add<CuePointAddArea>();
        panel.cuePointAddArea.addCuePointObject = AddMarkOfNewPlace(strip).SceneObject;
        panel.cuePointParent = strip.Fill("Places there");
        // With the pivot at the left edge, a local x of 0 is the left end of the strip rather than
        // its middle.
        panel.cuePointParent.Pivot = At.Left;
        panel.cuePointTemplate = TimingMarkers.AddCuePoint(panel.cuePointParent, WholeClipHeight);
    }

    public static void AddZoomed(RectTransform place, ClipInfoEditorPanel panel)
    {
        place.SceneObject.Add<RectMask>();
        panel.zoomedTimelineDragArea = AddDragArea(place);
        // The wave starts below the ruler and two rows of markers: 16 + 2 * 18 = 52 from the top.
        // At a height of 110 that leaves 58 for it.
        var wave = place.Fill("Wave", top: RulerHeight + 2f * MarkerHeight);
        panel.zoomedSpectrum = AddWave(wave);

        var lines = wave.Fill("Bars");
        // Puts the local x of 0 at the left edge, as for the places of the whole clip.
        lines.Pivot = At.Left;
        var bars = panel.topClipInfoBarLineGraphic = lines.SceneObject.Add<ClipInfoBarLineGraphic>();
        // The lines cover the wave, so they must let the pointer through to the drag area.
        bars.RaycastTarget = false;
        bars.detailedTimelineTextBar = AddBarNumbers(lines);
        bars.barLineSettings = new() { color = Color.White.WithAlpha(0.9f), width = 2f, percentageHeight = 1f };
        bars.tickLineSettings = new() { color = Color.White.WithAlpha(0.55f), width = 1f, percentageHeight = 0.45f };
        bars.defaultLineSettings = new() { color = Color.White.WithAlpha(0.3f), width = 1f, percentageHeight = 0.2f };
        bars.lineAlignment = ClipInfoBarLineGraphic.LineAlignment.Bottom;
        // Unlike the playhead of the whole clip, this line isn't stored in the panel, so the panel
        // has no field through which to move it.
        AddLight(place.Box("Playhead", 2f, 0f).Tall(), LineColor);
        panel.clipTimingTextBar = AddRuler(place);
        // The rows follow each other without gaps: ruler from 0 to 16, signatures from 16 to 34,
        // tempos from 34 to 52. Another row would also need more room above the wave.
        panel.timeSignatureParent = place.Strip("Signatures", RulerHeight, MarkerHeight);
        panel.timeSignatureTemplate = TimingMarkers.AddTimeSignature(panel.timeSignatureParent);
        panel.bpmMarkerParent = place.Strip("Tempos", RulerHeight + MarkerHeight, MarkerHeight);
        panel.bpmMarkerTemplate = TimingMarkers.AddTempo(panel.bpmMarkerParent);
    }

    /// <summary>Seconds stand below their place on the ruler. What is heard now covers those that it passes.</summary>
    private static DetailedTimelineTextBar AddRuler(RectTransform place)
    {
        // The ground ends this far inside the label on the left and on the right, so a label 60
        // wide has a ground 20 wide.
        const float free = 20f;
        var bar = place.Strip("Ruler", 0f, RulerHeight);
        // A pivot of 0.5 centres the label on its second.
        var label = AddLabel(bar, 0.5f);
        AddLight(label.Fill("Ground", free, 0f, free), GroundColor);
        AddText(label, 11f, TextAlignment.Center);
        return bar.SceneObject.Add<DetailedTimelineTextBar>();
    }

    /// <summary>The numbers stand right beside the lines of their bars.</summary>
    private static DetailedTimelineTextBar AddBarNumbers(RectTransform lines)
    {
        var bar = lines.Strip("Numbers", 0f, RulerHeight);
        // A pivot of 0 lets the label begin at the line of its bar, and the inset of 4 keeps the
        // digits from touching it.
        AddText(AddLabel(bar, 0f), 11f, TextAlignment.CaplineLeft).RectTransform.Take(Area.Inside(4f));
        return bar.SceneObject.Add<DetailedTimelineTextBar>();
    }

    /// <summary>
    /// The pivot decides which part of the label stands on its position: at x = 100 and a width of
    /// 40, a pivot of 0 covers 100 to 140 and 0.5 covers 80 to 120. Callers add the text
    /// themselves.
    /// </summary>
    private static RectTransform AddLabel(RectTransform bar, float pivot)
    {
        var label = bar.Box("Label", 0f, RulerHeight, anchor: At.Left);
        label.Pivot = new Vector2(pivot, 0.5f);
        label.SceneObject.Add<DetailedTimelineText>();
        return label;
    }

    /// <summary>Its colour is its own, not one of a palette.</summary>
    private static SdfUiText AddText(RectTransform label, float size, TextAlignment alignment)
    {
        var text = label.Fill("Text").SceneObject.Add<SdfUiText>();
        text.Font = ContentStore.Load<FontAsset>("fonts", "Main");
        text.FontSharedMaterial = UiMaterials.Text;
        text.FontSize = size;
        text.Alignment = alignment;
        // A label starts with a width of 0, where wrapping would break the text apart. Without
        // raycasts the text doesn't catch drags meant for the timeline.
        text.Wraps = text.RaycastTarget = false;
        return text;
    }

    private static DragResponsiveRectTransform AddDragArea(RectTransform place)
    {
        AddLight(place.Fill("Ground"), GroundColor);
        // AddLight takes the ground out of raycasts, so this graphic, which draws nothing, is what
        // the pointer can hit.
        place.SceneObject.Add<NonDrawingGraphic>();
        return place.SceneObject.Add<DragResponsiveRectTransform>();
    }

    private static RawImage AddWave(RectTransform place)
    {
        var wave = place.Fill("Sound").SceneObject.Add<RawImage>();
        wave.Color = WaveColor;
        // The wave lies over the drag area and would otherwise take the pointer from it.
        wave.RaycastTarget = false;
        return wave;
    }

    /// <summary>
    /// Makes a line as tall as the strip with a plus to its right. It is anchored at the left, so
    /// its x counts from the start of the strip.
    /// </summary>
    private static RectTransform AddMarkOfNewPlace(RectTransform strip)
    {
        var mark = strip.Box("New place", 2f, 0f, anchor: At.Left).Tall();
        AddLight(mark, Color.White);
        // 16 wide and moved by 10, the plus reaches from 2 to 18 right of the line's middle and so
        // stays clear of the line.
        mark.Box("Plus", 16f, PlacesHeight, 10f).Text("+", 16f, TextAlignment.Center);
        return mark;
    }

    private static void AddLight(RectTransform place, Color color)
    {
        var light = place.SceneObject.Add<Image>();
        light.Color = color;
        light.RaycastTarget = false;
    }

    /// <summary>As tall as its parent.</summary>
    private static RectTransform Tall(this RectTransform line)
    {
        // Anchors the line to the bottom and the top of its parent. Callers pass a height of 0, so
        // nothing is added to the parent's height and the line follows when that changes.
        line.Take(Area.Of(line).Up(0f, 1f));
        return line;
    }
}

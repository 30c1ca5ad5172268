/*
 * Registers a template for the prompt, a small panel that stands in the world and not flat on the
 * screen. Register only hands Build to the store. Build creates the object with its components and
 * fills the fields of TutorialNoteVisual with the box, outline, words, line and arrow it makes;
 * the words start without a key.
 */
using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Scenes;

/// <summary>The words beside the wheel that say how a note is played.</summary>
internal static class TutorialPrompt
{
    public const string Guid = "d03ed15b1a9000000000000000000002";
    private const float Scale = 0.0026f;

    public static void Register() => ContentStore.AddTemplate("hud", "Prompt", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject(
            "Tutorial prompt", typeof(RectTransform), typeof(Canvas), typeof(CanvasGroup), typeof(TutorialNoteVisual));
        var rect = root.RectTransform!;
        rect.SizeDelta = new Vector2(160f, 40f);
        // One canvas unit becomes 0.0026 units of the parent, so the box, 224 wide, measures about
        // 0.58 there.
        rect.LocalScale = new Vector3(Scale);
        root.Get<Canvas>()!.Mode = CanvasMode.World;

        var prompt = root.Get<TutorialNoteVisual>()!;
        prompt.canvasGroup = root.Get<CanvasGroup>();
        var box = prompt.container = rect.Box("Box", 224f, 54f);
        box.Fill("Ground").Panel(MenuColor.Soft, glow: 1f, radius: 8f);
        var outline = prompt.timingOutline = box.Edge(MenuColor.White, radius: 8f, glow: 1.3f);
        (prompt.timingOutlineFullOffset, prompt.timingOutlineMinOffset) = (34f, 2f);
        // Edge has just set 1.4, the same as the edge of the ground behind; this makes the timing
        // outline the thicker of the two.
        outline.InnerRadius = 2.4f;
        prompt.translatedText = box.Fill("Words", 12f, 2f, 12f, 2f).Label("", 22f, TextAlignment.Capline);
        prompt.translatedText.ParameterType = TranslatedText.ParamType.String;
        // Some languages need more letters, and a hint may be added on a second line. A button is never torn from its verb.
        var words = prompt.translatedText.SceneObject.Get<CustomUIText>()!;
        // Shrink would allow 22 × 0.36 = 7.92; here the letters stop at 9.
        words.AutoSize = true;
        (words.MinFontSize, words.MaxFontSize) = (9f, 22f);
        words.Wraps = false;

        var line = box.Box("Line", 1f, 1f).SceneObject.Add<LineRenderer>();
        line.SharedMaterial = ContentStore.Load<Material>("materials", "hud/Line");
        line.Width = Curve.Constant(0.006f);
        prompt.lineRenderer = line;

        var arrow = new SceneObject("Spin arrow", root.Transform);
        arrow.Add<MeshFilter>().SharedMesh = ArcMesh.Make("Spin arrow", -27f, 27f, 0.85f, 1.01f);
        prompt.spinArrow = arrow.Add<MeshRenderer>();
        prompt.spinArrow.SharedMaterial = ContentStore.Load<Material>("materials", "hud/SpinArrow");
        // Only the renderer is off, the object stays active. It hangs on the root, so hiding the
        // box does not hide the arrow.
        prompt.spinArrow.Enabled = false;
        return root;
    }
}

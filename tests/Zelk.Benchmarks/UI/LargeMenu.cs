/*
 * Builds a menu once and measures two kinds of frame: one in which nothing changes, and one in
 * which a single score label gets another text. MakeMenu sets up the systems that the elements
 * need, adds the rows, runs some frames so that the first building is over, and prints how many
 * meshes each kind of frame builds. Both benchmarks work on this same menu.
 */
using Zelk.Rendering;
using Zelk.UI;

namespace Zelk.Benchmarks.UI;

/// <summary>
/// A menu of 300 elements. At rest it builds no mesh and allocates nothing; a label that changes costs one mesh.
/// </summary>
[MemoryDiagnoser]
public class LargeMenu
{
    /// <summary>
    /// Each row has three elements, a button, a title and a score, which makes 300.
    /// </summary>
    private const int Rows = 100;

    private readonly string[] _numbers = ["12,345", "12,346"];
    private CustomUIText _score = null!;
    /// <summary>
    /// Starts at 1 because the labels begin with the text at index 0: the first call already
    /// changes something, and each later one swaps the text again.
    /// </summary>
    private int _frame = 1;

    [GlobalSetup]
    public void MakeMenu()
    {
        StaticState.ResetAll();
        Window.OpenHeadless(Engine.CountingGraphics.Find);
        new GraphicsSystem().InitSettings(ContentStore.Load<GraphicsSystemSettings>("settings", "GraphicsSystem"));
        new ColorSystem().InitSettings(ContentStore.Load<ColorSystemSettings>("settings", "ColorSystem"));
        new FontAssetSystem().InitSettings(ContentStore.Load<FontAssetSystemSettings>("settings", "FontAssetSystem"));
        new TranslationSystem().InitSettings(ContentStore.Load<TranslationSystemSettings>("settings", "TranslationSystem"));
        new SceneObject("events", typeof(EventSystem), typeof(StandardInputModule));
        var canvas = new SceneObject("canvas", typeof(Canvas));
        for (var i = 0; i < Rows; i++) AddRow(canvas.Transform, i);
        FrameLoop.RunFrame();
        GlyphAtlas.FinishNow();
        for (var i = 0; i < 10; i++) FrameLoop.RunFrame();
        Console.WriteLine($"// meshes built: {CountMeshes(AtRest)} in a frame at rest, {CountMeshes(OneLabelChanges)} when a label changes");
    }

    [Benchmark]
    public void AtRest() => FrameLoop.RunFrame();

    [Benchmark]
    public void OneLabelChanges()
    {
        _score.Text = _numbers[_frame++ % 2];
        FrameLoop.RunFrame();
    }

    [GlobalCleanup]
    public void Close() => StaticState.ResetAll();

    /// <summary>
    /// The counter only runs on, so what one frame built is the difference before and after it.
    /// </summary>
    private static long CountMeshes(Action frame)
    {
        var before = CanvasUpdates.MeshesBuilt;
        frame();
        return CanvasUpdates.MeshesBuilt - before;
    }

    private void AddRow(Transform canvas, int number)
    {
        var row = new SceneObject("row", canvas, typeof(SlantedRectangle), typeof(Button));
        row.RectTransform!.SizeDelta = new Vector2(300f, 40f);
        // Whole division puts twenty rows in a column: row 45 is in column 2 at place 5, so at x 0
        // and y -180.
        row.RectTransform.AnchoredPosition = new Vector2(number / 20 * 320f - 640f, number % 20 * 44f - 400f);
        row.Get<SlantedRectangle>()!.Slant = 12f;
        new SceneObject("title", row.Transform, typeof(CustomUIText), typeof(TranslatedText)).Get<TranslatedText>()!.Translation = "PlaySong";
        // Each row overwrites the field, so the label that changes later is that of the last row.
        _score = new SceneObject("score", row.Transform, typeof(CustomUIText)).Get<CustomUIText>()!;
        _score.Text = _numbers[0];
    }
}

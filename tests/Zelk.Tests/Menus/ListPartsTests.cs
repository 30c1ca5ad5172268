/*
 * Checks that the cover of an item travels from the middle list towards its place in the list
 * above or below while the position moves between items. Three displays of one SelectionList are
 * stacked on a canvas and joined by ZuConnectListGraphics, and after one frame the driven cover is
 * compared with a point between the two places.
 */
using Zelk.Chart;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>What joins lists that show the same items.</summary>
public sealed class ListPartsTests : IDisposable
{
    private readonly TestHost _host = new();

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// The way is 1 - (1 - d)², where d is the distance from item 4. At 4.5 that is 1 - 0.25 = 0.75
    /// towards the list above, at 3.75 it is 1 - 0.5625 = 0.4375, negative for the list below.
    /// </summary>
    [Theory]
    [InlineData(4.0, 0f)]
    [InlineData(4.5, 0.75f)]
    [InlineData(3.75, -0.4375f)]
    public void Covers_glide_into_the_neighbouring_list(double position, float way)
    {
        var list = new SelectionList();
        for (var i = 0; i < 10; i++) list.items.Add(new SongMenu.Song($"{i}"));
        var canvas = UiBuilder.Canvas();
        var (above, middle, below) = (Display(canvas, 600f), Display(canvas, 300f), Display(canvas, 0f));
        var graphics = canvas.SceneObject.Add<ZuConnectListGraphics>();
        (graphics.aboveList, graphics.middleList, graphics.bellowList) = (above, middle, below);
        // The outer displays are updated while the list rests on item 4, and the middle one after
        // the position has moved. All three share the list, so another order would shift the
        // places that are compared.
        list.SnapToIndex(4);
        above.UpdateList(list);
        below.UpdateList(list);
        list.currentPosition = position;
        middle.UpdateList(list);
        _host.Step();

        var item = new ItemWithContext(list.items[4]);
        var home = PlaceOf(middle.GetActiveItemDisplay(item)!);
        var there = PlaceOf((way < 0f ? below : above).GetActiveItemDisplay(item)!);
        var cover = PlaceOf(ZuConnectListGraphics.GetTransformToDrive(middle.GetActiveItemDisplay(item))!);
        Assert.InRange(Vector3.Distance(cover, Vector3.Lerp(home, there, MathF.Abs(way))), 0f, 0.01f);
    }

    private static Vector3 PlaceOf(Component shown) => shown.SceneObject.RectTransform!.GetWorldRect().position;

    private static ZuSelectionListDisplay Display(Canvas canvas, float y)
    {
        var display = canvas.Add<ZuSelectionListDisplay>("list", 0f, y, 100f, 200f);
        display.displayType = ZuSelectionListDisplay.DisplayType.FillViewportDown;
        var template = display.Add<ZuSelectionListItemDisplay_Any>("view", 0f, 0f, 100f, 100f);
        var cover = template.Add<RawImage>("cover", 0f, 0f, 100f, 100f);
        cover.SceneObject.Add<AlbumArtTextureSetter>();
        display.templates = [template];
        // Switched off once it is complete, so that the template does not stand among the items
        // made from it.
        template.SceneObject.SetActive(false);
        return display;
    }
}

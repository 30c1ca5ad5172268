/*
 * A list menu for tests that is filled and laid out from code. Build has to be called once: it
 * adds the numbered songs, makes the column with its display and drag handler, and gives the
 * display one row as a template. The rows count themselves in ViewsMade through their Menu, so
 * that a test can see how many views the list needed.
 */
using Zelk.Scenes;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>A thousand songs in a list that any device scrolls.</summary>
internal sealed class SongMenu : ZuSelectionListMenuBase
{
    [NotStored] public int ViewsMade;

    private readonly SelectionList _list = new();

    public override SelectionList ActiveList => _list;

    public ZuSelectionListDisplay Display { get; private set; } = null!;

    public ZuSelectionListDragHandler DragHandler { get; private set; } = null!;

    public RectTransform Column { get; private set; } = null!;

    public void Build(int count = 1000)
    {
        for (var i = 0; i < count; i++) _list.items.Add(new Song($"Song {i}"));
        Column = this.Box("Songs", 420f, 400f, 40f, 0f, new Vector2(0f, 0.5f));
        Column.Navigation();
        Column.SceneObject.Add<NonDrawingGraphic>();
        Column.SceneObject.Add<RectMask>();
        Column.SceneObject.Add<Selectable>().TransitionType = Selectable.Transition.None;
        Column.SceneObject.Add<ZuNavigable>();
        var column = Column.SceneObject.Add<ZuSelectionListColumn>();
        DragHandler = Column.SceneObject.Add<ZuSelectionListDragHandler>();
        (DragHandler.column, DragHandler.m_DecelerationRate) = (column, 0.05f);
        Display = Column.SceneObject.Add<ZuSelectionListDisplay>();
        (Display.displayType, Display.defaultHeight) = (ZuSelectionListDisplay.DisplayType.FillViewportDown, 40f);
        // Anchored to the top edge over the full width of the column. Its height of 40 is the
        // default height given to the display above.
        var row = Column.Box("Row", 0f, 40f);
        (row.AnchorMin, row.AnchorMax) = (new Vector2(0f, 1f), Vector2.One);
        row.Fill("Ground", bottom: 4f).Panel();
        row.Fill("Text", 24f).Text("", 18f);
        row.SceneObject.Add<Row>().Menu = this;
        Display.templates = [row.SceneObject.Get<Row>()!];
        row.SceneObject.SetActive(false);
    }

    /// <summary>
    /// Nothing to do, because Build fills the list.
    /// </summary>
    protected override void CreateListIfNeeded()
    {
    }

    internal sealed record Song(string Title) : ISelectionListItem
    {
        public Texture2DAssetReference? DisplayTexture => null;
    }

    internal sealed class Row : ZuSelectionListItemDisplay
    {
        public SongMenu? Menu;

        public override bool TemplateValidForItem(ItemWithContext item) => item.item is Song;

        /// <summary>
        /// Without an item the text is emptied, so that no earlier title stays in the row.
        /// </summary>
        public override void Setup() => Transform.FindChild("Text")!.SceneObject.Get<CustomUIText>()!.Text = Item.item?.Title ?? "";

        protected override void OnCreated()
        {
            // Build sets Menu only after Add has returned, so a template that is created within
            // that call is not counted.
            if (Menu != null) Menu.ViewsMade++;
        }
    }
}

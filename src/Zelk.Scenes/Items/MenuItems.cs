namespace Zelk.Scenes;

/// <summary>Colours for the menus, and the figure that stands in them.</summary>
internal static class MenuItems
{
    private const string Halo = "17e35c1a000000000000000000000051";
    private const string Antenna = "17e35c1a000000000000000000000052";
    private const string Crown = "17e35c1a000000000000000000000053";
    private const string Head = MenuFigure.Head;

    public static void Register()
    {
        ContentStore.AddTemplate("items", "Attachments/Halo", Halo, static () => MakeThing("Halo", FigureShapes.Halo(), new Color(1f, 0.86f, 0.4f)));
        ContentStore.AddTemplate("items", "Attachments/Antenna", Antenna, static () => MakeThing("Antenna", FigureShapes.Antenna(), new Color(0.4f, 1f, 0.85f)));
        ContentStore.AddTemplate("items", "Attachments/Crown", Crown, static () => MakeThing("Crown", FigureShapes.Peaks(), new Color(1.2f, 0.9f, 0.36f)));
    }

    public static PaletteConfig[] MakePalettes() =>
    [
        ItemContent.Make<PaletteConfig>("palette.night", "Violet night", static p => p.highlightColor = Color.White),
        MakePalette("palette.ember", "Ember", Worlds.Canyon, 0xffe9d6,
            0x240f14, 0xf2d8cc, 0xffffff, 0xff7a3d, 0xffc94d, 0x5ce0d8, 0xff4d6d, 0x8a4a45),
        MakePalette("palette.lagoon", "Lagoon", Worlds.Reef, 0xdcfff6,
            0x071f2b, 0xc6eaf0, 0xffffff, 0x27b7e8, 0x3df2a6, 0xffd166, 0xff6b8b, 0x2f6f85),
        MakePalette("palette.blossom", "Blossom", Worlds.Lounge, 0xfff0f8,
            0x2a1024, 0xf3d3e6, 0xffffff, 0xff7ac0, 0x8df0c8, 0xffd28a, 0xff5470, 0x86506f),
        MakePalette("palette.meadow", "Meadow", Worlds.Harbour, 0xf4ffdf,
            0x10200f, 0xd9eccb, 0xffffff, 0x67c23a, 0x5de0e6, 0xffd84d, 0xff6a55, 0x4d7043),
        MakePalette("palette.eclipse", "Eclipse", Worlds.Orbit, 0xffffff,
            0x0b0b0f, 0xd2d2da, 0xffffff, 0x8a8c9c, 0x7de8ff, 0xffc56b, 0xff5c6c, 0x5a5b66),
    ];

    public static MenuAssistantConfig[] MakeAssistants() =>
    [
        MakeFigure("assistant.pip", "Pip", FigureShapes.Pip(), new Color(0.74f, 0.7f, 1.05f)),
        MakeFigure("assistant.volt", "Volt", FigureShapes.Volt(), new Color(1.1f, 0.68f, 0.24f)),
        MakeFigure("assistant.dot", "Dot", FigureShapes.Dot(), new Color(0.36f, 0.95f, 0.72f)),
    ];

    public static MenuAssistantAttachmentConfig[] MakeAttachments() =>
    [
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.none", "Nothing"),
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.halo", "Halo",
            static a => (a.attachmentBone, a.template) = (Head, ItemContent.Refer(Halo))),
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.antenna", "Antenna",
            static a => (a.attachmentBone, a.template) = (Head, ItemContent.Refer(Antenna))),
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.crown", "Crown",
            static a => (a.attachmentBone, a.template) = (Head, ItemContent.Refer(Crown))),
    ];

    private static PaletteConfig MakePalette(string id, string name, string world, int highlight, params int[] colors) =>
        ItemContent.Make<PaletteConfig>(id, name, p =>
            (p.menuBackground, p.highlightColor, p.menuColours) = (new BackgroundId(world), Rgb(highlight), Array.ConvertAll(colors, Rgb)));

    private static MenuAssistantConfig MakeFigure(string id, string name, Mesh body, Color color) =>
        ItemContent.Make<MenuAssistantConfig>(id, name, a => a.config = new() { mesh = body, scale = 1f, materials = [Medals.Metal(color)] });

    private static SceneObject MakeThing(string name, Mesh shape, Color color)
    {
        var thing = new SceneObject(name);
        thing.Add<MeshFilter>().SharedMesh = shape;
        thing.Add<MeshRenderer>().SharedMaterial = Medals.Metal(color);
        return thing;
    }

    private static Color Rgb(int hex) => new((hex >> 16) / 255f, (hex >> 8 & 255) / 255f, (hex & 255) / 255f, 1f);
}

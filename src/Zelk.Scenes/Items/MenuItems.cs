using static Zelk.Scenes.ShapeBuilder;

namespace Zelk.Scenes;

/// <summary>Colours for the menus, and the figure that stands in them.</summary>
internal static class MenuItems
{
    private const string Halo = "17e35c1a000000000000000000000051";
    private const string Antenna = "17e35c1a000000000000000000000052";
    private const string Head = "Head";

    public static void Register()
    {
        ContentStore.AddTemplate("items", "Attachments/Halo", Halo, static () =>
            MakeThing("Halo", static b => b.Ring(MakeOutline(24, 0.16f), 0.88f, 0.12f, Shade(1.2f, 0.6f))));
        ContentStore.AddTemplate("items", "Attachments/Antenna", Antenna, static () =>
            MakeThing("Antenna", static b =>
                b.Gem(MakeOutline(5, 0.016f), 0.2f, 0.4f, Shade(0.7f), Shade(1.2f, 0.8f))));
    }

    public static PaletteConfig[] MakePalettes() =>
    [
        ItemContent.Make<PaletteConfig>("palette.night", "Violet night", static p => p.highlightColor = Color.White),
        MakePalette("palette.ember", "Ember", Worlds.Canyon, 0xffe9d6,
            0x240f14, 0xf2d8cc, 0xffffff, 0xff7a3d, 0xffc94d, 0x5ce0d8, 0xff4d6d, 0x8a4a45),
        MakePalette("palette.lagoon", "Lagoon", Worlds.Reef, 0xdcfff6,
            0x071f2b, 0xc6eaf0, 0xffffff, 0x27b7e8, 0x3df2a6, 0xffd166, 0xff6b8b, 0x2f6f85),
    ];

    public static MenuAssistantConfig[] MakeAssistants() =>
    [
        ItemContent.Make<MenuAssistantConfig>("assistant.pip", "Pip",
            static a => a.config = MakeFigure("Pip", 6, 0.30f, 0.16f)),
        ItemContent.Make<MenuAssistantConfig>("assistant.volt", "Volt",
            static a => a.config = MakeFigure("Volt", 4, 0.22f, 0.24f)),
    ];

    public static MenuAssistantAttachmentConfig[] MakeAttachments() =>
    [
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.none", "Nothing"),
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.halo", "Halo",
            static a => (a.attachmentBone, a.template) = (Head, ItemContent.Refer(Halo))),
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.antenna", "Antenna",
            static a => (a.attachmentBone, a.template) = (Head, ItemContent.Refer(Antenna))),
    ];

    private static PaletteConfig MakePalette(string id, string name, string world, int highlight, params int[] colors) =>
        ItemContent.Make<PaletteConfig>(id, name, p =>
            (p.menuBackground, p.highlightColor, p.menuColours) = (new BackgroundId(world), Rgb(highlight), Array.ConvertAll(colors, Rgb)));

    /// <summary>A cut stone with a smaller one for a head.</summary>
    private static MenuCharacterAnimationHandler.CharacterModelConfig MakeFigure(
        string name, int corners, float width, float head) => new()
    {
        mesh = new ShapeBuilder().Gem(MakeOutline(corners, width), 0.42f, 0.55f, Shade(0.8f), Shade(1.1f, 0.2f))
            .Gem(MakeOutline(corners + 2, head), -0.2f, 0.3f, Shade(0.6f), Shade(0.5f)).Build(name),
        scale = 1f,
        materials = [ContentStore.Load<Material>("materials", "notes/Gem")],
    };

    private static SceneObject MakeThing(string name, Func<ShapeBuilder, ShapeBuilder> shape)
    {
        var thing = new SceneObject(name);
        thing.Add<MeshFilter>().SharedMesh = shape(new ShapeBuilder()).Build(name);
        thing.Add<MeshRenderer>().SharedMaterial = ContentStore.Load<Material>("materials", "notes/Gem");
        return thing;
    }

    private static Vector2[] MakeOutline(int corners, float radius)
    {
        var outline = new Vector2[corners];
        for (var i = 0; i < corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / corners);
            outline[i] = new Vector2(sin, cos) * radius;
        }
        return outline;
    }

    private static Color Rgb(int hex) => new((hex >> 16) / 255f, (hex >> 8 & 255) / 255f, (hex & 255) / 255f, 1f);
}

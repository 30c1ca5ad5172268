/*
 * Makes the menus' palettes, assistants and attachments as configs, and registers the objects that
 * the attachments are worn as. Register stores a factory for each object under a guid, and
 * MakeAttachments refers to the same guids, so both have to run for an attachment to show
 * anything. A palette carries its colours and background within itself, an assistant its mesh and
 * material, so neither needs a template here. RewardLadder names these configs by their ids, such
 * as "palette.ember".
 */
namespace Zelk.Scenes;

/// <summary>Colours for the menus, and the figure that stands in them.</summary>
internal static class MenuItems
{
    private const string Halo = "17e35c1a000000000000000000000051";
    private const string Antenna = "17e35c1a000000000000000000000052";
    private const string Crown = "17e35c1a000000000000000000000053";
    private const string Sprout = "17e35c1a000000000000000000000054";
    /// <summary>
    /// Taken from MenuFigure, which makes a box of this name at the crown of its body, so the bone
    /// asked for here and the one made there stay the same.
    /// </summary>
    private const string Head = MenuFigure.Head;

    /// <summary>
    /// Each shape is built inside its lambda, so what is handed over is a recipe and not a finished
    /// object.
    /// </summary>
    public static void Register()
    {
        ContentStore.AddTemplate("t_looks", "Attachments/Halo", Halo, static () => MakeThing("Halo", FigureShapes.Halo(), new Color(1f, 0.86f, 0.4f)));
        ContentStore.AddTemplate(
            "t_looks", "Attachments/Antenna", Antenna, static () => MakeThing("Antenna", FigureShapes.Antenna(), new Color(0.4f, 1f, 0.85f)));
        // Red is over 1 here, which a hex number passed through Rgb could not give; that is why
        // these colours are written as floats.
        ContentStore.AddTemplate("t_looks", "Attachments/Crown", Crown, static () => MakeThing("Crown", FigureShapes.Peaks(), new Color(1.2f, 0.9f, 0.36f)));
        ContentStore.AddTemplate("t_looks", "Attachments/Sprout", Sprout, static () => MakeThing("Sprout", FigureShapes.Sprout(), new Color(0.5f, 1.1f, 0.4f)));
    }

    /// <summary>
    /// After the background comes the highlight, then eight menu colours whose places must stay in
    /// step from palette to palette. The first palette sets only its highlight and keeps what the
    /// config has by itself for the rest.
    /// </summary>
    public static PaletteConfig[] MakePalettes() =>
    [
        ItemContent.Make<PaletteConfig>("palette.night", "Violet night", static p => p.highlightColor = Color.White),
        MakePalette("palette.ember", "Ember", Worlds.Canyon.Guid, 0xffe9d6,
            0x240f14, 0xf2d8cc, 0xffffff, 0xff7a3d, 0xffc94d, 0x5ce0d8, 0xff4d6d, 0x8a4a45),
        MakePalette("palette.lagoon", "Lagoon", Worlds.Reef.Guid, 0xdcfff6,
            0x071f2b, 0xc6eaf0, 0xffffff, 0x27b7e8, 0x3df2a6, 0xffd166, 0xff6b8b, 0x2f6f85),
        MakePalette("palette.blossom", "Blossom", Worlds.Lounge.Guid, 0xfff0f8,
            0x2a1024, 0xf3d3e6, 0xffffff, 0xff7ac0, 0x8df0c8, 0xffd28a, 0xff5470, 0x86506f),
        MakePalette("palette.meadow", "Meadow", Worlds.Harbour.Guid, 0xf4ffdf,
            0x10200f, 0xd9eccb, 0xffffff, 0x67c23a, 0x5de0e6, 0xffd84d, 0xff6a55, 0x4d7043),
        MakePalette("palette.eclipse", "Eclipse", Worlds.Orbit.Guid, 0xffffff,
            0x0b0b0f, 0xd2d2da, 0xffffff, 0x8a8c9c, 0x7de8ff, 0xffc56b, 0xff5c6c, 0x5a5b66),
        MakePalette("palette.dusk", "Dusk", Worlds.Canyon.Guid, 0xffeaf0,
            0x1d1230, 0xf0d6e0, 0xffffff, 0xd8628a, 0x6ae0ff, 0xffb85c, 0xff4f4f, 0x7a5370),
        MakePalette("palette.pine", "Pine", Worlds.Reef.Guid, 0xe6fff4,
            0x0a1c18, 0xc9e5da, 0xffffff, 0x1f9c78, 0xa6ee6a, 0xffd06b, 0xff6a6a, 0x3f7564),
        MakePalette("palette.honey", "Honey", Worlds.Lounge.Guid, 0xfff6d8,
            0x1f1606, 0xeee0bd, 0xffffff, 0xb98a14, 0x6fe8c0, 0xffe27a, 0xff6550, 0x7d6a3c),
        MakePalette("palette.iris", "Iris", Worlds.Orbit.Guid, 0xf7e9ff,
            0x1a0b2e, 0xe2d2f5, 0xffffff, 0xa94df0, 0x5df0d0, 0xffcb66, 0xff5a7d, 0x6d4a94),
        MakePalette("palette.glacier", "Glacier", Worlds.Lounge.Guid, 0xe8f6ff,
            0x0a1826, 0xd3e6f5, 0xffffff, 0x4c8fe0, 0x7dffe0, 0xffd58a, 0xff6f7f, 0x4a6a8a),
        MakePalette("palette.cinder", "Cinder", Worlds.Canyon.Guid, 0xffe4dc,
            0x150909, 0xe6d0cc, 0xffffff, 0xc83a32, 0x6fe3c8, 0xffb454, 0xff7a96, 0x74504c),
        MakePalette("palette.aurora", "Aurora", Worlds.Orbit.Guid, 0xe4fff0,
            0x081a26, 0xcfeedd, 0xffffff, 0x2fbf8f, 0xc69bff, 0xffe08a, 0xff6f8a, 0x3d7a78),
    ];

    /// <summary>
    /// Unlike the things in Register, these meshes are built at once, as the array is made.
    /// </summary>
    public static MenuAssistantConfig[] MakeAssistants() =>
    [
        MakeFigure("assistant.pip", "Pip", FigureShapes.Pip(), new Color(0.74f, 0.7f, 1.05f)),
        MakeFigure("assistant.volt", "Volt", FigureShapes.Volt(), new Color(1.1f, 0.68f, 0.24f)),
        MakeFigure("assistant.dot", "Dot", FigureShapes.Dot(), new Color(0.36f, 0.95f, 0.72f)),
    ];

    /// <summary>
    /// The first entry sets neither bone nor template, which makes it the choice of wearing
    /// nothing.
    /// </summary>
    public static MenuAssistantAttachmentConfig[] MakeAttachments() =>
    [
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.none", "Nothing"),
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.halo", "Halo",
            static a => (a.attachmentBone, a.template) = (Head, ItemContent.Refer(Halo))),
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.antenna", "Antenna",
            static a => (a.attachmentBone, a.template) = (Head, ItemContent.Refer(Antenna))),
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.crown", "Crown",
            static a => (a.attachmentBone, a.template) = (Head, ItemContent.Refer(Crown))),
        ItemContent.Make<MenuAssistantAttachmentConfig>("attachment.sprout", "Sprout",
            static a => (a.attachmentBone, a.template) = (Head, ItemContent.Refer(Sprout))),
    ];

    /// <summary>
    /// The place of a number in the list decides which menu colour it is: one left out would move
    /// all that follow it.
    /// </summary>
    private static PaletteConfig MakePalette(string id, string name, string world, int highlight, params int[] colors) =>
        ItemContent.Make<PaletteConfig>(id, name, p =>
        {
            p.menuBackground = new BackgroundId(world);
            (p.highlightColor, p.menuColours) = (Rgb(highlight), Array.ConvertAll(colors, Rgb));
        });

    private static MenuAssistantConfig MakeFigure(string id, string name, Mesh body, Color color) =>
        ItemContent.Make<MenuAssistantConfig>(id, name, a =>
        {
            // Who has a name has it in every language.
            a.title = new TranslationReference(name);
            // RewardModel shows the figure itself only if it finds a mesh and at least one
            // material here, else a card with the icon.
            a.config = new() { mesh = body, scale = 1f, materials = [Medals.Metal(color)] };
        });

    /// <summary>
    /// Sets no place or size: whoever makes a copy does that, as RewardModel does with its own
    /// offset and scale.
    /// </summary>
    private static SceneObject MakeThing(string name, Mesh shape, Color color)
    {
        var thing = new SceneObject(name);
        thing.Add<MeshFilter>().SharedMesh = shape;
        thing.Add<MeshRenderer>().SharedMaterial = Medals.Metal(color);
        return thing;
    }

    /// <summary>
    /// 0xff7a3d gives 255, 122 and 61, so about 1, 0.48 and 0.24. Red is not masked, so the number
    /// must fit in 24 bits: anything above would be added to red.
    /// </summary>
    private static Color Rgb(int hex) => new((hex >> 16) / 255f, (hex >> 8 & 255) / 255f, (hex & 255) / 255f, 1f);
}

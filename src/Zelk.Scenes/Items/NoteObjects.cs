/*
 * Makes small note objects that can stand within a line of text. One table feeds three things that
 * Register adds: a sprite asset with a character for each note, settings that pair the same names
 * with scene objects, and the templates of these objects, which Build makes. The name joins them
 * all, both as the character's name and within the template's guid.
 */
namespace Zelk.Scenes;

/// <summary>Notes that stand in texts, live and in the player's own colours. Write &lt;sprite="Objects" name="Tap A"&gt;.</summary>
internal static class NoteObjects
{
    /// <summary>
    /// The place in this table becomes the glyph index. Each mesh name must exist in the collection
    /// of NoteShapes, where Build looks it up.
    /// </summary>
    private static readonly (string Name, string Mesh, NoteColorType Color)[] All =
    [
        ("Match A", "Note", NoteColorType.NoteA), ("Match B", "Note", NoteColorType.NoteB), ("Tap A", "Note_Tap", NoteColorType.NoteA),
        ("Tap B", "Note_Tap", NoteColorType.NoteB), ("Beat", "Note_Beat", NoteColorType.Beat), ("Spin", "Note_Spin_Right", NoteColorType.SpinRight),
    ];

    /// <summary>Seen from above and a little from the front, as on the track.</summary>
    public static readonly Vector3 Lean = new(-55f, 0f, 0f);

    public static readonly string SpritesGuid = ContentGuid.Of("Objects in texts");

    public static void Register()
    {
        ContentStore.AddAsset("items", "Objects in texts", SpritesGuid, static () =>
        {
            var sprites = DataAsset.Create<SpriteAsset>("Objects");
            sprites.spriteCharacterTable = [.. All.Select(static (note, i) =>
                new SpriteCharacter { name = note.Name, atlasIndex = -1, glyphIndex = i, glyphRect = new Rect(0f, 0f, 100f, 100f), scale = 1.5f })];
            return sprites;
        });
        ContentStore.AddAsset("settings", nameof(SceneObjectsToRenderTexture), ContentGuid.Of("Objects drawn for texts"), static () =>
        {
            var settings = DataAsset.Create<SceneObjectsToRenderTextureSettings>(nameof(SceneObjectsToRenderTexture));
            // This load needs the templates that the loop below registers, under a guid made from
            // the very same text, "Object " and the name.
            settings.namedObjects = [.. All.Select(static note => new SceneObjectsToRenderTextureSettings.NamedObject
                { name = note.Name, sceneObject = ContentStore.Load<SceneObject>(ContentGuid.Of("Object " + note.Name)) })];
            return settings;
        });
        foreach (var note in All) ContentStore.AddTemplate("items", "Objects/" + note.Name, ContentGuid.Of("Object " + note.Name), () => Build(note));
    }

    private static SceneObject Build((string Name, string Mesh, NoteColorType Color) note)
    {
        var root = new SceneObject(note.Name);
        var shape = new SceneObject("Shape", root.Transform);
        var mesh = Array.Find(ContentStore.Load<MeshCollection>(NoteShapes.Guid)!.meshes, mesh => mesh.Name == note.Mesh)!;
        shape.Add<MeshFilter>().SharedMesh = mesh;
        shape.Add<MeshRenderer>().SharedMaterial = Medals.Metal(Color.White);
        shape.Add<NoteTint>().noteType = note.Color;
        shape.Transform.LocalEuler = Lean;
        // The longer of width and depth comes out as 0.96: a mesh 0.4 wide and 0.2 deep is scaled
        // by 2.4. Height is not counted.
        shape.Transform.LocalScale = new Vector3(0.96f / MathF.Max(mesh.Bounds.Size.X, mesh.Bounds.Size.Z));
        return root;
    }
}

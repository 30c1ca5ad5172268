/*
 * Builds a reward's object for drawing into a texture. The template holds only this behaviour;
 * SetupObject then looks at the config in the key and adds children: a figure, a worn thing, a
 * pair of notes or a card. They hang below this object, so the turning in OnUpdate moves them all.
 * The card's picture is held by a scope until the object is destroyed.
 */
using Zelk.Services;

namespace Zelk.Scenes;

/// <summary>A reward as an object that sways before the viewer: the thing itself where it has a shape, else a card with its picture.</summary>
internal sealed class RewardModel : Behaviour, ISetupRenderObject, IRedrawnWhenChanged
{
    /// <summary>
    /// Degrees to either side, and whole swings in a second: one swing takes about 2.9 seconds.
    /// </summary>
    private const float Sway = 24f, SwaysASecond = 0.35f;

    public static readonly string TemplateGuid = ContentGuid.Of("Reward object");

    [NotStored] private readonly AssetScope _picture = new();

    /// <summary>
    /// Being a record, two keys with equal configs are equal themselves.
    /// </summary>
    public sealed record Key(IdentifiableConfigBase Config) : IUniqueRenderObjectKey
    {
        public string Name => Config.id;
    }

    public static void Register() => ContentStore.AddTemplate("items", "Objects/Reward", TemplateGuid, static () =>
    {
        var root = new SceneObject("Reward");
        root.Add<RewardModel>();
        return root;
    });

    /// <summary>
    /// It never stands still, so each asking is answered with a change.
    /// </summary>
    public bool TakeChange() => true;

    public void SetupObject(IUniqueRenderObjectKey? uniqueKey, ObjectRenderedToTextureHandle handle)
    {
        // The order counts: the last case takes any config, so the special ones come before it. A
        // figure without mesh or material, or a worn thing that is not loaded, ends there as a
        // card. Without a config nothing is added.
        switch ((uniqueKey as Key)?.Config)
        {
            case MenuAssistantConfig { config: { mesh: { } body, materials: [{ } material, ..] } }:
                AddShape(body, material, new Vector3(0f, -0.45f, 0f), 1f);
                break;
            case MenuAssistantAttachmentConfig worn when worn.template.TryGetLoadedAsset(out var thing):
                var copy = SceneObject.Instantiate(thing, Transform);
                (copy.Transform.LocalPosition, copy.Transform.LocalScale) = (new Vector3(0f, -0.22f, 0f), new Vector3(2.1f));
                break;
            case NoteSkinConfig { Meshes: { tap.normal: { } tap, match.normal: { } match } }:
                AddNote(tap, NoteColorType.NoteA, -0.22f);
                AddNote(match, NoteColorType.NoteB, 0.22f);
                break;
            case { } config:
                AddCard(config.icon);
                break;
        }
    }

    protected override void OnUpdate() =>
        Transform.LocalEuler = new Vector3(6f, Sway * MathF.Sin(Clock.UnscaledTime * SwaysASecond * MathF.Tau), 0f);

    protected override void OnDestroy() => _picture.ChangeReference(null);

    private SceneObject AddShape(Mesh mesh, Material material, Vector3 place, float size)
    {
        var shape = new SceneObject("Shape", Transform);
        shape.Add<MeshFilter>().SharedMesh = mesh;
        shape.Add<MeshRenderer>().SharedMaterial = material;
        (shape.Transform.LocalPosition, shape.Transform.LocalScale) = (place, new Vector3(size));
        return shape;
    }

    private void AddNote(Mesh mesh, NoteColorType color, float x)
    {
        // The longer side becomes 0.5: a mesh 0.4 long is scaled by 1.25.
        var note = AddShape(mesh, Medals.Metal(Color.White), new Vector3(x, 0f, 0f), 0.5f / MathF.Max(mesh.Bounds.Size.X, mesh.Bounds.Size.Z));
        note.Transform.LocalEuler = NoteObjects.Lean;
        note.Add<NoteTint>().noteType = color;
    }

    /// <summary>Whoever shows the reward has its picture loaded: the card is never seen without it.</summary>
    private void AddCard(Texture2DAssetReference picture)
    {
        const float half = 0.4f, rim = 0.035f;
        var (inner, outer) = (Corners(half), Corners(half + rim));
        var frame = new ShapeBuilder();
        // The rim is four faces between the outer square and the inner one; the remainder leads
        // from the last corner back to the first.
        for (var i = 0; i < 4; i++) frame.Face(ShapeBuilder.Shade(1f, 0.4f), outer[i], outer[(i + 1) % 4], inner[(i + 1) % 4], inner[i]);
        AddShape(frame.Build("Frame"), Medals.Metal(new Color(0.7f, 0.62f, 1f)), default, 1f);
        // Corners run from lower left over upper left, and the texture coordinates follow in the
        // same order, or the picture would be turned or mirrored.
        var front = new Mesh { Name = "Picture" }.SetVertices(inner)
            .SetUvs(0, (ReadOnlySpan<Vector4>)[Vector4.Zero, Vector4.UnitY, new Vector4(1f, 1f, 0f, 0f), Vector4.UnitX])
            .SetIndices([0, 1, 2, 0, 2, 3]).RecalculateBounds();
        // The scope takes the picture before it is looked up; if none is found, the card is plain
        // white.
        _picture.ChangeReference(picture);
        var paint = new Material(ContentStore.Load<Shader>("shaders", "basic/unlit"));
        paint.SetTexture(ShaderIds.Of("_MainTex"), AlbumArtTextureSetter.FindAlbumArt(picture) ?? Texture.White);
        AddShape(front, paint, default, 1f);

        static Vector3[] Corners(float half) => [new(-half, -half, 0f), new(-half, half, 0f), new(half, half, 0f), new(half, -half, 0f)];
    }
}

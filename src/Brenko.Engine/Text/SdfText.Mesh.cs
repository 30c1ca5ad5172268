/*
 * Turns the laid-out characters of a text into quads, gathered in meshes by material and texture.
 * UpdateGeometry leads the way: GenerateTextMesh runs the layout and adds letters, sprites and
 * underlines, hooks and PreRender may change them, and the subclass shows them in Upload. Glyphs
 * that are not ready are requested and left out, and the text waits in a static list until
 * GlyphAtlas.Arrived marks it for another build. A second static list holds the enabled texts,
 * which are marked when a font changes.
 */
namespace Brenko.Engine;

public abstract partial class SdfText
{
    /// <summary>
    /// Sideways shift for each unit of height above the baseline.
    /// </summary>
    private const float ItalicSlope = 0.2f;
    private const float BoldWeight = 0.5f;

    /// <summary>Drawn any wider, figures would look squashed.</summary>
    private const float WidestFigure = 1.3f;

    private static readonly List<SdfText> Waiting = [];
    private static readonly HashSet<SdfText> ActiveTexts = [];

    static SdfText()
    {
        Hook();
        // A static constructor runs only once, so the reset has to hook the events again itself,
        // after emptying the lists.
        StaticState.OnReset(static () =>
        {
            Waiting.Clear();
            ActiveTexts.Clear();
            DefaultFont = null;
            Hook();
        });

        static void Hook()
        {
            GlyphAtlas.Arrived += RedrawWaiting;
            FontAsset.Changed += RedrawAll;
        }
    }

    /// <summary>The layout is done and the meshes are made, but not yet drawn: they may be changed now.</summary>
    public event Action<TextInfo>? PreRender;

    /// <summary>Makes the text's meshes now instead of at the end of the frame.</summary>
    public void ForceMeshUpdate()
    {
        // On an inactive object only this flag is set, and no mesh is made.
        HavePropertiesChanged = true;
        if (SceneObject.ActiveInHierarchy) UpdateGeometry();
    }

    /// <summary>Lets the text build its letters again at the end of the frame.</summary>
    public void ForceVertexUpdate()
    {
        HavePropertiesChanged = true;
        SetVerticesDirty();
    }

    /// <summary>Shows what was changed in the meshes of <see cref="TextInfo"/> without laying the text out again.</summary>
    public void UploadChanges() => Upload(TextInfo);

    public override void Rebuild(CanvasPhase phase)
    {
        base.Rebuild(phase);
        Hooks?.Rebuilt();
    }

    protected override void UpdateGeometry()
    {
        Hooks?.PreGenerateTextMesh();
        GenerateTextMesh();
        Hooks?.TextMeshGenerated();
        // Stands between building and Upload, so that what listeners change in the meshes is
        // shown. Without a font it still runs, with no characters.
        PreRender?.Invoke(TextInfo);
        Upload(TextInfo);
    }

    /// <summary>Brings the meshes of the text to where they are drawn.</summary>
    protected abstract void Upload(TextInfo info);

    private void GenerateTextMesh()
    {
        var info = TextInfo;
        info.ClearMeshes();
        // Cleared before the layout, so a change that a hook makes meanwhile sets it again and is
        // not lost.
        HavePropertiesChanged = false;
        if (Font is not { } font)
        {
            info.CharacterCount = info.LineCount = 0;
            return;
        }
        LayOut(font, Hooks?.GetLetterColor(VertexColor) ?? VertexColor);
        for (var i = 0; i < info.CharacterCount; i++)
        {
            ref var c = ref info.characterInfo[i];
            if (c.spriteAsset is not null) AddSprite(info, i, font);
            else if (c.fontCharacter is not null) AddLetter(info, i, font);
            // Apart from the test above, so a character that draws nothing itself still gets its
            // piece of line.
            if ((c.style & FontStyles.Underline) != 0) AddUnderline(info, i, font);
        }
        // RedrawWaiting empties the list, and this adds the text again if glyphs are still missing
        // after the next build.
        if (info.IsMissingGlyphs && !Waiting.Contains(this)) Waiting.Add(this);
    }

    protected internal override void OnCreated()
    {
        base.OnCreated();
        Hooks?.Awake();
    }

    protected internal override void OnEnable()
    {
        ActiveTexts.Add(this);
        // MarkChanged leaves this flag alone while the text is inactive, so changes from that time
        // are caught up here.
        HavePropertiesChanged = true;
        base.OnEnable();
        Hooks?.EnabledChanged();
    }

    protected internal override void OnDisable()
    {
        ActiveTexts.Remove(this);
        base.OnDisable();
        Hooks?.EnabledChanged();
    }

    protected internal override void OnRectChanged()
    {
        // Wrapping, alignment and the automatic size all go by the rectangle.
        HavePropertiesChanged = true;
        base.OnRectChanged();
    }

    private void AddLetter(TextInfo info, int index, FontAsset font)
    {
        ref var c = ref info.characterInfo[index];
        var glyph = c.fontCharacter!.Glyph;
        if (!glyph.IsReady)
        {
            glyph.Request();
            info.IsMissingGlyphs = true;
            return;
        }
        if (glyph.AtlasIndex < 0) return;
        var scale = c.pointSize * font.FaceScale;
        // In a fixed width the letter stands in the middle, and figures are as wide as it.
        var stretch = new Vector2(StretchOf(c), 1f);
        // Half of what the fixed width leaves over, in the text's units: a width of 0.7, a
        // stretched advance of 0.6 and a scale of 40 give 2. A letter wider than its room gets a
        // negative value and sticks out evenly on both sides.
        var room = c.fixedWidth > 0f ? (TextLayout.FixedWidthOf(c) - c.fontCharacter.Advance * stretch.X) * 0.5f * scale : 0f;
        var corner = new Vector2(c.origin + room, c.baseline) + glyph.Offset * stretch * scale;
        Span<UiVertex> quad = stackalloc UiVertex[4];
        SetQuad(quad, new Rect(corner, glyph.Size * stretch * scale), glyph.Uv, c.color);
        var bold = (c.style & FontStyles.Bold) != 0 ? BoldWeight : 0f;
        var slope = (c.style & FontStyles.Italic) != 0 ? ItalicSlope : 0f;
        foreach (ref var vertex in quad)
        {
            vertex.uv1.Y = bold;
            // Leans around the baseline: a corner 30 above it moves 6 to the right, one 5 below it
            // moves 1 to the left.
            vertex.position.X += (vertex.position.Y - c.baseline) * slope;
        }
        // Comes after weight and slope and before the copy into the mesh, so the hook sees the
        // finished corners and its changes count.
        Hooks?.FillCharacterVertexBuffers(quad);
        Append(info, ref c, quad, info.FindMesh(FontSharedMaterial, GlyphAtlas.GetPage(glyph.AtlasIndex)));
    }

    /// <summary>
    /// Figures are widened but never narrowed: with an advance of 0.5, a fixed width of 0.6 gives
    /// 1.2, 0.8 is held at 1.3 and 0.4 gives 1.
    /// </summary>
    private static float StretchOf(in CharacterInfo c) =>
        c.fixedWidth > 0f && c.character is >= '0' and <= '9' ? Math.Clamp(c.fixedWidth / c.fontCharacter!.Advance, 1f, WidestFigure) : 1f;

    /// <summary>
    /// The parser has checked spriteIndex against the table. For the height, a scale of 40 and
    /// capitals of 0.7 reach 28, so a sprite 36 high starts 4 below the baseline.
    /// </summary>
    private void AddSprite(TextInfo info, int index, FontAsset font)
    {
        ref var c = ref info.characterInfo[index];
        var (asset, sprite) = (c.spriteAsset!, c.spriteAsset!.spriteCharacterTable[c.spriteIndex]);
        var scale = c.pointSize * font.FaceScale;
        var size = TextLayout.SpriteSize(sprite, scale);
        // In the middle between baseline and capitals.
        var bottom = c.baseline + ((font.Outlines?.CapHeight ?? 0.7f) * scale - size.Y) * 0.5f;
        Span<UiVertex> quad = stackalloc UiVertex[4];
        // Without tint the picture keeps its own colours but still fades with the text's alpha.
        var color = c.spriteTint ? c.color : new Color32(255, 255, 255, c.color.a);
        SetQuad(quad, new Rect(new Vector2(c.origin, bottom), size), UvOf(asset, sprite), color);
        // Set before the hook, which gets the whole TextInfo and may look up the mesh. Append sets
        // the same value again.
        c.materialIndex = info.FindMesh(asset.Material, asset.spriteSheet.Alive());
        Hooks?.FillSpriteVertexBuffers(info, index, quad);
        Append(info, ref c, quad, c.materialIndex);
    }

    /// <summary>A piece of line below one character, from the middle of the low line's own glyph.</summary>
    private void AddUnderline(TextInfo info, int index, FontAsset font)
    {
        if (font.FindCharacter('_')?.Glyph is not { } line) return;
        if (!line.IsReady)
        {
            line.Request();
            info.IsMissingGlyphs = true;
            return;
        }
        if (line.AtlasIndex < 0) return;
        ref var c = ref info.characterInfo[index];
        var scale = c.pointSize * font.FaceScale;
        // No width: the whole piece samples one column in the middle of the glyph, so its rounded
        // or faded ends do not show between characters.
        var uv = new Rect(line.Uv.Center.X, line.Uv.y, 0f, line.Uv.height);
        var y = c.baseline - 0.12f * scale - line.Size.Y * 0.5f * scale;
        Span<UiVertex> quad = stackalloc UiVertex[4];
        SetQuad(quad, new Rect(c.origin, y, c.xAdvance - c.origin, line.Size.Y * scale), uv, c.color);
        // Uses the overload without the character, so that vertexIndex and materialIndex go on
        // pointing at the letter or sprite.
        Append(info.Meshes[info.FindMesh(FontSharedMaterial, GlyphAtlas.GetPage(line.AtlasIndex))].Mesh, quad);
    }

    private static void Append(TextInfo info, ref CharacterInfo c, Span<UiVertex> quad, int mesh)
    {
        c.isVisible = true;
        c.materialIndex = mesh;
        // Read before the quad is added, so it is the first of the character's four vertices.
        c.vertexIndex = info.Meshes[mesh].Mesh.VertexCount;
        Append(info.Meshes[mesh].Mesh, quad);
    }

    private static void Append(MeshBuilder mesh, Span<UiVertex> quad)
    {
        var first = mesh.VertexCount;
        foreach (ref var vertex in quad) mesh.AddVertex(vertex);
        // The two triangles share the diagonal from the first corner to the third: from vertex 8
        // on they are 8, 9, 10 and 10, 11, 8.
        mesh.AddTriangle(first, first + 1, first + 2);
        mesh.AddTriangle(first + 2, first + 3, first);
    }

    private static void SetQuad(Span<UiVertex> quad, Rect rect, Rect uv, Color32 color)
    {
        // Fill overwrites whole vertices, so it must come before positions and uv0. The corners
        // run from xMin, yMin to xMin, yMax and on around; both triangles and both rectangles rely
        // on this order.
        quad.Fill(UiVertex.Default with { color = color });
        quad[0].position = new Vector3(rect.xMin, rect.yMin, 0f);
        quad[1].position = new Vector3(rect.xMin, rect.yMax, 0f);
        quad[2].position = new Vector3(rect.xMax, rect.yMax, 0f);
        quad[3].position = new Vector3(rect.xMax, rect.yMin, 0f);
        quad[0].uv0 = new Vector4(uv.xMin, uv.yMin, 0f, 0f);
        quad[1].uv0 = new Vector4(uv.xMin, uv.yMax, 0f, 0f);
        quad[2].uv0 = new Vector4(uv.xMax, uv.yMax, 0f, 0f);
        quad[3].uv0 = new Vector4(uv.xMax, uv.yMin, 0f, 0f);
    }

    private static Rect UvOf(SpriteAsset asset, SpriteCharacter sprite)
    {
        // A sheet that is gone or an empty sprite gives an empty rectangle, which also avoids
        // reading the size of a missing sheet.
        if (asset.spriteSheet.Alive() is not { } sheet || sprite.glyphRect.width <= 0f) return default;
        var r = sprite.glyphRect;
        // From pixels to shares of the sheet: x 64 on a sheet 256 wide gives 0.25.
        return new Rect(r.x / sheet.Width, r.y / sheet.Height, r.width / sheet.Width, r.height / sheet.Height);
    }

    private static void RedrawWaiting()
    {
        // Only the vertices are marked, not the layout around the text.
        for (var i = Waiting.Count - 1; i >= 0; i--) Waiting[i].SetVerticesDirty();
        Waiting.Clear();
    }

    private static void RedrawAll(FontAsset changed)
    {
        // Whichever font changed, all enabled texts are marked, and MarkChanged also drops their
        // remembered preferred size.
        foreach (var text in ActiveTexts) text.MarkChanged();
    }
}

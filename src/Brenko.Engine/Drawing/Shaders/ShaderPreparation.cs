namespace Brenko.Engine;

/// <summary>
/// A shader is compiled when something first draws with it, and that picture comes late. Who covers the screen anyway has
/// it done for everything that may show later: what stands in the scene, and the templates in memory.
/// </summary>
public static class ShaderPreparation
{
    private static readonly Texture[] SomeSizes = [new(4, 4, mipmaps: true), new(6, 6, mipmaps: true), new(6, 4, mipmaps: true)];

    /// <summary>Programs that were compiled since the start.</summary>
    public static int CompiledCount { get; internal set; }

    /// <summary>Looks at hidden objects, too. Costs little when there is nothing new.</summary>
    /// <param name="passKeyword">A pass switches it on for some of its draws.</param>
    public static void Run(string passKeyword)
    {
        if (!Window.CanDraw) return;
        PrepareAll();
        ShaderGlobals.SetKeyword(passKeyword, true);
        PrepareAll();
        ShaderGlobals.SetKeyword(passKeyword, false);
    }

    /// <summary>
    /// Does the same and more, what canvases show included, a little in each of the next frames: for who waits for something
    /// else.
    /// </summary>
    /// <param name="others">Materials that nothing wears yet, such as a sky.</param>
    public static void RunSlowly(string passKeyword, params Material?[] others)
    {
        if (Window.CanDraw) RenderPipeline.Add(new FirstDraws(FindFirstDraws([.. FindRoots()], passKeyword, others).Distinct()));
    }

    /// <summary>While they are drawn, for all at once would take too long.</summary>
    private static IEnumerable<FirstDraws.Item> FindFirstDraws(SceneObject[] roots, string passKeyword, Material?[] others)
    {
        var graphics = new List<Graphic>();
        foreach (var root in roots)
        {
            graphics.Clear();
            if (root.IsAlive()) root.GetAllInDescendants(graphics, inactiveToo: true);
            foreach (var graphic in graphics)
                if (graphic.Alive()?.FindMaterial().Alive() is { } used)
                    foreach (var picture in FindPictures(graphic, used)) yield return new FirstDraws.Item(used, IsOnCanvas: true, picture);
        }
        foreach (var other in others)
            if (other.Alive() is { } used) yield return new FirstDraws.Item(used, IsOnCanvas: false);
        var inSpace = FindMaterials().Concat(FindLoadedMaterials()).ToList();
        foreach (var keyword in (string?[])[null, passKeyword])
            foreach (var (material, isInstanced) in inSpace) yield return new FirstDraws.Item(material, IsOnCanvas: false, null, isInstanced, keyword);
    }

    /// <summary>What the graphic may show: icons and covers of any size come later.</summary>
    private static Texture?[] FindPictures(Graphic graphic, Material material) =>
        graphic is SdfText ? GlyphAtlas.PageCount > 0 ? [GlyphAtlas.GetPage(0)] : []
        : graphic is Image or RawImage ? [null, .. SomeSizes]
        : material.HasTexture(Material.MainTextureId) ? [null, SomeSizes[0]]
        : [null];

    private static void PrepareAll()
    {
        foreach (var (material, isInstanced) in FindMaterials()) material.FindVariant(isInstanced);
    }

    private static IEnumerable<(Material Material, bool IsInstanced)> FindMaterials()
    {
        var renderers = new List<Renderer>();
        foreach (var root in FindRoots())
        {
            renderers.Clear();
            root.GetAllInDescendants(renderers, inactiveToo: true);
            foreach (var renderer in renderers)
                foreach (var material in renderer.SharedMaterials)
                    if (material.Alive() is { } used && IsNeeded(used)) yield return (used, renderer.DrawsInstances);
        }
    }

    /// <summary>Many are drawn by code, without a renderer.</summary>
    private static IEnumerable<(Material Material, bool IsInstanced)> FindLoadedMaterials()
    {
        foreach (var bundle in ContentStore.Bundles)
            foreach (var entry in bundle.Entries)
                if (entry.Loaded is Material { IsDestroyed: false, Shader: { } shader } material && IsNeeded(material))
                    yield return (material, shader.Instanced.Count > 0);
    }

    /// <summary>Some drivers hold a megabyte for each program.</summary>
    private static bool IsNeeded(Material material) => Xr.Runtime is not null || material.Shader is not { IsForHeadset: true };

    private static IEnumerable<SceneObject> FindRoots()
    {
        foreach (var root in Scene.Roots) yield return root.SceneObject;
        foreach (var bundle in ContentStore.Bundles)
            foreach (var entry in bundle.Entries)
                if (entry.Loaded is SceneObject { IsDestroyed: false } template) yield return template;
    }
}

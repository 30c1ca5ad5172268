namespace Brenko.Engine;

/// <summary>
/// A shader is compiled when something first draws with it, and that picture comes late. Who covers the screen anyway has
/// it done for everything that may show later: what stands in the scene, and the templates in memory.
/// </summary>
public static class ShaderPreparation
{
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

    private static void PrepareAll()
    {
        var renderers = new List<Renderer>();
        foreach (var root in Scene.Roots) Prepare(root.SceneObject, renderers);
        foreach (var bundle in ContentStore.Bundles)
            foreach (var entry in bundle.Entries)
                if (entry.Loaded is SceneObject { IsDestroyed: false } template) Prepare(template, renderers);
    }

    private static void Prepare(SceneObject root, List<Renderer> renderers)
    {
        renderers.Clear();
        root.GetAllInDescendants(renderers, inactiveToo: true);
        foreach (var renderer in renderers)
            foreach (var material in renderer.SharedMaterials)
                if (material.Alive() is { } used) used.FindVariant(renderer.DrawsInstances);
    }
}

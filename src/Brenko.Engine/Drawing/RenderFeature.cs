namespace Brenko.Engine;

/// <summary>Adds passes to the pictures of cameras.</summary>
public abstract class RenderFeature
{
    public string Name { get; set; } = "";

    public bool IsActive { get; set; } = true;

    /// <summary>Once, before the first picture.</summary>
    public virtual void Create() { }

    /// <summary>For every camera that draws.</summary>
    public abstract void AddPasses(PassQueue queue, Camera camera);

    public virtual void Dispose() { }
}

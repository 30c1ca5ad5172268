/*
 * Lets clips animate one float of a renderer's material, picked by id.
 */
namespace Brenko.Engine;

/// <summary>A number of a renderer's own material.</summary>
internal sealed class MaterialChannel(int id) : Channel
{
    private readonly int _id = id;

    internal override EngineObject? FindTarget(SceneObject o) => o.Get<Renderer>();

    internal override void Write(EngineObject target, in Vector4 value) => ((Renderer)target).Material.SetFloat(_id, value.X);

    internal override bool TryRead(EngineObject target, out Vector4 value)
    {
        // Without a living shared material the rest value is zero and still counts as read.
        value = ((Renderer)target).SharedMaterial.Alive()?.GetVector(_id) ?? default;
        return true;
    }

    /// <summary>
    /// ClipValues compares channels, so tracks with equal path and id share one value and get
    /// mixed.
    /// </summary>
    public override bool Equals(object? other) => other is MaterialChannel same && same._id == _id;

    public override int GetHashCode() => _id;
}

namespace Zelk.UI;

/// <summary>The figure that stands in the menus.</summary>
public sealed partial class MenuCharacterAnimationHandler : Component
{
    public struct CharacterModelConfig : IEquatable<CharacterModelConfig>
    {
        public Mesh? mesh;
        public float scale;
        public Material?[]? materials;

        public readonly bool Equals(CharacterModelConfig other) => mesh == other.mesh && scale == other.scale &&
            (materials ?? []).AsSpan().SequenceEqual((other.materials ?? []).AsSpan());

        public override readonly bool Equals(object? obj) => obj is CharacterModelConfig other && Equals(other);

        public override readonly int GetHashCode() => HashCode.Combine(mesh, scale, materials?.Length);
    }
}

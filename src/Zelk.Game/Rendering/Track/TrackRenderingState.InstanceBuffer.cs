/*
 * Collects transforms and colours of quads in two fixed arrays and sends them off in one instanced
 * draw. Clear starts a new round, Add fills the next slot, and Draw uses the first Count slots.
 */
namespace Zelk.Rendering;

public sealed partial class TrackRenderingState
{
    /// <summary>Quads of one kind, drawn together. What does not fit is not drawn.</summary>
    public sealed class InstanceBuffer
    {
        public const int MaxCount = RenderContext.MaxInstances;

        private static readonly int ColorId = ShaderIds.Of("_Color");

        private readonly Mat4[] _transforms = new Mat4[MaxCount];
        private readonly Vector4[] _colors = new Vector4[MaxCount];
        private readonly PropertyBlock _properties = new();

        public int Count { get; private set; }

        public void Clear() => Count = 0;

        public void Add(Vector2 place, Vector2 size, Color color, int playerIndex) =>
            Add(Mat4.TRS(new Vector3(place, 0f), Quaternion.Identity, new Vector3(size, 1f)), color, playerIndex);

        public void Add(Mat4 transform, Color color, int playerIndex)
        {
            if (Count >= MaxCount) return;
            // m03 is the shift along X. The offset is read now and not in Draw, so Add must run
            // while the picture is being painted; afterwards the offset is 0.
            transform.m03 += TrackRenderer.GetOffsetForPlayerIndex(playerIndex);
            _transforms[Count] = transform;
            _colors[Count++] = color.ToLinear();
        }

        public void Draw(RenderContext context, Mesh mesh, Material? material)
        {
            if (Count == 0 || !material.IsAlive()) return;
            // The whole array is handed over, but old colours past Count have no instance that
            // uses them.
            _properties.SetVectorArray(ColorId, _colors);
            context.DrawInstanced(mesh, _transforms.AsSpan(0, Count), material, 0, _properties);
        }
    }
}

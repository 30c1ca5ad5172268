/*
 * Draws the living particles as instances, in batches no longer than the static arrays. For each
 * particle, Draw writes a matrix and a tint, the matrix coming from Facing for the plain square or
 * from position, rotation and size for a mesh. The arrays and the property block are shared by all
 * systems and refilled for each use, so nothing in them outlasts a Draw.
 */
namespace Brenko.Engine;

public sealed partial class ParticleSystem
{
    private const int LightSteps = 64;

    private static readonly int ColorId = ShaderIds.Of("_Color");
    private static readonly Mat4[] Places = new Mat4[RenderContext.MaxInstances];
    private static readonly Vector4[] Tints = new Vector4[RenderContext.MaxInstances];
    private static readonly PropertyBlock Values = new();
    private static readonly Mesh Square = new Mesh()
        .SetVertices([new(-0.5f, -0.5f, 0f), new(-0.5f, 0.5f, 0f), new(0.5f, 0.5f, 0f), new(0.5f, -0.5f, 0f)])
        .SetUvs(0, [new Vector2(0f, 0f), new(0f, 1f), new(1f, 1f), new(1f, 0f)])
        .SetIndices([0, 1, 2, 0, 2, 3]);

    private Color[]? _lights;

    internal override bool DrawsInstances => true;

    public override void Draw(RenderContext context, int materialIndex)
    {
        if (_count == 0 || GetMaterial(materialIndex).Alive() is not { } material) return;
        var view = context.View;
        // The first two rows of the view matrix are the viewer's right and up axes in world space.
        Vector3 right = new(view.m00, view.m01, view.m02), up = new(view.m10, view.m11, view.m12);
        var toWorld = InWorldSpace ? Mat4.Identity : Transform.LocalToWorld;
        var mesh = ParticleMesh.Alive();
        var scale = SizeScale;
        // The matrix of the system scales its meshes already.
        if (mesh is not null && !InWorldSpace) scale /= Transform.WorldScale.X;
        // The block still holds what the last system drawn put there, so it is emptied before this
        // one's values go in.
        Values.Clear();
        if (BlockOf(materialIndex) is { } own) Values.CopyPropertiesFrom(own);
        Values.SetVectorArray(ColorId, Tints);
        for (var first = 0; first < _count; first += Places.Length)
        {
            var count = Math.Min(Places.Length, _count - first);
            for (var i = 0; i < count; i++)
            {
                ref readonly var particle = ref _particles[first + i];
                var life = particle.age / particle.lifetime;
                var size = particle.size * scale * (SizeOverLifetime?.Evaluate(life) ?? 1f);
                Tints[i] = particle.color * LightAt(life);
                // A square takes only its place from the system's matrix, so turning the system
                // does not tilt it away from the viewer; a mesh takes the whole matrix.
                Places[i] = mesh is null
                    ? Facing(toWorld.MultiplyPoint(particle.position), right * size, up * size, particle.rotation.Z)
                    : toWorld * Mat4.TRS(particle.position, Rotation.Euler(particle.rotation), new Vector3(size));
            }
            context.DrawInstanced(mesh ?? Square, Places.AsSpan(0, count), material, 0, Values);
        }
    }

    private static Mat4 Facing(Vector3 place, Vector3 right, Vector3 up, float degrees)
    {
        if (degrees != 0f)
        {
            // Turns both axes within their plane: at 90 degrees, right becomes up and up becomes
            // minus right, a counterclockwise turn for the viewer.
            var (sin, cos) = MathF.SinCos(degrees * Numbers.DegreesToRadians);
            (right, up) = (right * cos + up * sin, up * cos - right * sin);
        }
        var matrix = Mat4.Identity;
        (matrix.m00, matrix.m10, matrix.m20) = (right.X, right.Y, right.Z);
        (matrix.m01, matrix.m11, matrix.m21) = (up.X, up.Y, up.Z);
        (matrix.m03, matrix.m13, matrix.m23) = (place.X, place.Y, place.Z);
        return matrix;
    }

    /// <summary>The gradient as light, from a table: turning colours into light is slow.</summary>
    private Color LightAt(float life)
    {
        if (ColorOverLifetime is not { } gradient) return Color.White;
        if (_lights is null)
        {
            // One entry more than there are steps, so that life 1 has its own: life 0.5 reads
            // entry 32, life 1 entry 64. The table lasts until ColorOverLifetime is set again.
            _lights = new Color[LightSteps + 1];
            for (var i = 0; i <= LightSteps; i++) _lights[i] = gradient.Evaluate(i / (float)LightSteps).ToLinear();
        }
        return _lights[(int)(Numbers.Clamp01(life) * LightSteps)];
    }
}

namespace Zelk.UI;

/// <summary>Bends a graphic round a circle. The letters of a text are turned to follow it, and keep their shape.</summary>
public sealed class CircleWrapMeshEffect : TextMeshEffect
{
    private const float LeastRadius = 0.001f, MostShare = 10f;

    [Stored] private float _radius;

    /// <summary>Below 10 it is a share of the graphic's width. Negative, the circle lies above.</summary>
    public float Radius
    {
        get => _radius;
        set
        {
            if (Utils.UpdateValue(ref _radius, value)) SetDirty();
        }
    }

    public float RadiusToUse =>
        MathF.Abs(_radius) < MostShare && Graphic is { } graphic ? _radius * graphic.RectTransform.Rect.width : _radius;

    private bool IsStraight => MathF.Abs(_radius) <= LeastRadius;

    /// <summary>The top of the circle touches the origin. Lengths along it stay, and so do distances from it.</summary>
    public static Vector3 WrapPos(Vector3 position, float radius, out float angle)
    {
        angle = position.X / radius;
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector3((position.Y + radius) * sin, (position.Y + radius) * cos - radius, position.Z);
    }

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (IsOnText || IsStraight) return;
        var radius = RadiusToUse;
        foreach (ref var vertex in mesh.Vertices) vertex.position = WrapPos(vertex.position, radius, out _);
    }

    protected override void ModifyText(TextInfo text)
    {
        if (IsStraight) return;
        var radius = RadiusToUse;
        for (var i = 0; i < text.CharacterCount; i++)
        {
            ref readonly var letter = ref text.characterInfo[i];
            if (letter.isVisible) Turn(text.Meshes[letter.materialIndex].Mesh.Vertices.Slice(letter.vertexIndex, 4), letter.baseline, radius);
        }
    }

    private static void Turn(Span<UiVertex> letter, float baseline, float radius)
    {
        var foot = new Vector3((letter[0].position.X + letter[2].position.X) / 2f, baseline, 0f);
        var place = WrapPos(foot, radius, out var angle);
        var (sin, cos) = MathF.SinCos(angle);
        foreach (ref var vertex in letter)
        {
            var from = vertex.position - foot;
            vertex.position = new Vector3(place.X + from.X * cos + from.Y * sin, place.Y - from.X * sin + from.Y * cos, vertex.position.Z);
        }
    }
}

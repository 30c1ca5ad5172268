/*
 * Writes one stored value into a chosen UV set of all vertices in a mesh. Setting a different
 * value or channel marks the graphic's vertices dirty, and the new numbers reach the mesh when
 * ModifyMesh next runs.
 */
namespace Brenko.Utility;

/// <summary>Gives every vertex of the graphic beside it the same four numbers, for its shader to read.</summary>
public sealed class UIAssignCustomUVs : MeshEffect
{
    public enum UVChannel
    {
        /// <summary>
        /// Leaves the mesh untouched, as ModifyMesh has no case for it.
        /// </summary>
        None = 0,
        UV1 = 1,
        UV2 = 2,
        UV3 = 3,
    }

    [Stored] private Vector4 _value;
    [Stored] private UVChannel _channel;

    public Vector4 Value
    {
        get => _value;
        set
        {
            // Assigning the value already held asks for no rebuild.
            if (Utils.UpdateValue(ref _value, value))
                SetDirty();
        }
    }

    public UVChannel Channel
    {
        get => _channel;
        set
        {
            if (Utils.UpdateStruct(ref _channel, value))
                SetDirty();
        }
    }

    public override void ModifyMesh(MeshBuilder mesh)
    {
        foreach (ref var vertex in mesh.Vertices)
        {
            switch (_channel)
            {
                case UVChannel.UV1: vertex.uv1 = _value; break;
                case UVChannel.UV2: vertex.uv2 = _value; break;
                case UVChannel.UV3: vertex.uv3 = _value; break;
            }
        }
    }

    private void SetDirty() => Graphic?.SetVerticesDirty();
}

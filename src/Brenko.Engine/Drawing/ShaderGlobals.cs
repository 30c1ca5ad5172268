namespace Brenko.Engine;

/// <summary>Values for all shaders, where neither the draw nor the material has one.</summary>
public static class ShaderGlobals
{
    private static readonly PropertyBlock Table = new();

    static ShaderGlobals() => StaticState.OnReset(Table.Clear);

    public static void SetFloat(int id, float value) => Table.SetFloat(id, value);

    public static void SetVector(int id, Vector4 value) => Table.SetVector(id, value);

    public static void SetColor(int id, Color value) => Table.SetColor(id, value);

    public static void SetTexture(int id, Texture? value) => Table.SetTexture(id, value);

    public static void SetBuffer(int id, GpuBuffer? value) => Table.SetBuffer(id, value);

    internal static bool TryGet(int id, out PropertyValue value) => Table.TryGet(id, out value);
}

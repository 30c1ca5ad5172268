/*
 * Holds one property table and one set of keywords for the whole program. Material.FindFor asks
 * the table after the draw's block and the material, and before the shader's first values. A reset
 * of static state empties both.
 */
namespace Brenko.Engine;

/// <summary>Values and keywords for all shaders, where neither the draw nor the material has one.</summary>
public static class ShaderGlobals
{
    private static readonly PropertyBlock Table = new();
    private static readonly SortedSet<string> EnabledKeywords = new(StringComparer.Ordinal);

    /// <summary>
    /// The version rises here too and doesn't return to zero, so a number remembered from before
    /// the reset no longer matches.
    /// </summary>
    static ShaderGlobals() => StaticState.OnReset(static () =>
    {
        Table.Clear();
        EnabledKeywords.Clear();
        KeywordVersion++;
    });

    /// <summary>Grows when a keyword is switched.</summary>
    internal static int KeywordVersion { get; private set; }

    /// <summary>
    /// A live view in ordinal order: the same keywords come in the same order, however they were
    /// switched on.
    /// </summary>
    internal static IReadOnlyCollection<string> Keywords => EnabledKeywords;

    public static void SetFloat(int id, float value) => Table.SetFloat(id, value);

    public static void SetVector(int id, Vector4 value) => Table.SetVector(id, value);

    public static void SetColor(int id, Color value) => Table.SetColor(id, value);

    public static void SetTexture(int id, Texture? value) => Table.SetTexture(id, value);

    public static void SetBuffer(int id, GpuBuffer? value) => Table.SetBuffer(id, value);

    public static void SetMatrix(int id, in Mat4 value) => Table.SetMatrix(id, value);

    /// <summary>
    /// The table keeps this array. If it has a single element, a later SetMatrix with the same id
    /// writes into it.
    /// </summary>
    public static void SetMatrixArray(int id, Mat4[] values) => Table.SetMatrixArray(id, values);

    /// <summary>
    /// Gives 0 for an id that was not set.
    /// </summary>
    public static float GetFloat(int id) => Table.GetFloat(id);

    public static Vector4 GetVector(int id) => Table.GetVector(id);

    public static Color GetColor(int id) => Table.GetColor(id);

    public static Texture? GetTexture(int id) => Table.GetTexture(id);

    public static void SetKeyword(string keyword, bool on)
    {
        // Add and Remove tell whether the set changed, so switching on what is already on leaves
        // the version alone.
        if (on ? EnabledKeywords.Add(keyword) : EnabledKeywords.Remove(keyword)) KeywordVersion++;
    }

    public static bool IsKeywordEnabled(string keyword) => EnabledKeywords.Contains(keyword);

    internal static bool TryGet(int id, out PropertyTable.Value value) => Table.TryGet(id, out value);
}

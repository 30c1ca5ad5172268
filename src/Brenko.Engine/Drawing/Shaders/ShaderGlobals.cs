namespace Brenko.Engine;

/// <summary>Values and keywords for all shaders, where neither the draw nor the material has one.</summary>
public static class ShaderGlobals
{
    private static readonly PropertyBlock Table = new();

    /// <summary>Every keyword that was ever switched on: its place is its bit.</summary>
    private static readonly List<string> KnownKeywords = [];

    static ShaderGlobals() => StaticState.OnReset(static () =>
    {
        Table.Clear();
        KeywordBits = 0;
    });

    /// <summary>The keywords that are on, for all shaders. Passes switch them between two draws.</summary>
    internal static ulong KeywordBits { get; private set; }

    public static void SetFloat(int id, float value) => Table.SetFloat(id, value);

    public static void SetVector(int id, Vector4 value) => Table.SetVector(id, value);

    public static void SetColor(int id, Color value) => Table.SetColor(id, value);

    public static void SetTexture(int id, Texture? value) => Table.SetTexture(id, value);

    public static void SetBuffer(int id, GpuBuffer? value) => Table.SetBuffer(id, value);

    public static void SetMatrix(int id, in Mat4 value) => Table.SetMatrix(id, value);

    public static void SetMatrixArray(int id, Mat4[] values) => Table.SetMatrixArray(id, values);

    public static float GetFloat(int id) => Table.GetFloat(id);

    public static Vector4 GetVector(int id) => Table.GetVector(id);

    public static Color GetColor(int id) => Table.GetColor(id);

    public static Texture? GetTexture(int id) => Table.GetTexture(id);

    /// <summary>There is room for 64 in all.</summary>
    public static void SetKeyword(string keyword, bool on)
    {
        var place = KnownKeywords.IndexOf(keyword);
        if (place < 0)
        {
            if (!on) return;
            if (KnownKeywords.Count == 64) throw new InvalidOperationException($"There is no room for the keyword '{keyword}'.");
            place = KnownKeywords.Count;
            KnownKeywords.Add(keyword);
        }
        KeywordBits = on ? KeywordBits | 1ul << place : KeywordBits & ~(1ul << place);
    }

    public static bool IsKeywordEnabled(string keyword) =>
        KnownKeywords.IndexOf(keyword) is var place and >= 0 && (KeywordBits & 1ul << place) != 0;

    internal static void AddKeywordsTo(SortedSet<string> keywords)
    {
        for (var i = 0; i < KnownKeywords.Count; i++)
            if ((KeywordBits & 1ul << i) != 0) keywords.Add(KnownKeywords[i]);
    }

    internal static bool TryGet(int id, out PropertyTable.Value value) => Table.TryGet(id, out value);
}

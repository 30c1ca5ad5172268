namespace Brenko.Engine;

/// <summary>
/// Values for shaders by the number of their property. Colours are given as a screen shows them and reach the shader as
/// light; vectors reach it as they are. A look-up is one array read, because every draw makes dozens.
/// </summary>
public abstract class PropertyTable : EngineObject
{
    private int[] _places = [];
    private Value[] _values = [];
    private int _count;

    /// <param name="Given">As it was set.</param>
    /// <param name="Numbers">As the shader takes it.</param>
    /// <param name="Object">A texture, a buffer, or an array of matrices or vectors.</param>
    internal readonly record struct Value(Vector4 Given, Vector4 Numbers, object? Object = null);

    private protected bool IsEmptyTable => _count == 0;

    public void SetFloat(int id, float value) => SetVector(id, new Vector4(value));

    public void SetInt(int id, int value) => SetFloat(id, value);

    public void SetVector(int id, Vector4 value) => Set(id, new Value(value, value));

    public void SetColor(int id, Color value) => Set(id, new Value(value, value.ToLinear()));

    public void SetTexture(int id, Texture? value) => Set(id, new Value(default, default, value));

    public void SetBuffer(int id, GpuBuffer? value) => Set(id, new Value(default, default, value));

    public void SetMatrix(int id, in Mat4 value)
    {
        if (TryGet(id, out var known) && known.Object is Mat4[] { Length: 1 } own) own[0] = value;
        else SetMatrixArray(id, [value]);
    }

    /// <summary>The array is kept, not copied: what is written to it later counts in later draws.</summary>
    public void SetMatrixArray(int id, Mat4[] values) => Set(id, new Value(default, default, values));

    /// <summary>One value for each instance of a draw. The array is kept, not copied.</summary>
    public void SetVectorArray(int id, Vector4[] values) => Set(id, new Value(default, default, values));

    public float GetFloat(int id) => Find(id).Given.X;

    public int GetInt(int id) => Numbers.RoundToInt(GetFloat(id));

    public Vector4 GetVector(int id) => Find(id).Given;

    public Color GetColor(int id) => Find(id).Given;

    public Texture? GetTexture(int id) => (Find(id).Object as Texture).Alive();

    /// <summary>Takes over what the other one holds, over what is there.</summary>
    public void CopyPropertiesFrom(PropertyTable other)
    {
        for (var id = 1; id < other._places.Length; id++)
            if (other.TryGet(id, out var value)) Set(id, Detached(value));
    }

    internal bool TryGet(int id, out Value value)
    {
        var place = (uint)id < (uint)_places.Length ? _places[id] : 0;
        value = place == 0 ? default : _values[place - 1];
        return place != 0;
    }

    private protected void ClearValues()
    {
        Array.Clear(_places);
        Array.Clear(_values, 0, _count);
        _count = 0;
    }

    private protected virtual Value Find(int id) => TryGet(id, out var value) ? value : default;

    /// <summary>A single matrix is written in place, so a copy needs its own.</summary>
    private static Value Detached(in Value value) =>
        value.Object is Mat4[] { Length: 1 } single ? value with { Object = single.Clone() } : value;

    private void Set(int id, in Value value)
    {
        if (id <= 0) return;
        if (id >= _places.Length) Array.Resize(ref _places, id + 16);
        if (_places[id] == 0)
        {
            if (_count == _values.Length) Array.Resize(ref _values, Math.Max(4, _count * 2));
            _places[id] = ++_count;
        }
        _values[_places[id] - 1] = value;
    }
}

namespace Brenko.Engine;

/// <summary>
/// Values for shaders by the number of their property. Colours are given as a screen shows them and reach the shader as
/// light; vectors reach it as they are.
/// </summary>
public abstract class PropertyTable : EngineObject
{
    private readonly Dictionary<int, PropertyValue> _values = [];

    public void SetFloat(int id, float value) => Set(id, new PropertyValue(new Vector4(value)));

    public void SetInt(int id, int value) => SetFloat(id, value);

    public void SetVector(int id, Vector4 value) => Set(id, new PropertyValue(value));

    public void SetColor(int id, Color value) => Set(id, new PropertyValue(value, IsColor: true));

    public void SetTexture(int id, Texture? value) => Set(id, new PropertyValue(default, Object: value));

    public void SetBuffer(int id, GpuBuffer? value) => Set(id, new PropertyValue(default, Object: value));

    public float GetFloat(int id) => Find(id).Numbers.X;

    public int GetInt(int id) => Engine.Numbers.RoundToInt(GetFloat(id));

    public Vector4 GetVector(int id) => Find(id).Numbers;

    public Color GetColor(int id) => Find(id).Numbers;

    public Texture? GetTexture(int id) => (Find(id).Object as Texture).Alive();

    internal bool TryGet(int id, out PropertyValue value) => _values.TryGetValue(id, out value);

    /// <summary>Takes over what the other one holds, over what is there.</summary>
    public void CopyPropertiesFrom(PropertyTable other)
    {
        foreach (var (id, value) in other._values) _values[id] = value;
    }

    private protected void ClearValues() => _values.Clear();

    private protected virtual PropertyValue Find(int id) => _values.GetValueOrDefault(id);

    private void Set(int id, in PropertyValue value)
    {
        if (id != 0) _values[id] = value;
    }
}

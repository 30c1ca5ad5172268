namespace Zelk.Rendering;

/// <summary>A shader property by the name that content gives it, looked up once.</summary>
public class ShaderPropertyId(string? name)
{
    public string? name = name;
    private int _id;
    private bool _generated;

    public ShaderPropertyId() : this("") { }

    /// <summary>0 without a name. Renaming it after the first look changes nothing.</summary>
    public int Id
    {
        get
        {
            if (_generated)
                return _id;
            _generated = true;
            return _id = ShaderIds.Of(name);
        }
    }
}

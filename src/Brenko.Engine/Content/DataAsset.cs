namespace Brenko.Engine;

/// <summary>
/// Data that stands by itself and that others refer to: songs, charts, palettes, settings. Its stored fields are what
/// its content file holds.
/// </summary>
public abstract class DataAsset : EngineObject
{
    public static T Create<T>(string name = "") where T : DataAsset, new() => (T)Create(typeof(T), name);

    /// <summary>An asset with the values that its class declares.</summary>
    public static DataAsset Create(Type type, string name = "")
    {
        var asset = (DataAsset)Activator.CreateInstance(type, nonPublic: true)!;
        asset.Name = name;
        asset.OnEnable();
        return asset;
    }

    /// <summary>A copy that can be changed by itself. What it refers to is shared.</summary>
    public static T Copy<T>(T original) where T : DataAsset
    {
        var copy = (T)Activator.CreateInstance(original.GetType(), nonPublic: true)!;
        copy.Name = original.Name;
        new ObjectCopier().CopyFields(original, copy);
        copy.OnEnable();
        return copy;
    }

    /// <summary>Once: when it was made by code, or when its content has been read.</summary>
    protected internal virtual void OnEnable() { }
}

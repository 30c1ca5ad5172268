namespace Brenko.Utility;

/// <summary>
/// Names of objects by which a component decides something every frame, each read once. An object that is renamed later
/// keeps its first name here.
/// </summary>
public struct ObjectNameCache
{
    private Dictionary<int, string>? _nameForObjectId;

    public string GetNameForObject(EngineObject? engineObject)
    {
        if (!engineObject.IsAlive())
            return "";

        _nameForObjectId ??= [];
        if (!_nameForObjectId.TryGetValue(engineObject.InstanceId, out var name))
            _nameForObjectId.Add(engineObject.InstanceId, name = engineObject.Name);
        return name;
    }
}

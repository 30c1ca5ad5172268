/*
 * Keeps the books while a controller's bindings are changed. BeginModifyingMapping opens an edit,
 * derived classes report each change through MarkModified, and EndModifyingMapping saves once if
 * anything was reported. AddKey and RemoveKeys touch only the keys in memory, and storing the
 * bindings is left to SaveMapping.
 */
namespace Zelk.Input;

public abstract partial class BaseGameController
{
    public abstract bool AddMapping(ISerializableControl control);

    public abstract bool RemoveMapping(ZelkCommands command, IKey key);

    public abstract bool ModifyMapping(ZelkCommands command, IKey key);

    public abstract void ResetMappingsToDefaults();

    public abstract bool RebuildKeysIfNeeded();

    protected abstract void SaveMapping();

    public bool MappingExists(ISerializableControl control)
    {
        foreach (var key in GetKeysForZelkCommand(control.Command))
            if (control.IsTheSameAsKey(key)) return true;
        return false;
    }

    public virtual void RemoveAllMappings() => _mappings.Clear();

    public void BeginModifyingMapping() => IsModifyingMapping = true;

    public virtual void EndModifyingMapping()
    {
        if (!IsModifyingMapping) return;
        if (WasModified) SaveMapping();
        WasModified = false;
        IsModifyingMapping = false;
    }

    protected void MarkModified()
    {
        // Outside an edit a call has no effect, which is why ResetMappingsToDefaults in the
        // derived class opens one first.
        if (!IsModifyingMapping) return;
        WasModified = true;
        KeyChangeCount++;
    }

    protected void AddKey(ZelkCommands command, IKey key, ActionSets set)
    {
        if (!_mappings.TryGetValue(command, out var list)) _mappings.Add(command, list = new MappingList());
        list.Add(key, set);
    }

    protected void RemoveKeys(ZelkCommands command, ISerializableControl control) =>
        _mappings.GetValueOrDefault(command)?.Remove(control);
}

namespace Zelk.Input;

/// <summary>A controller that knows its own kind of key, and where its bindings are kept.</summary>
/// <typeparam name="K">Its keys.</typeparam>
/// <typeparam name="S">The service that provides it.</typeparam>
/// <typeparam name="U">A binding as it is stored.</typeparam>
/// <typeparam name="M">A set of bindings as it is stored.</typeparam>
/// <typeparam name="C">The controller itself.</typeparam>
public abstract class BaseGameControllerWithKey<K, S, U, M, C> : BaseGameController
    where K : class, IKey
    where S : class, IInputService
    where U : class, ISerializableControl
    where M : AbstractInputSourceMappingAsset<U>
    where C : BaseGameControllerWithKey<K, S, U, M, C>
{
    /// <summary>What the keys were last made of.</summary>
    private (M? Asset, int ChangeCount) _activeMapping;

    protected abstract IUserInputMapping<M, U, C, K> UserMappings { get; }

    protected override Type ParentServiceType => typeof(S);

    private C Self => (C)this;

    public override bool AddMapping(ISerializableControl control)
    {
        if (control is not U own) return false;
        if (IsModifyingMapping)
        {
            if (!UserMappings.AddMapping(Self, own)) return false;
            MarkModified();
        }
        var set = InputMapping.SetForCommand.GetValueOrDefault(control.Command);
        if (control.Deserialize(this) is { } key) AddKey(control.Command, key, set);
        return true;
    }

    public override bool RemoveMapping(ZelkCommands command, IKey key)
    {
        if (!IsModifyingMapping || key is not K own) return false;
        if (UserMappings.RemoveMapping(Self, command, own) is not { } removed) return false;
        RemoveKeys(command, removed);
        MarkModified();
        return true;
    }

    public override bool ModifyMapping(ZelkCommands command, IKey key)
    {
        if (!IsModifyingMapping || key is not K own || !UserMappings.ModifyMapping(Self, command, own)) return false;
        MarkModified();
        return true;
    }

    public override void ResetMappingsToDefaults()
    {
        if (!UserMappings.ResetMappingsToDefaults(Self)) return;
        BeginModifyingMapping();
        MarkModified();
        EndModifyingMapping();
    }

    public override void EndModifyingMapping()
    {
        var wasOpen = IsModifyingMapping;
        base.EndModifyingMapping();
        if (wasOpen) ParentService?.RebuildAllKeysIfNeeded();
    }

    public override bool RebuildKeysIfNeeded()
    {
        if (UserMappings.GetActiveMappingForController(Self) is not { } active) return false;
        if (_activeMapping == (active, active.MappingChangeCount)) return false;
        // Another controller with the same bindings may have changed them.
        KeyChangeCount++;
        _activeMapping = (active, active.MappingChangeCount);
        RemoveAllMappings();
        active.AddAllMappingsToController(this);
        return true;
    }

    protected override void SaveMapping() => UserMappings.SaveUserMappings();
}

namespace Zelk.Input;

/// <summary>A set of bindings for one player's device: as the game brings them, or as the player has changed them.</summary>
/// <typeparam name="T">A binding as it is stored.</typeparam>
public abstract class AbstractInputSourceMappingAsset<T> : DataAsset, IInputSourceMappingAsset, IStoredCallbacks
    where T : class, ISerializableControl
{
    public int defaultPlayerId;
    public List<T> serializableControls = [];

    /// <summary>Moves with every edit, so that controllers know that their keys are old.</summary>
    public int MappingChangeCount { get; set; }

    /// <summary>A controller without bindings.</summary>
    public abstract BaseGameController? CreateGameController();

    public virtual void OnBeforeSerialize() { }

    public virtual void OnAfterDeserialize()
    {
        // An old name for the same thing.
        foreach (var control in serializableControls)
            if (control.Command == ZelkCommands.ControllerTapWheel) control.Command = ZelkCommands.TapWheelButton;
    }

    public BaseGameController? DeserializeToController()
    {
        var controller = CreateGameController();
        if (controller is null) return null;
        controller.SetPlayerId(defaultPlayerId);
        AddAllMappingsToController(controller);
        return controller;
    }

    public void AddAllMappingsToController(IMappableGameController controller)
    {
        foreach (var control in serializableControls) controller.AddMapping(control);
    }

    /// <summary>Takes over, from the game's own bindings, all that the player cannot change.</summary>
    public void ResetNonBindableDefaults(AbstractInputSourceMappingAsset<T> defaultAsset)
    {
        if (CreateGameController() is not { } controller) return;
        // Who plays decides what can be changed.
        controller.SetPlayerId(defaultPlayerId);
        var bindable = controller.BindableCommands;
        serializableControls.RemoveAll(c => !bindable.Contains(c.Command));
        serializableControls.AddRange(defaultAsset.serializableControls.Where(c => !bindable.Contains(c.Command)));
    }
}

/*
 * Keeps the keys of one turntable in a list, which fills while stored bindings are deserialized
 * into the controller. DJHeroInputService goes through that list, first to move each key to its
 * joystick and later to update it.
 */
namespace Zelk.Input;

/// <summary>A turntable, which the system sees as a joystick.</summary>
public sealed class DJHeroGameController : BaseGameControllerWithKey<
    DJHeroKey, DJHeroInputService, DJHeroSerializableControl, DJHeroMappingAsset, DJHeroGameController>
{
    private readonly List<DJHeroKey> _keys = [];

    /// <summary>In the order in which they were made.</summary>
    public IReadOnlyList<DJHeroKey> Keys => _keys;

    protected override IUserInputMapping<
        DJHeroMappingAsset, DJHeroSerializableControl, DJHeroGameController, DJHeroKey> UserMappings =>
        DJHeroUserInputMapping.Instance;

    public override string GetTranslationKeyOrName() => "DJ Hero";

    public override GameControllerType GetControllerType() => GameControllerType.DJHero;

    /// <summary>
    /// DJHeroInputService does not ask this: it goes by the names of the joysticks.
    /// </summary>
    public override bool IsPluggedIn() => false;

    /// <summary>Its service updates the keys.</summary>
    public override void UpdateController() { }

    public override void GetAllInputThatWasUsed(List<ISerializableControl> unmappedInput, ZelkCommands checkingForCommand) { }

    /// <summary>
    /// The list is this class's own, so it is emptied here; otherwise the service would go on
    /// updating keys whose bindings are gone.
    /// </summary>
    public override void RemoveAllMappings()
    {
        _keys.Clear();
        base.RemoveAllMappings();
    }

    internal void Add(DJHeroKey key) => _keys.Add(key);
}

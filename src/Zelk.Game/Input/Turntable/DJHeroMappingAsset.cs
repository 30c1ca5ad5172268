namespace Zelk.Input;

[StoredType("DJHeroMappingAsset")]
public sealed class DJHeroMappingAsset : AbstractInputSourceMappingAsset<DJHeroSerializableControl>
{
    /// <summary>A joystick with any of these in its name is such a turntable.</summary>
    public string[] acceptableJoystickNames = [];

    public override BaseGameController CreateGameController() => new DJHeroGameController();
}

namespace Zelk.Input;

[StoredType("MouseMappingAsset")]
public sealed class MouseMappingAsset : AbstractInputSourceMappingAsset<MouseSerializableControl>
{
    public override BaseGameController CreateGameController() => new MouseGameController();
}

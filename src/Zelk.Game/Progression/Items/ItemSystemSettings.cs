namespace Zelk.Progression;

[StoredType("ItemSystemSettings")]
public sealed partial class ItemSystemSettings : GameSettings
{
    /// <summary>What the equipped items are put on.</summary>
    public SceneObject? wheelVisualsTemplate;
    public SceneObject? wheelWedgeTemplate;
    public SceneObject? trackSkinTemplate;
}

namespace Zelk.UI;

/// <summary>Chooses one of several values.</summary>
public class ZuNavigableOptionMultiChoice : Behaviour
{
    /// <summary>The list of its values while it is open.</summary>
    public SceneObject? ActivePopout => null;
}

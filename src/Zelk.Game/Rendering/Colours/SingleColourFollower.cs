namespace Zelk.Rendering;

/// <summary>Follows one of the colours of the notes, which it knows by name.</summary>
public abstract class SingleColourFollower : ColourFollower
{
    public string colorTypeString = "";
    public GameplayColorType colorType;

    protected override void OnCreated()
    {
        colorType = colorTypeString.AsEnum(GameplayColorType.EditorColor);
        base.OnCreated();
    }
}

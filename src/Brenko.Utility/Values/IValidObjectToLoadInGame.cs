namespace Brenko.Utility;

/// <summary>Something that a tool can open in the running game.</summary>
public interface IValidObjectToLoadInGame
{
    void Load();
}

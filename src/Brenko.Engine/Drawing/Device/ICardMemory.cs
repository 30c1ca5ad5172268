namespace Brenko.Engine;

/// <summary>Something whose data only the graphics card has, once it was drawn.</summary>
internal interface ICardMemory
{
    /// <summary>The window goes, and with it the card's memory.</summary>
    void TakeBack();
}

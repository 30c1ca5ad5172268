namespace Brenko.Engine;

public enum TouchType
{
    /// <summary>A finger on the screen itself.</summary>
    Direct,

    /// <summary>A finger on something beside the screen.</summary>
    Indirect,
    Stylus,
}

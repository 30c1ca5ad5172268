namespace Zelk.Scenes;

/// <summary>Places in the menus' palette, and what they are for.</summary>
public static class MenuColor
{
    /// <summary>Behind everything, and text on bright shapes.</summary>
    public const float Deep = 0f;

    /// <summary>Text that stands back, and shapes at rest.</summary>
    public const float Soft = 1f;

    /// <summary>What must be read now.</summary>
    public const float White = 2f;

    /// <summary>The colour of what is selected.</summary>
    public const float Accent = 3f;

    /// <summary>Good news.</summary>
    public const float Fresh = 4f;
    public const float Warm = 5f;

    /// <summary>Bad news.</summary>
    public const float Alarm = 6f;

    /// <summary>Edges of what is at rest.</summary>
    public const float Edge = 7f;
}
